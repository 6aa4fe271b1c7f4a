#include "game/screens/arena/top/ChallengeRecovery.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/StringTable.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/arena/top/PvpTopRestChallengeRecoveryDialog.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

using enum PvpChallengeRecoveryErrorType;
using CommonConstant::PVP_REST_CHALLENGE_RECOVERY_PRICE;

std::int64_t HeldQuartz() {
    const api::HeaderUi& header = GlobalMemoryData::Player().header;
    return std::int64_t(header.quartz_free) + header.quartz_charge;
}

void StoreBalances(const api::PvpBuyPointRequest::ResponseParam& answer) {
    const auto balanceOf = [&](int type) {
        const auto entry = std::ranges::find(answer.currency_list, type, &api::Currency::currency_type);
        return entry == answer.currency_list.end() ? 0 : entry->balance;
    };
    if (const Handle<CommonHeader> header = CommonHeader::Instance())
        header->SetQuartz(balanceOf(CommonConstant::CURRENCY_TYPE::FREE),
                          balanceOf(CommonConstant::CURRENCY_TYPE::PAY));
}

// Quartz cannot be bought from here.
Task<> TellOfShortage() {
    while (co_await Ask({.title = StringTable::ErrorTitleNoneJewels,
                         .text = Format(StringTable::ErrorNoneJewels, PVP_REST_CHALLENGE_RECOVERY_PRICE),
                         .yes = StringTable::DialogTextYes,
                         .no = StringTable::DialogTextNo}))
        co_await Tell({.title = "クォーツ購入", .text = "現在ショップはご利用いただけません"});
}

Task<Shared<api::PvpPoint>> Buy() {
    InputLock::Lock();
    LayerController::ShowWaiting();
    const auto answer = co_await Send(api::PvpBuyPointRequest{}, StoreBalances);
    LayerController::HideWaiting();
    co_return answer ? MakeShared<api::PvpPoint>(answer->pvp_point) : nullptr;
}

} // namespace

PvpChallengeRecoveryErrorType CheckPossibleRecovery(const api::PvpPoint& points, std::int64_t quartz) {
    if (points.pvp_point > 0) return RemainChallengeNum;
    if (points.rest_buy_count <= 0) return NoneRecoveryRest;
    return quartz < PVP_REST_CHALLENGE_RECOVERY_PRICE ? NotEnoughJewels : None;
}

Task<Shared<api::PvpPoint>> OfferChallengeRecovery(api::PvpPoint points) {
    using namespace StringTable;
    switch (CheckPossibleRecovery(points, HeldQuartz())) {
    case RemainChallengeNum:
        co_await Tell({.title = ErrorTitleRemainChallengeNum, .text = ErrorRemainChallengeNum, .ok = DialogTextOK});
        break;
    case NoneRecoveryRest:
        co_await Tell({.title = ErrorTitleNoneRecoveryNum, .text = ErrorNoneRecoveryNum, .ok = DialogTextOK});
        break;
    case NotEnoughJewels: co_await TellOfShortage(); break;
    case None:
        if (co_await PvpTopRestChallengeRecoveryDialog::Open(points.rest_buy_count, HeldQuartz()).Answer() ==
            DialogAnswer::Yes)
            co_return co_await Buy();
    }
    co_return nullptr;
}

} // namespace orvane
