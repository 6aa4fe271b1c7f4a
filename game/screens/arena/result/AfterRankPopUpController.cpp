/*
 * Fills the popup for a grade change from a GradeOutcome: the new badge, both grades in words, and
 * the animation that fits the direction.
 */
#include "game/screens/arena/result/AfterRankPopUpController.h"

#include "engine/ui/Animator.h"
#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/result/RankBadgeController.h"

namespace orvane {
namespace {

struct AfterRankParts {
    Part<Node> badge{"AfterRank/Popup/icon"};
    Part<Text> before{"BeforeRankText"};
    Part<Text> after{"AfterRankText"};
};

const auto afterRankPopUpCheck = PartsCheck::Of<AfterRankParts>(Archives::pvpResult, "RankUpDown");

// Rookie and Legend have no steps and return early. The rest relies on the badges from BronzeC on
// being declared in a row, C before B before A: SilverB is step 4, so 4 / 3 picks the second tier
// and 4 % 3 the letter B.
std::string WordsFor(RankBadge badge) {
    if (badge == RankBadge::Rookie) return "ルーキー";
    if (badge == RankBadge::Legend) return "レジェンド";
    constexpr const char* tiers[] = {"ブロンズ ", "シルバー ", "ゴールド ", "プラチナ "};
    const int step = std::to_underlying(badge) - std::to_underlying(RankBadge::BronzeC);
    return std::string(tiers[step / 3]) + "CBA"[step % 3];
}

} // namespace

void AfterRankPopUpController::Initialize(const GradeOutcome& outcome) {
    const auto parts = BindParts<AfterRankParts>(GetNode());
    parts.badge->GetOrAdd<RankBadgeController>().Initialize(outcome.after);
    parts.before->SetText("階級 " + WordsFor(outcome.before));
    parts.after->SetText(WordsFor(outcome.after));
    // Without a rise or fall neither animation fits, so the popup just stays as filled.
    if (outcome.direction == GradeOutcome::Direction::Level) return;
    GetNode().Get<Animator>()->Play(outcome.direction == GradeOutcome::Direction::Up ? "RankUp" : "RankDown");
}

} // namespace orvane
