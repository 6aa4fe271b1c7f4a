#include "game/screens/friends/list/FriendSceneController.h"

#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/friends/list/FriendUIController.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

constexpr float entrySeconds = 0.2f;

const auto friendSceneElement = ElementType::Behaviour<FriendSceneController>("FriendSceneController");

} // namespace

void FriendSceneController::Read(const Attributes& attributes) {
    uiPanel = attributes.Part("uiPanel");
}

Routine FriendSceneController::StartUp() {
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Friend");
    assets = co_await AppAssetManager::Load({Archives::friends, PathConstant::Common::UI::IconFrame::Path});

    Instantiate(PathConstant::Common::UI::AssetBG, *uiPanel);
    ui = Instantiate(friendTemplate, *uiPanel).Add<FriendUIController>();
    ui->Tabs().Pressed.Connect(this, [this](FriendTabType tab) { Start(ChangeTab(tab)); });
    co_await ui->Create();

    co_await UncoverScreen();
    ui->TabTweenIn();
    ui->ContentTweenIn();
    co_await Seconds(entrySeconds);
}

// The current tab counts too: it loads again.
Routine FriendSceneController::ChangeTab(FriendTabType tab) {
    const InputHold hold;
    LayerController::ShowWaiting();
    ui->TweenOutFinish();
    ui->ChangeTab(tab);
    co_await ui->Create();
    ui->ContentTweenIn();
    co_await Seconds(entrySeconds);
    LayerController::HideWaiting();
}

} // namespace orvane
