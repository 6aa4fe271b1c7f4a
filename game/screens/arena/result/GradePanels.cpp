/*
 * Fills the three grade widgets of an attack's result from one GradeOutcome: the panel of current
 * points, the panel of points won, and the popup for a new grade. Both panels start from
 * outcome.first, the badge that holds until the popup, while the popup shows outcome.after. Once
 * it is over, the caller passes the new badge to ChangeRankBadge and, for a new legend, calls
 * HideNextGrade, so that the panels catch up without a second Initialize.
 */
#include "game/screens/arena/result/GradePanels.h"

#include "engine/ui/Animator.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/Grades.h"

namespace orvane {
namespace {

// A grade's emblem over its name, in the parts "Badge" and "Text" below it.
class RankBadgeController : public Component {
public:
    void Initialize(RankBadge badge) {
        ShowGradeEmblem(Part<Image>(GetNode(), "Badge"), GradeOf(badge));
        ShowGradePlate(Part<Image>(GetNode(), "Text"), GradeOf(badge));
    }
};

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

// Pairs the part names above with the template that holds them; a name changed on one side has to
// change on the other.
const auto nowParamPanelCheck =
    PartsCheck::Of<NowParamParts>(Archives::pvpResult, "PvpResultMainPanel", "NowParamPanel");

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

struct AfterRankParts {
    Part<Node> badge{"AfterRank/Popup/icon"};
    Part<Text> before{"BeforeRankText"};
    Part<Text> after{"AfterRankText"};
};

const auto afterRankPopUpCheck = PartsCheck::Of<AfterRankParts>(Archives::pvpResult, "RankUpDown");

// Rookie and Legend stand outside the tiers and must return before the division. For the rest,
// three steps make a tier, from C up to A: PlatinumA is step 11, so 11 / 3 = 3 picks the last tier
// and 11 % 3 = 2 the letter A.
std::string WordsFor(RankBadge badge) {
    if (badge == RankBadge::Rookie) return "ルーキー";
    if (badge == RankBadge::Legend) return "レジェンド";
    constexpr const char* tiers[] = {"ブロンズ ", "シルバー ", "ゴールド ", "プラチナ "};
    const int step = std::to_underlying(badge) - std::to_underlying(RankBadge::BronzeC);
    return std::string(tiers[step / 3]) + "CBA"[step % 3];
}

} // namespace

void NowParamPanelController::Initialize(const GradeOutcome& outcome) {
    const auto parts = BindParts<NowParamParts>(GetNode());
    const bool isLegend = outcome.first == RankBadge::Legend;
    // The badge from before the popup; ChangeRankBadge is called again with the new one
    // afterwards.
    ChangeRankBadge(outcome.first);
    parts.points->SetText(WithSeparators(outcome.points));
    parts.pointsTitle->SetText(Localization::GetText(Labels::KEY_PVP_025));
    parts.pointsTitle.SetActive(!isLegend);
    parts.legendPointsTitle.SetActive(isLegend);

    parts.next.SetActive(!isLegend);
    parts.nextTitle->SetText(Localization::GetText(Labels::KEY_PVP_028));
    parts.nextPoints->SetText(WithSeparators(outcome.nextThreshold));

    parts.legend.SetActive(isLegend);
    parts.legendRank->SetText(std::to_string(outcome.legendRank));
    // The arrows follow the direction alone, so they can already show while the badge is still the
    // earlier one.
    parts.up.SetActive(outcome.direction == GradeOutcome::Direction::Up);
    parts.down.SetActive(outcome.direction == GradeOutcome::Direction::Down);
}

void NowParamPanelController::ChangeRankBadge(RankBadge badge) {
    Part<Node>(GetNode(), "RankBadgeBase")->GetOrAdd<RankBadgeController>().Initialize(badge);
    // Someone who becomes a legend was set up as PlatinumA, with the next grade showing, so it has
    // to go here.
    if (badge == RankBadge::Legend) Part<Node>(GetNode(), "NextRank").SetActive(false);
}

void GetPointPanelController::Initialize(const GradeOutcome& outcome) {
    const auto parts = BindParts<GetPointParts>(GetNode());
    const bool isLegend = outcome.first == RankBadge::Legend;
    parts.title->SetText(Localization::GetText(isLegend ? Labels::KEY_PVP_005 : Labels::KEY_PVP_004));
    parts.gained->SetText(WithSeparators(outcome.gained));
    parts.unit->SetText(Localization::GetText(Labels::KEY_PVP_030));
    // Leaves before the bar is set, as a legend has no next grade to count towards.
    if (isLegend) return HideNextGrade();

    // A new legend has passed the last threshold.
    const std::int64_t missing = std::max<std::int64_t>(outcome.nextThreshold - outcome.points, 0);
    // Kept at 1 or more, so that the range has a width even when the span is 0. With span 300 and
    // 80 missing, the bar stands at 220; with nothing missing, as for a new legend, it is full.
    const auto span = static_cast<float>(std::max<std::int64_t>(outcome.span, 1));
    parts.bar->SetRange(0, span);
    parts.bar->SetValue(span - static_cast<float>(missing));
    parts.missingTitle->SetText(Localization::GetText(Labels::KEY_PVP_029));
    parts.missing->SetText(WithSeparators(missing));
}

void GetPointPanelController::HideNextGrade() {
    for (const char* name : {"NextRankPointSlider", "NextRankResultPointTitle"})
        Part<Node>(GetNode(), name).SetActive(false);
}

void AfterRankPopUpController::Initialize(const GradeOutcome& outcome) {
    const auto parts = BindParts<AfterRankParts>(GetNode());
    parts.badge->GetOrAdd<RankBadgeController>().Initialize(outcome.after);
    parts.before->SetText("階級 " + WordsFor(outcome.before));
    parts.after->SetText(WordsFor(outcome.after));
    // A legend's popup can come up with no change of grade, and then there is no direction to
    // animate.
    if (outcome.direction == GradeOutcome::Direction::Level) return;
    GetNode().Get<Animator>()->Play(outcome.direction == GradeOutcome::Direction::Up ? "RankUp" : "RankDown");
}

} // namespace orvane
