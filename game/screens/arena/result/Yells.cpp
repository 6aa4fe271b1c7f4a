/*
 * Runs one yell from the choice to the notice that follows it. OfferYell leaves at once when the
 * day's yells are used up; otherwise it opens the choice, sends the chosen kind to the server and
 * shows how many yells are missing until the reward. Both dialogs are filled inside their static
 * Open, before anyone waits for their answer. The number of used yells is not stored but worked
 * out from a list: the caller's before the yell, the server's after it.
 */
#include "game/screens/arena/result/Yells.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using namespace CommonConstant;

// How many of a day's yells are gone.
std::int64_t YellsUsed(const std::vector<api::YellPoint>& yells) {
    // Adds up what is gone of each kind: with 5 of 5 left of one and 3 of 5 of the other, 0 + 2 =
    // 2. The cast makes the arithmetic 64 bits wide. An empty list gives 0, as if nothing had been
    // used.
    std::int64_t used = 0;
    for (const api::YellPoint& yell : yells) used += std::int64_t(yell.point_max) - yell.point;
    return used;
}

struct YellRewardParts {
    Part<Node> got{"Get"};
    Part<Text> gotCount{"GetBadge"};
    Part<Node> notYet{"NotGet"};
    Part<Text> promisedCount{"RewardBadge"};
    Part<Text> promise{"DescriptionText"};
    Part<Button> ok{"OkButton"};
};

const auto yellRewardGetModalCheck = PartsCheck::Of<YellRewardParts>(Archives::pvpResult, "YellResultDialog");

// After a yell: how many more earn the day's Quartz or, when none is missing, that they have been sent.
class YellRewardGetModalController : public CommonDialogBase {
public:
    static YellRewardGetModalController& Open(std::int64_t yellsMissing, const std::vector<api::RewardArray>& rewards) {
        auto& dialog = OpenDialog<YellRewardGetModalController>("YellResultDialog", DialogSizeType::SMALL);
        dialog.SetContent(yellsMissing, rewards);
        return dialog;
    }

private:
    void SetContent(std::int64_t yellsMissing, const std::vector<api::RewardArray>& rewards) {
        const auto parts = BindParts<YellRewardParts>(Front());
        // The promised count, and also the received count when the reward list is empty, because
        // front() must not be called on an empty vector.
        constexpr int rewardGem = 3;
        SetText("エールを送りました！");
        // Exactly one of the two faces is active: 0 missing shows the received reward, any other
        // number the promise. The texts of both are filled either way.
        parts.got.SetActive(yellsMissing == 0);
        parts.gotCount->SetText(fmt::format("x{}", rewards.empty() ? rewardGem : rewards.front().number));
        parts.notYet.SetActive(yellsMissing != 0);
        parts.promisedCount->SetText(fmt::format("x{}", rewardGem));
        // {:3} pads the number to three places from the left, so 2 comes out as two blanks and a
        // 2.
        parts.promise->SetText(
            Markup(fmt::format("あと<color=#ff0000>{:3}</color>回エールを送るとクォーツＧＥＴ！", yellsMissing)));
        SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    }
};

struct YellSendParts {
    Part<Text> prompt{"SelectMessageText"};
    Part<Button> nice{"Yell1"};
    Part<Button> strong{"Yell2"};
    Part<Text> description{"DescriptionText"};
};

const auto yellSendModalCheck = PartsCheck::Of<YellSendParts>(Archives::pvpResult, "YellSendDialog");

// The choice of a yell. A kind of which none is left today cannot be pressed.
class YellSendModalController : public CommonDialogBase {
public:
    // Its answers, beside `Closed`.
    static constexpr DialogAnswer nice = DialogAnswer::Yes;
    // OfferYell tells the kinds apart by these values, so they must differ from each other and
    // from `Closed`.
    static constexpr DialogAnswer strong = DialogAnswer::Other;

    static YellSendModalController& Open(const std::vector<api::YellPoint>& yells) {
        auto& dialog = OpenDialog<YellSendModalController>("YellSendDialog", DialogSizeType::SMALL);
        dialog.SetContent(yells);
        return dialog;
    }

private:
    void SetContent(const std::vector<api::YellPoint>& yells) {
        const auto parts = BindParts<YellSendParts>(Front());
        SetText(Localization::GetText(Labels::KEY_PVP_046));
        parts.prompt->SetText(Localization::GetText(Labels::KEY_PVP_047));

        // Looks the kind up by its type, so the order of the list does not matter. A button is
        // open while at least 1 point is left in its entry.
        const auto offer = [&](Button& button, int type, DialogAnswer answer) {
            const auto entry = std::ranges::find(yells, type, &api::YellPoint::yell_type);
            button.SetInteractable(entry != yells.end() && entry->point >= 1);
            SetAnswerButton(button, answer);
        };
        offer(*parts.nice, YELL_TYPE::NICE, nice);
        offer(*parts.strong, YELL_TYPE::STRONG, strong);

        const std::int64_t used = YellsUsed(yells);
        // The first number is what is left of the whole day, over both kinds: if the limit were
        // 10, 4 used yells would give 6.
        Markup description = Format(Localization::GetText(Labels::KEY_PVP_086), SEND_YELL_POINT_PER_DAY_MAX - used);
        if (used < SEND_YELL_BONUS_COUNT_PER_DAY_MAX)
            description += Format(Localization::GetText(Labels::KEY_PVP_050), SEND_YELL_BONUS_COUNT_PER_DAY_MAX - used);
        parts.description->SetText(description);
    }
};

} // namespace

// The list is taken by value, so that the coroutine still owns it after a wait, when the caller's
// vector may be gone.
Task<> OfferYell(std::vector<api::YellPoint> yells) {
    if (YellsUsed(yells) >= SEND_YELL_POINT_PER_DAY_MAX) co_return;
    const DialogAnswer choice = co_await YellSendModalController::Open(yells).Answer();
    // Past this line the answer counts as a yell, and whatever is not `nice` is sent as STRONG. A
    // new answer in the dialog would need a case of its own below.
    if (choice == DialogAnswer::Closed) co_return;

    api::PvpSendYellRequest request;
    request.param.yell_list = {
        {.yell_type = choice == YellSendModalController::nice ? YELL_TYPE::NICE : YELL_TYPE::STRONG, .point = 1}};
    const auto answer = co_await ShowWaitingFor(Send(request));
    if (!answer) co_return;

    // Counted from the list in the answer, as the caller's was made before this yell. If the bonus
    // came with the 3rd yell, the 2nd would give 1, the 3rd 0 and the 4th -1, which shows no
    // notice.
    const std::int64_t untilReward = SEND_YELL_BONUS_COUNT_PER_DAY_MAX - YellsUsed(answer->yell_result.yell_point_list);
    if (untilReward >= 0)
        co_await YellRewardGetModalController::Open(untilReward, answer->yell_result.reward_list).Answer();
}

} // namespace orvane
