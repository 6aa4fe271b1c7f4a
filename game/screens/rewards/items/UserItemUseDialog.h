#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

namespace api {
struct RewardArray;
}
struct UserItemConsumeScrollData;

// Asks whether to use an item, or tells what a holding or a reward is. Its archive must be loaded.
//
//     assets = co_await AppAssetManager::Load(Archives::itemBox);
//     UserItemUseDialog::ShowReward(reward);
class UserItemUseDialog : public StandardDialogBase {
public:
    // Its answer is yes or no.
    static UserItemUseDialog& AskToUse(const UserItemConsumeScrollData& item);
    static UserItemUseDialog& ShowInformation(const UserItemConsumeScrollData& item);
    // A screen may bring its own template with the parts of "ItemDetailDialog".
    static UserItemUseDialog& ShowReward(const api::RewardArray& reward,
                                         const DialogContent& content = "ItemDetailDialog");

private:
    static UserItemUseDialog& OpenFor(const UserItemConsumeScrollData& item, const DialogContent& content,
                                      const Markup& confirmText);
    void ShowDescription(const UserItemConsumeScrollData& item);
};

using RewardDetailDialog = UserItemUseDialog;

} // namespace orvane
