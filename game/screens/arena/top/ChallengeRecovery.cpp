/*
 * Sells challenge points for Quartz. OfferChallengeRecovery checks the points, the refills left
 * and the balance, and then either explains why nothing can be sold or goes on to
 * SellChallengePoints. That one asks, sends the purchase and returns the new points. It makes no
 * check of its own, so whoever calls it directly has to know that a sale is possible. Null stands
 * for every way out without new points.
 */
#include "game/screens/arena/top/ChallengeRecovery.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/text/StringTable.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::PVP_REST_CHALLENGE_RECOVERY_PRICE;

enum class PvpChallengeRecoveryErrorType { None, RemainChallengeNum, NoneRecoveryRest, NotEnoughJewels };
using enum PvpChallengeRecoveryErrorType;

// The order decides which reason is told when several hold: with points left and too little
// Quartz, the player reads about the points. A balance equal to the price is enough.
PvpChallengeRecoveryErrorType CheckPossibleRecovery(const api::PvpPoint& points, std::int64_t quartz) {
    if (points.pvp_point > 0) return RemainChallengeNum;
    if (points.rest_buy_count <= 0) return NoneRecoveryRest;
    return quartz < PVP_REST_CHALLENGE_RECOVERY_PRICE ? NotEnoughJewels : None;
}

constexpr char arenaContent[] = "ReviveChallengeConfirmDialog";

const auto pvpTopRestChallengeRecoveryDialogCheck =
    PartsCheck::Of<PvpTopRestChallengeRecoveryDialog::Parts>(Archives::pvpTopDialogs, arenaContent);

// Handed to Send together with the purchase. The balance is taken from the server's list and not
// worked out by subtracting the price here.
void StoreBalances(const api::PvpBuyPointRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetQuartz(answer.currency_list);
}

} // namespace

PvpTopRestChallengeRecoveryDialog& PvpTopRestChallengeRecoveryDialog::Open(const DialogContent& content,
                                                                           int refillsLeft) {
    auto& dialog = OpenDialog<PvpTopRestChallengeRecoveryDialog>(content);
    const auto parts = BindParts<Parts>(dialog.Front());
    dialog.SetText(Localization::GetText(Labels::KEY_PVP_CHALLENGE_003));
    dialog.SetAnswerButton(*parts.yes, DialogAnswer::Yes);
    dialog.SetAnswerButton(*parts.no, DialogAnswer::No);
    parts.question->SetText(
        Format(Localization::GetText(Labels::KEY_PVP_CHALLENGE_004), PVP_REST_CHALLENGE_RECOVERY_PRICE));
    parts.refillsLabel->SetText(Localization::GetText(Labels::KEY_PVP_CHALLENGE_005));
    parts.refills->SetText(Format(Localization::GetText(Labels::KEY_PVP_CHALLENGE_006), refillsLeft));
    // The same total that OfferChallengeRecovery compares with the price.
    parts.quartz->SetText(std::to_string(GlobalMemoryData::Player().TotalQuartz()));
    return dialog;
}

Task<Shared<api::PvpPoint>> SellChallengePoints(DialogContent content, int refillsLeft) {
    // `No` and a closed dialog are treated alike: nothing is sent.
    if (co_await PvpTopRestChallengeRecoveryDialog::Open(content, refillsLeft).Answer() != DialogAnswer::Yes)
        co_return nullptr;
    // Lives until the coroutine ends, so it spans the request and is given up on each way out,
    // also after a refusal.
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(api::PvpBuyPointRequest{}, StoreBalances));
    if (!answer) co_return nullptr;
    // The notice is not awaited, so the caller gets the new points without waiting for the player
    // to close it.
    ShowNotice({.title = Localization::GetText(Labels::KEY_PVP_CHALLENGE_010),
                .text = Localization::GetText(Labels::KEY_PVP_CHALLENGE_011)});
    co_return MakeShared<api::PvpPoint>(answer->pvp_point);
}

Task<Shared<api::PvpPoint>> OfferChallengeRecovery(api::PvpPoint points) {
    using namespace StringTable;
    // Each case but None leaves the switch by its break and ends in the null below.
    switch (CheckPossibleRecovery(points, GlobalMemoryData::Player().TotalQuartz())) {
    case RemainChallengeNum:
        co_await Tell({.title = ErrorTitleRemainChallengeNum, .text = ErrorRemainChallengeNum, .ok = DialogTextOK});
        break;
    case NoneRecoveryRest:
        co_await Tell({.title = ErrorTitleNoneRecoveryNum, .text = ErrorNoneRecoveryNum, .ok = DialogTextOK});
        break;
    case NotEnoughJewels:
        // Whatever comes of this offer, the result is null: the sale of points is not taken up
        // again by itself, and the player has to ask for it anew.
        co_await OfferQuartz({.title = ErrorTitleNoneJewels,
                              .text = Format(ErrorNoneJewels, PVP_REST_CHALLENGE_RECOVERY_PRICE),
                              .yes = DialogTextYes,
                              .no = DialogTextNo},
                             {.title = "クォーツ購入", .text = "現在ショップはご利用いただけません"});
        break;
    case None: co_return co_await SellChallengePoints(arenaContent, points.rest_buy_count);
    }
    co_return nullptr;
}

} // namespace orvane
