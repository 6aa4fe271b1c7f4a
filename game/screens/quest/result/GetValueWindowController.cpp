/*
 * Animates the won experience and coins in a window and, in step with them, on the CommonHeader.
 * Initialize must come first: it derives the coins won from the player's record, which has to hold
 * the new balance by then, and puts the header back to the old figures. PlayGetPlayerData then
 * starts parallel tweens on the node, and their ends add up in stretchesEnded until HasEnded is
 * true. Skip stops the tweens and writes the final figures instead.
 */
#include "game/screens/quest/result/GetValueWindowController.h"

#include "engine/base/Numbers.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/QuickTween.h"
#include "game/media/sound/AppSound.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {
namespace {

constexpr float countSeconds = 2;

// `total` and its bounds count from the first rank. At the top rank the gauge stays full.
void ShowOnHeader(int rank, int total, int min, int max) {
    const Handle<CommonHeader> header = CommonHeader::Instance();
    if (!header || rank < 1) return;
    header->SetRank(rank);
    // A total of 1250 between the bounds 1000 and 1500 shows as 250 of 500. The differences are
    // taken in 64 bits, so they cannot overflow before they are clamped.
    header->SetExp(ClampToInt(std::int64_t{std::min(total, max)} - min), ClampToInt(std::int64_t{max} - min));
}

} // namespace

void GetValueWindowController::Initialize(const api::LevelUpUser& levelUp, int coinsBefore, bool noCoin) {
    user = levelUp;
    nowCoin = coinsBefore;
    // With 500 coins before and 750 in the record, 250 were won. If the record were not updated
    // yet, this would come out as 0.
    getCoin = ClampToInt(std::int64_t{GlobalMemoryData::Player().header.coin} - coinsBefore);
    title = Part<Text>(GetNode(), "TitleText");
    xpText = Part<Text>(GetNode(), "XpValue");
    if (!noCoin) coinText.emplace(GetNode(), "MoneyValue");
    SetTitle("獲得物");
    // The header heard of the new values when they were stored, and goes back to the old ones.
    ShowOnHeader(user.old_level, user.old_exp, user.old_exp_min, user.old_exp_max);
    ShowCoinsOnHeader(0);
}

void GetValueWindowController::PlayGetPlayerData() {
    // A tap may have skipped the count-up before it began. Tweens started now would overwrite the
    // final figures.
    if (isSkipped) return;
    counting = AppSound::PlaySe(AppSound::se_ui_count, "QuestResult");
    const auto end = [this] { ++stretchesEnded; };
    Count(0, user.get_exp, countSeconds, [this](int gained) { ShowXp(gained); }, end);
    PlayAddXpHeader();
    Count(0, getCoin, countSeconds, [this](int gained) { ShowCoins(gained); }, end);
}

void GetValueWindowController::PlayAddXpHeader() {
    const auto inOldRank = [this](int total) {
        ShowOnHeader(user.old_level, total, user.old_exp_min, user.old_exp_max);
    };
    const auto inNewRank = [this](int total) { ShowOnHeader(user.level, total, user.exp_min, user.exp_max); };
    if (!HasNewRank()) return Count(user.old_exp, user.exp, countSeconds, inNewRank, [this] { ++stretchesEnded; });

    const std::int64_t leftInOldRank = std::int64_t{user.old_exp_max} - user.old_exp;
    // With 900 of 1000 reached and 400 won, 100 / 400 gives a share of 0.25: half a second in the
    // old rank, then 1.5 seconds in the new one. The lower limit of 1 avoids a division by zero.
    const float share = static_cast<float>(leftInOldRank) / static_cast<float>(std::max(user.get_exp, 1));
    const float secondsInOldRank = std::clamp(share, 0.f, 1.f) * countSeconds;
    // The second stretch starts from the new rank's lower bound once the gauge is full. Its end is
    // not counted, as the first one already stands for the header among the awaited stretches.
    Count(user.old_exp, user.old_exp_max, secondsInOldRank, inOldRank, [=, this] {
        ++stretchesEnded;
        Count(user.exp_min, user.exp, countSeconds - secondsInOldRank, inNewRank, [] {});
    });
}

void GetValueWindowController::Count(int from, int to, float seconds, std::function<void(int)> show,
                                     std::function<void()> then) {
    QuickTween::ValueTo(GetNode(), {.from = double(from),
                                    .to = double(to),
                                    .time = seconds,
                                    .update = {this, [show](double value) { show(static_cast<int>(value)); }},
                                    .complete = {this, std::move(then)}});
}

void GetValueWindowController::Skip() {
    isSkipped = true;
    if (counting) counting->Stop();
    // The tweens must stop before the final figures are written, or a running one would replace
    // them with an earlier value.
    QuickTween::StopAll(GetNode());
    ShowCoins(getCoin);
    ShowXp(user.get_exp);
    ShowOnHeader(user.level, user.exp, user.exp_min, user.exp_max);
}

void GetValueWindowController::ShowXp(int gained) const {
    xpText->SetText(std::to_string(gained));
}

void GetValueWindowController::ShowCoins(int gained) const {
    if (coinText) (*coinText)->SetText(std::to_string(gained));
    ShowCoinsOnHeader(gained);
}

// Counts on from the balance before the quest: 0 shows the old coins, getCoin the new ones.
void GetValueWindowController::ShowCoinsOnHeader(int gained) const {
    if (const Handle<CommonHeader> header = CommonHeader::Instance())
        header->SetCoin(ClampToInt(std::int64_t{nowCoin} + gained));
}

} // namespace orvane
