/*
 * Writes one player's record into the texts, sprites and experience bar of a profile. Figures that
 * cannot be worked out get a fixed answer: a dash for the win rate without battles and for a
 * ranking below 1, and a full bar when there is no experience maximum.
 */
#include "game/screens/friends/detail/PlayerStanding.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/server/records/AccountRecords.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using PathConstant::Common::Dialog::PlayerDetail;

constexpr char noValue[] = "－";

const auto playerStandingCheck =
    PartsCheck::Of<PlayerStanding>(PlayerDetail::Path, PlayerDetail::AssetDialog, "UserInfo");

// Gives whole percent, rounded down: 2 wins and 1 loss make 200 / 3 = 66. The 64-bit parameters
// leave room for the multiplication by 100, and the test keeps a zero sum from becoming the
// divisor.
Markup WinRate(std::int64_t wins, std::int64_t losses) {
    if (wins + losses < 1) return Markup::Plain(noValue);
    return Format(Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_003), wins * 100 / (wins + losses));
}

} // namespace

void PlayerStanding::Show(const api::PlayerInformation& player, std::string_view separator) const {
    followerLabel->SetText("フォロワー:");
    followers->SetText(std::to_string(player.follower_count));
    comment->SetText(MakeUserComment::Create(player.comment_id1, player.comment_id2, player.comment_id3, separator));

    winsLabel->SetText("遠征戦勝利数:");
    wins->SetText(std::to_string(player.pvp_win_count));
    winRateLabel->SetText("遠征戦勝利率:");
    winRate->SetText(WinRate(player.pvp_win_count, player.pvp_lose_count));
    ranking->SetText(player.pvp_rank < 1 ? noValue : fmt::format("{}位", player.pvp_rank));
    ShowSprite(gradeBack, SpriteConstant::PvpGradeIconResourceName);
    ShowSprite(gradeIcon, SpriteConstant::GetPvpGradeIconResourceName(player.pvp_grade));
    ShowSprite(gradeName, SpriteConstant::GetPvpGradeNameResourceName(player.pvp_grade));

    // 250 of 1000 gives 0.25 and "25%". 999 of 1000 still shows 99%, as the cast below drops the
    // fraction.
    const float share = player.exp_max >= 1 ? static_cast<float>(player.exp) / static_cast<float>(player.exp_max) : 1;
    rank->SetText(std::to_string(player.rank));
    expBar->SetValue(share);
    expPercent->SetText(fmt::format("{}%", static_cast<std::int64_t>(share * 100)));
}

} // namespace orvane
