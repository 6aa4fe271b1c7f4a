/*
 * Runs the command menu as one unit made of a left column of buttons, a scene menu, a sub menu and
 * a backdrop of mask and circle. `Create` builds the single instance, `OnCreate` binds the parts
 * and makes the two inner menus, and `Open` and `Close` then move everything together. On the home
 * screen the left column and the scene menu stand open by themselves;
 * `alreadyVisibleLeftAndSceneMenu` records this, and `Open` and `Close` then leave those two
 * alone. The badge setters pass counts on to whichever part shows them.
 */
#include "game/shell/menu/CommandMenu.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Template.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/PathConstant.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/SceneMenu.h"
#include "game/shell/menu/SubMenu.h"
#include "game/shell/menu/SupportPage.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

using Assets = PathConstant::Common::UI::Header;

const auto commandMenuCheck = PartsCheck::Of<CommandMenu::Parts>(Assets::Path, Assets::AssetCommandMenu);

struct TheCommandMenu {
    Handle<CommandMenu> instance;
};

// Only looks whether the templates are there and loads nothing, so they must be loaded before
// `Create`.
bool AreLoaded(std::initializer_list<const char*> templates) {
    return std::ranges::all_of(templates, [](const char* name) { return bool(AssetLibrary::Find<Template>(name)); });
}

// One that is still on its way out would refuse.
void Reopen(CommonMenuBase& menu) {
    if (menu.State() == CommonMenuBase::Proc::FadeOut) menu.HideAtOnce();
    menu.Open();
}

} // namespace

Handle<CommandMenu> CommandMenu::Create(Handle<SceneBaseController> scene) {
    // An existing menu is returned as it is. The scene passed in is not attached to it; that takes
    // a call of `SetSceneController`.
    if (Instance()) return Instance();
    if (!AreLoaded({Assets::AssetCommandMenu, Assets::AssetSceneMenu})) {
        Log::Error("CommonHeader::Create() - 各種メニューリソースが読み込まれていません。");
        return nullptr;
    }
    if (!AreLoaded({Assets::AssetPresentButton, Assets::AssetChallengeButton, Assets::AssetNoticeButton})) {
        Log::Error("CommonHeader::Create() - 各種ボタンリソースが読み込まれていません。");
        return nullptr;
    }
    Node& node = AssetLibrary::Find<Template>(Assets::AssetCommandMenu)->Instantiate();
    LayerController::SetMenu(node);
    CommandMenu& menu = node.Add<CommandMenu>();
    // Passes the scene on to the scene menu and the sub menu, which `OnCreate` makes, so it has to
    // come after `Add`.
    menu.SetSceneController(scene);
    return Service<TheCommandMenu>().instance = menu;
}

Handle<CommandMenu> CommandMenu::Instance() {
    return Service<TheCommandMenu>().instance;
}

void CommandMenu::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    sceneMenu = SceneMenu::Create(*parts.sceneMenuPosition);
    subMenu = SubMenu::Create(*parts.subMenu);
    SetSlidingPart(*parts.mask);

    SetSceneButton(*parts.presentBox, SceneFlow::Trigger::PresentBox);
    SetSceneButton(*parts.challenge, SceneFlow::Trigger::Challenge);
    SetButtonEvent(*parts.notice, [this] { Start(OpenNews()); });
    // Switching the notice off clears the balloon at once. Switching it on brings nothing back
    // until the next `SetMultiBalloon`.
    OptionSetting::Saved().Connect(this, [this] {
        if (!OptionSetting::GetMultiPlaySetting().YellRequestNotify) SetMultiBalloon(0, false);
    });
    // Comes last, as it uses both inner menus and the bound parts.
    Reset();
}

// In both directions the mask moves last: without a tween it ends at once, and its end must find all else done.
bool CommandMenu::Open() {
    // Refuses while a slide or a request is under way. A menu that already runs may be opened
    // again.
    if (State() != Proc::None && !IsRun()) return false;
    SetBodyVisible(true);
    if (!alreadyVisibleLeftAndSceneMenu) OpenLeftAndSceneMenu();
    Reopen(*subMenu);
    parts.circle->SetFlag("isEnd", false);
    parts.circle.SetActive(true);
    parts.mask.SetActive(true);
    SlideIn();
    return true;
}

bool CommandMenu::Close() {
    if (State() != Proc::FadeIn && !IsRun()) return false;
    // On the home screen these two stay open, and only the sub menu and the backdrop leave.
    if (!alreadyVisibleLeftAndSceneMenu) {
        PlayNamed(*parts.leftMenu, "End", nullptr, TweenScope::Node);
        sceneMenu->Close();
    }
    subMenu->Close();
    parts.circle->SetFlag("isEnd", true);
    SlideOut();
    return true;
}

// The body stays shown, for the home screen's sake. Elsewhere all that is in it has left the screen.
void CommandMenu::OnFadeOutFinish() {
    SetState(Proc::None);
    HideBackdrop();
}

// The flag chooses the opening animation for both parts, so it must be set before the call.
void CommandMenu::OpenLeftAndSceneMenu() {
    PlayNamed(*parts.leftMenu, alreadyVisibleLeftAndSceneMenu ? "BeginMyPage" : "Begin", nullptr, TweenScope::Node);
    sceneMenu->SetStartMyPageTypeAnimation(alreadyVisibleLeftAndSceneMenu);
    Reopen(*sceneMenu);
}

void CommandMenu::HideBackdrop() {
    StopSliding();
    parts.mask.SetActive(false);
    parts.circle.SetActive(false);
}

// The inner menus keep a controller of their own, so all three must change together when the scene
// does.
void CommandMenu::SetSceneController(Handle<SceneBaseController> scene) {
    CommonMenuBase::SetSceneController(scene);
    sceneMenu->SetSceneController(scene);
    subMenu->SetSceneController(scene);
}

// Clears the flag as well, so the next `Open` brings in the left column and the scene menu again.
void CommandMenu::Reset() {
    HideAtOnce();
    HideBackdrop();
    sceneMenu->HideAtOnce();
    subMenu->HideAtOnce();
    SetMultiBalloon(0, false);
    alreadyVisibleLeftAndSceneMenu = false;
}

void CommandMenu::VisibleLeftMenuAndSceneMenuStart() {
    // Set first, because `OpenLeftAndSceneMenu` reads it to choose the home screen's animation.
    alreadyVisibleLeftAndSceneMenu = true;
    // Stops the mask's slide too, so that only the left column and the scene menu are on screen.
    HideBackdrop();
    OpenLeftAndSceneMenu();
}

// What is on the page counts as read. If it did not come, the next record from the server counts it again.
Routine CommandMenu::OpenNews() {
    Log::Debug("お知らせ:{}", AppInfo::InformationUrl());
    co_await OpenSupportPage(SupportPage::News);
    // Waits for the page to end, so the count stays as it was while the page is open.
    GlobalMemoryData::Player().SetNoticeCount(0);
}

void CommandMenu::SetPresentBoxBadgeText(int count) {
    parts.presentBox->SetBadgeText(CommonBadgeBase::CountText(count));
}

void CommandMenu::SetChallengeBadgeText(int count) {
    parts.challenge->SetBadgeText(CommonBadgeBase::CountText(count));
}

void CommandMenu::SetNoticeBadgeText(int count) {
    parts.notice->SetBadgeText(CommonBadgeBase::CountText(count));
}

void CommandMenu::SetPvpBadgeText(int count) {
    sceneMenu->SetPvpBadgeText(CommonBadgeBase::CountText(count));
}

void CommandMenu::SetFriendBadgeText(int count) {
    subMenu->SetFriendButtonBadgeText(CommonBadgeBase::CountText(count));
}

void CommandMenu::SetMultiBalloon(int yellCount, bool present) {
    sceneMenu->SetMultiBalloon(CommonBadgeBase::CountText(yellCount), present);
}

void CommandMenu::SetViewLotteryNewText(bool shown) {
    sceneMenu->SetViewLotteryNewText(shown);
}

void CommandMenu::SetLockButtonMultiAndPvp(bool locked) {
    sceneMenu->SetLockButtonMultiAndPvp(locked);
}

// The state holds until `HttpCommandMenuInfoResponse` ends it, so each request needs that call
// afterwards.
void CommandMenu::HttpCommandMenuInfoRequest() {
    SetState(Proc::HttpConnection);
}

// The other two menus count as running from now on, while their slides go on.
void CommandMenu::HttpCommandMenuInfoResponse() {
    // Ends the request's state first, since `Open` accepts None.
    SetState(Proc::None);
    Open();
    SetFriendBadgeText(0);
    subMenu->UnLock();
    sceneMenu->UnLock();
}

} // namespace orvane
