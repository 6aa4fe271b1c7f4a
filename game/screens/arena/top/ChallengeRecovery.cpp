#include "game/screens/arena/top/ChallengeRecovery.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/text/StringTable.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::PVP_REST_CHALLENGE_RECOVERY_PRICE;

enum class PvpChallengeRecoveryErrorType { None, RemainChallengeNum, NoneRecoveryRest, NotEnoughJewels };
using enum PvpChallengeRecoveryErrorType;

PvpChallengeRecoveryErrorType CheckPossibleRecovery(const api::PvpPoint& points, std::int64_t quartz) {
    if (points.pvp_point > 0) return RemainChallengeNum;
    if (points.rest_buy_count <= 0) return NoneRecoveryRest;
    return quartz < PVP_REST_CHALLENGE_RECOVERY_PRICE ? NotEnoughJewels : None;
}

struct RecoveryParts {
    Part<Text> question{"DescLabel"};
    Part<Text> refillsLabel{"RestLabel"};
    Part<Text> refills{"RestNumText"};
    Part<Text> quartz{"QuartzText"};
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
};

const auto pvpTopRestChallengeRecoveryDialogCheck =
    PartsCheck::Of<RecoveryParts>(Archives::pvpTopDialogs, "ReviveChallengeConfirmDialog");

// Asks whether to buy the challenge points back. It answers `Yes` or `No`.
class PvpTopRestChallengeRecoveryDialog : public CommonDialogBase {
public:
    static PvpTopRestChallengeRecoveryDialog& Open(int refillsLeft, std::int64_t heldQuartz) {
        auto& dialog =
            OpenDialog<PvpTopRestChallengeRecoveryDialog>("ReviveChallengeConfirmDialog", DialogSizeType::SMALL);
        dialog.SetContent(refillsLeft, heldQuartz);
        return dialog;
    }

private:
    void SetContent(int refillsLeft, std::int64_t heldQuartz) {
        const auto parts = BindParts<RecoveryParts>(Front());
        SetText(Localization::GetText(Labels::KEY_PVP_CHALLENGE_003));
        parts.question->SetText(
            Format(Localization::GetText(Labels::KEY_PVP_CHALLENGE_004), PVP_REST_CHALLENGE_RECOVERY_PRICE));
        parts.refillsLabel->SetText(Localization::GetText(Labels::KEY_PVP_CHALLENGE_005));
        parts.refills->SetText(Format(Localization::GetText(Labels::KEY_PVP_CHALLENGE_006), refillsLeft));
        parts.quartz->SetText(std::to_string(heldQuartz));
        SetAnswerButton(*parts.yes, DialogAnswer::Yes);
        SetAnswerButton(*parts.no, DialogAnswer::No);
    }
};

void StoreBalances(const api::PvpBuyPointRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetQuartz(answer.currency_list);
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
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(api::PvpBuyPointRequest{}, StoreBalances));
    co_return answer ? MakeShared<api::PvpPoint>(answer->pvp_point) : nullptr;
}

} // namespace

Task<Shared<api::PvpPoint>> OfferChallengeRecovery(api::PvpPoint points) {
    using namespace StringTable;
    switch (CheckPossibleRecovery(points, GlobalMemoryData::Player().TotalQuartz())) {
    case RemainChallengeNum:
        co_await Tell({.title = ErrorTitleRemainChallengeNum, .text = ErrorRemainChallengeNum, .ok = DialogTextOK});
        break;
    case NoneRecoveryRest:
        co_await Tell({.title = ErrorTitleNoneRecoveryNum, .text = ErrorNoneRecoveryNum, .ok = DialogTextOK});
        break;
    case NotEnoughJewels: co_await TellOfShortage(); break;
    case None:
        if (co_await PvpTopRestChallengeRecoveryDialog::Open(points.rest_buy_count,
                                                             GlobalMemoryData::Player().TotalQuartz())
                .Answer() == DialogAnswer::Yes)
            co_return co_await Buy();
    }
    co_return nullptr;
}

} // namespace orvane
