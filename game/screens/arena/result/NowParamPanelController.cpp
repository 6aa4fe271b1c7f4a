/*
 * Shows the player's badge and points, with either the next grade's threshold or the legend's
 * ranking place. Initialize picks between the two by outcome.first, so someone whose popup is
 * about to announce Legend starts with the layout for PlatinumA; ChangeRankBadge later swaps only
 * the badge.
 */
#include "game/screens/arena/result/NowParamPanelController.h"

#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/result/RankBadgeController.h"

namespace orvane {
namespace {

struct NowParamParts {
    Part<Text> points{"NowRankPointText"};
    Part<Text> pointsTitle{"NowRankPointTitle"};
    Part<Node> next{"NextRank"};
    Part<Text> nextTitle{"NextRankNeedPointTitle"};
    Part<Text> nextPoints{"NextRankNeedPointText"};
    Part<Node> legendPointsTitle{"NowLegendPointTitle"};
    Part<Node> legend{"LegendRankingTextBase"};
    Part<Text> legendRank{"LegendRankingNumText"};
    Part<Node> up{"RankUpImage"};
    Part<Node> down{"RankDownImage"};
};

const auto nowParamPanelCheck =
    PartsCheck::Of<NowParamParts>(Archives::pvpResult, "PvpResultMainPanel", "NowParamPanel");

} // namespace

void NowParamPanelController::Initialize(const GradeOutcome& outcome) {
    const auto parts = BindParts<NowParamParts>(GetNode());
    const bool isLegend = outcome.first == RankBadge::Legend;
    ChangeRankBadge(outcome.first);
    parts.points->SetText(WithSeparators(outcome.points));
    parts.pointsTitle->SetText(Localization::GetText(Labels::KEY_PVP_025));
    parts.pointsTitle.SetActive(!isLegend);
    parts.legendPointsTitle.SetActive(isLegend);

    // The texts are filled for both kinds of player; the active flags alone decide which group is
    // seen.
    parts.next.SetActive(!isLegend);
    parts.nextTitle->SetText(Localization::GetText(Labels::KEY_PVP_028));
    parts.nextPoints->SetText(WithSeparators(outcome.nextThreshold));

    parts.legend.SetActive(isLegend);
    parts.legendRank->SetText(std::to_string(outcome.legendRank));
    // Both arrows stay hidden when the grade is level.
    parts.up.SetActive(outcome.direction == GradeOutcome::Direction::Up);
    parts.down.SetActive(outcome.direction == GradeOutcome::Direction::Down);
}

void NowParamPanelController::ChangeRankBadge(RankBadge badge) {
    // GetOrAdd keeps one badge controller on the node, so a second call redraws the badge rather
    // than adding another.
    Part<Node>(GetNode(), "RankBadgeBase")->GetOrAdd<RankBadgeController>().Initialize(badge);
}

} // namespace orvane
