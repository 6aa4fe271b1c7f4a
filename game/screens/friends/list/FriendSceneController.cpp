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

void FriendSceneController::OnLeave() {
    running = false;
}

void FriendSceneController::Read(const Attributes& attributes) {
    uiPanel = attributes.Part("uiPanel");
}

Routine FriendSceneController::StartUp() {
    InputLock::Lock();
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Friend");
    assets = co_await AppAssetManager::Load({Archives::friends, PathConstant::Common::UI::IconFrame::Path});

    Instantiate(PathConstant::Common::UI::AssetBG, *uiPanel);
    ui = Instantiate(friendTemplate, *uiPanel).Add<FriendUIController>();
    ui->Tabs().Pressed.Connect(this, [this](FriendTabType tab) { OnClickTab(tab); });
    co_await ui->Create();

    co_await UncoverScreen();
    ui->TabTweenIn();
    ui->ContentTweenIn();
    co_await Seconds(entrySeconds);
    SetRun();
}

// The current tab counts too: it loads again.
void FriendSceneController::OnClickTab(FriendTabType tab) {
    if (running && InputLock::Lock()) Start(ChangeTab(tab));
}

Routine FriendSceneController::ChangeTab(FriendTabType tab) {
    running = false;
    LayerController::ShowWaiting();
    ui->TweenOutFinish();
    ui->ChangeTab(tab);
    co_await ui->Create();
    ui->ContentTweenIn();
    co_await Seconds(entrySeconds);
    LayerController::HideWaiting();
    SetRun();
}

void FriendSceneController::SetRun() {
    running = true;
    InputLock::UnLock();
}

} // namespace orvane
