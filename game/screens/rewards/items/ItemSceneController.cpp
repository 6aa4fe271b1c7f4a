#include "engine/scene/ElementType.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/rewards/items/ItemBoxTexts.h"
#include "game/screens/rewards/items/UserItemConsumeScrollData.h"
#include "game/screens/rewards/items/UserItemUIController.h"
#include "game/screens/rewards/items/UserItemUseDialog.h"
#include "game/screens/rewards/lists/RewardSceneController.h"
#include "game/server/Send.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

// With what has come back since the last answer, or an item would be spent on a bar that the header shows as full.
bool IsStaminaFull() {
    const HeaderUiData& header = CommonHeader::Instance()->HeaderInfo();
    return header.StaminaNum() >= header.MaxStaminaNum();
}

void StaminaFullRecover(const api::ItemUseRequest::ResponseParam&) {
    GlobalMemoryData::Player().FillStamina();
}

// The item box, where the player sees their items, goods and materials, and uses stamina items. It works on its own
// copy of the holdings, which it asks for anew after each use.
class ItemSceneController : public RewardSceneController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Task<bool> LoadHoldings();
    Routine Use(UserItemConsumeScrollData item);

    Handle<UserItemUIController> screen;
};

const auto itemSceneElement = ElementType::Behaviour<ItemSceneController>("ItemSceneController");

} // namespace

Routine ItemSceneController::StartUp() {
    const InputHold hold;
    const Handle<Node> node = co_await BuildScreen(Archives::itemBox, "Item");
    screen = node->Add<UserItemUIController>();
    screen->UsePressed.Connect(this, [this](const UserItemConsumeScrollData& item) { Start(Use(item)); });
    co_await UncoverScreen();
    if (co_await LoadHoldings())
        co_await PlayNamed(*node, "Begin");
    else
        ChangeScene(SceneFlow::Trigger::Back); // An empty box would be a lie.
}

Task<bool> ItemSceneController::LoadHoldings() {
    const auto answer = co_await ShowWaitingFor(Send(api::ItemGetRequest{}));
    if (answer) screen->SetHoldings(*answer);
    co_return bool(answer);
}

Routine ItemSceneController::Use(UserItemConsumeScrollData item) {
    const InputHold hold;
    if (IsStaminaFull()) {
        ShowNotice(
            {.title = ItemBoxTexts::DialogErrorTitle, .text = Localization::GetText(ItemBoxTexts::ErrorStaminaMax)});
        co_return;
    }
    if (co_await UserItemUseDialog::AskToUse(item).Answer() != DialogAnswer::Yes) co_return;

    const auto used =
        co_await ShowWaitingFor(Send(api::ItemUseRequest{{.user_item_id = item.holding.user_item_id, .number = 1}},
                                     StaminaFullRecover, {.handlesRefusals = true}));

    const DialogNotice result =
        used ? DialogNotice{ItemBoxTexts::ResultTitle, Localization::GetText(ItemBoxTexts::ItemUseResStamina)}
             : DialogNotice{ItemBoxTexts::DialogErrorTitle, ItemBoxTexts::ErrorText1};
    if (co_await ShowNotice(result).Answer() != DialogAnswer::Ok) co_return;
    co_await LoadHoldings();
}

} // namespace orvane
