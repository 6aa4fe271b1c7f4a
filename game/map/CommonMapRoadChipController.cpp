/*
 * Lays copies of a chip template along the samples of a road's path and shows them at once or one
 * after another. Initialize stores the settings and builds the row straight away, so the path must
 * have been sampled by then. ShowRoad works on that row, and its running routine is what
 * IsFinishAnim reports on.
 */
#include "game/map/CommonMapRoadChipController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "game/map/RoadPathRenderer.h"

#include <numbers>

namespace orvane {

namespace {

// From 0 up to 360 degrees.
float Heading(Vec2 direction) {
    const float degrees = std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>;
    // Straight down, atan2 gives -90, which becomes 270.
    return degrees < 0 ? degrees + 360 : degrees;
}

// Across 0 degrees the mean is half a turn off, which a chip, alike at both ends, does not show.
float HeadingAt(const std::vector<Vec2>& line, std::size_t index) {
    // Needs an `index` of at least 1. Headings of 10 and 30 give 20; the last sample has only the
    // incoming one.
    const float incoming = Heading(line[index] - line[index - 1]);
    return index + 1 < line.size() ? (incoming + Heading(line[index + 1] - line[index])) / 2 : incoming;
}

void ShowChip(Node& chip, bool isAnimated) {
    // The flag is set before the chip becomes active, so the animator already has it on waking.
    if (const Handle<Animator> animator = chip.Get<Animator>()) animator->SetFlag("IsAnim", isAnimated);
    chip.SetActive(true);
}

} // namespace

void CommonMapRoadChipController::Initialize(std::shared_ptr<const Template> chip, int distance,
                                             float showIntervalSec) {
    origin = std::move(chip);
    // A distance of -1 would make the step in CreateRoadChip zero, and its loop would never end.
    chipDistance = std::max(distance, 0);
    chipShowIntervalSec = showIntervalSec;
    CreateRoadChip();
}

void CommonMapRoadChipController::CreateRoadChip() {
    const Handle<RoadPathRenderer> path = GetNode().Get<RoadPathRenderer>();
    if (!path || !origin) return;
    // The routine holds handles to the chips destroyed next, so it is stopped first.
    revealing.Stop();
    for (const Handle<Node>& chip : std::exchange(roadList, {})) chip->Destroy();

    const std::vector<Vec2>& line = path->CenterPathPositionList();
    // A distance of 2 gives steps of 3: ten samples carry chips at 3, 6 and 9. Sample 0, at the
    // road's start, gets none.
    for (std::size_t index = chipDistance + 1; index < line.size(); index += chipDistance + 1) {
        Node& chip = origin->Instantiate(GetNode());
        chip.SetActive(false);
        chip.SetLocalPosition(line[index]);
        chip.SetRotation(HeadingAt(line, index));
        roadList.emplace_back(chip);
    }
}

void CommonMapRoadChipController::ShowRoad(Reveal reveal) {
    revealing.Stop();
    if (reveal == Reveal::Forward)
        revealing = Start(ShowOneByOne(roadList));
    else if (reveal == Reveal::Backward)
        revealing = Start(ShowOneByOne({roadList.rbegin(), roadList.rend()}));
    else
        for (const Handle<Node>& chip : roadList) ShowChip(*chip, false);
}

Routine CommonMapRoadChipController::ShowOneByOne(std::vector<Handle<Node>> chips) {
    for (const Handle<Node>& chip : chips) {
        ShowChip(*chip, true);
        // The wait follows the last chip too, so five chips at 0.2 seconds keep the road
        // unfinished for about one second.
        co_await Seconds(chipShowIntervalSec);
    }
}

void CommonMapRoadChipController::PvpBaseScale(float scale) {
    for (const Handle<Node>& chip : roadList) chip->SetScale(scale);
}

} // namespace orvane
