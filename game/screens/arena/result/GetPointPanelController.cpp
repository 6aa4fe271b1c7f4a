/*
 * Shows the points won and, unless the panel starts at Legend, a bar of progress to the next
 * grade. It goes by outcome.first, the badge from before the popup, so a new legend with a popup
 * still sees the bar.
 */
#include "game/screens/arena/result/GetPointPanelController.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

struct GetPointParts {
    Part<Text> title{"GetRankPointTitle"};
    Part<Text> gained{"GetRankPointText"};
    Part<Text> unit{"GetRankPtText"};
    Part<Slider> bar{"NextRankPointSlider"};
    Part<Text> missingTitle{"NextRankResultPointTitle"};
    Part<Text> missing{"NextRankResultPointText"};
};

const auto getPointPanelCheck =
    PartsCheck::Of<GetPointParts>(Archives::pvpResult, "PvpResultMainPanel", "GetPointPanel");

} // namespace

void GetPointPanelController::Initialize(const GradeOutcome& outcome) {
    const auto parts = BindParts<GetPointParts>(GetNode());
    const bool isLegend = outcome.first == RankBadge::Legend;
    parts.title->SetText(Localization::GetText(isLegend ? Labels::KEY_PVP_005 : Labels::KEY_PVP_004));
    parts.gained->SetText(WithSeparators(outcome.gained));
    parts.unit->SetText(Localization::GetText(Labels::KEY_PVP_030));
    parts.bar.SetActive(!isLegend);
    parts.missingTitle.SetActive(!isLegend);
    parts.missing.SetActive(!isLegend);
    // The bar and its texts are hidden by now, so their values are left unset.
    if (isLegend) return;

    // A new legend has passed the last threshold.
    const std::int64_t missing = std::max<std::int64_t>(outcome.nextThreshold - outcome.points, 0);
    // At least 1, so that the bar's range is not empty. With span 200, threshold 1200 and 1150
    // points, 50 are missing and the bar stands at 150 of 200.
    const auto span = static_cast<float>(std::max<std::int64_t>(outcome.span, 1));
    parts.bar->SetRange(0, span);
    parts.bar->SetValue(span - static_cast<float>(missing));
    parts.missingTitle->SetText(Localization::GetText(Labels::KEY_PVP_029));
    parts.missing->SetText(WithSeparators(missing));
}

} // namespace orvane
