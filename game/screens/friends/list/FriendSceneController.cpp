/*
 * Runs the friends screen: loads its assets, builds the tab bar with three panels, and swaps
 * panels when a tab is pressed. A press travels by signal from the tab bar to the scene
 * controller, which hides the old panel, switches, fills the new one and lets it come in. The
 * chosen tab lives in a hand-over record that the panel calls read each time, so hiding must come
 * before switching.
 */
#include "engine/base/Routine.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/HandOver.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/friends/list/FriendListController.h"
#include "game/screens/friends/list/FriendSearchController.h"
#include "game/screens/friends/list/FriendTabController.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

#include <map>

namespace orvane {
namespace {

// Starts as Follow, which is therefore the tab of a first visit.
struct LastFriendTab {
    FriendTabType type = FriendTabType::Follow;
};

struct FriendParts {
    Part<Node> tabs{"TabPanel"};
    Part<Node> follow{"Follow"};
    Part<Node> follower{"Follower"};
    Part<Node> search{"Search"};
};

const auto friendUICheck = PartsCheck::Of<FriendParts>(Archives::friends, friendTemplate);

// The tab bar and the three panels of the friends screen. It opens on the tab that was chosen last.
class FriendUIController : public Component {
public:
    FriendTabController& Tabs() const { return *tabs; }

    void ChangeTab(FriendTabType tab) {
        HandOver<LastFriendTab>().type = tab;
        tabs->SetCurrent(tab);
    }

    void TabTweenIn() { PlayNamed(tabs->GetNode(), "TweenIn"); }

    // Of the current tab's panel: show and fill it, let it come in, put it away.
    Task<> Create() { return Current().Create(); }

    void ContentTweenIn() { PlayNamed(Current().GetNode(), "TweenIn"); }

    void TweenOutFinish() { Current().TweenOutFinish(); }

    void OnCreate() override {
        const auto parts = BindParts<FriendParts>(GetNode());
        // One object goes to both lists, so they share one sort order.
        const auto sortInfo = MakeShared<FriendListSortInfo>();
        tabs = parts.tabs->Add<FriendTabController>();
        panels = {
            {FriendTabType::Follow, parts.follow->Add<FriendListController>(FriendTabType::Follow, sortInfo)},
            {FriendTabType::Follower, parts.follower->Add<FriendListController>(FriendTabType::Follower, sortInfo)},
            {FriendTabType::Search, parts.search->Add<FriendSearchController>()}};
        // Hides all three, since ChangeTab only records and marks the tab. The current panel
        // appears once Create is called.
        for (const auto& [type, panel] : panels) panel->TweenOutFinish();
        ChangeTab(HandOver<LastFriendTab>().type);
    }

private:
    // Looked up afresh at each call, so after ChangeTab it is the new panel. A tab without an
    // entry makes at() throw.
    FriendBaseController& Current() const { return *panels.at(HandOver<LastFriendTab>().type); }

    Handle<FriendTabController> tabs;
    std::map<FriendTabType, Handle<FriendBaseController>> panels;
};

constexpr float entrySeconds = 0.2f;

// The screen of those whom the player follows, of the player's followers, and of the search for a player by id.
class FriendSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp();
    Routine ChangeTab(FriendTabType tab);

    Handle<Node> uiPanel;
    // Set in StartUp once the assets are loaded. ChangeTab can rely on it, because the signal that
    // starts it is connected afterwards.
    Handle<FriendUIController> ui;
    LoadedAssets assets;
};

const auto friendSceneElement = ElementType::Behaviour<FriendSceneController>("FriendSceneController");

} // namespace

void FriendSceneController::Read(const Attributes& attributes) {
    uiPanel = attributes.Part("uiPanel");
}

Routine FriendSceneController::StartUp() {
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Friend");
    // Loaded before the template is instantiated, and kept in a member so that the assets outlast
    // this routine.
    assets = co_await AppAssetManager::Load({Archives::friends, PathConstant::Common::UI::IconFrame::Path});

    Instantiate(PathConstant::Common::UI::AssetBG, *uiPanel);
    ui = Instantiate(friendTemplate, *uiPanel).Add<FriendUIController>();
    ui->Tabs().Pressed.Connect(this, [this](FriendTabType tab) { Start(ChangeTab(tab)); });
    co_await ui->Create();

    // Comes after Create, so that the screen is not uncovered while the panel is still being
    // filled.
    co_await UncoverScreen();
    ui->TabTweenIn();
    ui->ContentTweenIn();
    // Keeps the input hold alive for 0.2 seconds after the tweens start.
    co_await Seconds(entrySeconds);
}

// The current tab counts too: it loads again.
Routine FriendSceneController::ChangeTab(FriendTabType tab) {
    const InputHold hold;
    const WaitingIndicator waiting;
    // Must precede ui->ChangeTab. Going from Follow to Search, the other order would hide Search
    // and leave Follow showing.
    ui->TweenOutFinish();
    ui->ChangeTab(tab);
    co_await ui->Create();
    ui->ContentTweenIn();
    co_await Seconds(entrySeconds);
}

} // namespace orvane
