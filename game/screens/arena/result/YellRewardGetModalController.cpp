/*
 * Opens a small dialog after a yell was sent and shows one of two parts: the reward just received,
 * or how many more yells it still takes.
 */
#include "game/screens/arena/result/YellRewardGetModalController.h"

#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

struct YellRewardParts {
    Part<Node> got{"Get"};
    Part<Text> gotCount{"GetBadge"};
    Part<Node> notYet{"NotGet"};
    Part<Text> promisedCount{"RewardBadge"};
    Part<Text> promise{"DescriptionText"};
    Part<Button> ok{"OkButton"};
};

const auto yellRewardGetModalCheck = PartsCheck::Of<YellRewardParts>(Archives::pvpResult, "YellResultDialog");

} // namespace

YellRewardGetModalController& YellRewardGetModalController::Open(std::int64_t yellsMissing,
                                                                 const std::vector<api::RewardArray>& rewards) {
    auto& dialog = OpenDialog<YellRewardGetModalController>("YellResultDialog", DialogSizeType::SMALL);
    dialog.SetContent(yellsMissing, rewards);
    return dialog;
}

void YellRewardGetModalController::SetContent(std::int64_t yellsMissing, const std::vector<api::RewardArray>& rewards) {
    const auto parts = BindParts<YellRewardParts>(Front());
    constexpr int rewardGem = 3;
    SetText("エールを送りました！");
    // With 0 yells missing the reward has come; any other count shows the promise instead.
    parts.got.SetActive(yellsMissing == 0);
    // Counts the first reward only, or 3 when the list is empty. The promised count is 3 whatever
    // the list holds.
    parts.gotCount->SetText(fmt::format("x{}", rewards.empty() ? rewardGem : rewards.front().number));
    parts.notYet.SetActive(yellsMissing != 0);
    parts.promisedCount->SetText(fmt::format("x{}", rewardGem));
    // The number is padded to three places, so 7 is written as two spaces and a 7.
    parts.promise->SetText(
        Markup(fmt::format("あと<color=#ff0000>{:3}</color>回エールを送るとクォーツＧＥＴ！", yellsMissing)));
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);
}

} // namespace orvane
