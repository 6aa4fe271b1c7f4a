/*
 * Draws a badge as two images, emblem and name plate, both from the same grade.
 */
#include "game/screens/arena/result/RankBadgeController.h"

namespace orvane {

void RankBadgeController::Initialize(RankBadge badge) {
    ShowGradeEmblem(Part<Image>(GetNode(), "Badge"), GradeOf(badge));
    ShowGradePlate(Part<Image>(GetNode(), "Text"), GradeOf(badge));
}

} // namespace orvane
