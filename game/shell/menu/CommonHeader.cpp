/*
 * Keeps one bar over the menu scenes and fills it from the player's record. A starting scene leads
 * to SetUpFor, which makes the bar if it can, resets it and, if the scene has a header type, lays
 * it out, hands over the controller and shows it. Changes of the record arrive in Show, which
 * rewrites just the texts they touch; the stamina is also worked out anew on every update, because
 * it grows with time. The menu and close buttons drive the CommandMenu, and the bar swaps its
 * areas only when that menu accepts.
 */
#include "game/shell/menu/CommonHeader.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Services.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/TapMemory.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/server/AppTime.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/CommandMenu.h"
#include "game/shell/menu/HeaderBalloon.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/shell/push/NotificationManager.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

#include <cmath>

namespace orvane {

// Defined here, so the header file needs none of the part types. The unique_ptr that holds it
// needs the complete type when it is destroyed, which is why the destructor is defaulted in this
// file.
struct CommonHeader::Parts {
    // The player's panel and its balloon both have these.
    struct Progress {
        // The area is the front of each path: "UserInfoArea" gives
        // "UserInfoArea/RankArea/NumText", and "RankUpInfoArea" the same text in the balloon. Both
        // areas must therefore keep the same layout below their root.
        explicit Progress(const std::string& area)
            : rankLabel(area + "/RankArea/LabelText"),
              rank(area + "/RankArea/NumText"),
              xpLabel(area + "/XpArea/LabelText"),
              gauge(area + "/XpArea/Gauge"),
              percent(area + "/XpArea/PercentText") {}

        Part<Text> rankLabel;
        Part<Text> rank;
        Part<Text> xpLabel;
        Part<Image> gauge;
        Part<Text> percent;
    };

    Part<Node> userInfoArea{"UserInfoArea"};
    Part<Text> userName{"UserInfoArea/UserNameText"};
    Progress panel{"UserInfoArea"};

    Part<Node> sceneTextArea{"SceneTextArea"};
    Part<Text> sceneText{"SceneTextArea/SceneText"};
    Part<Button> back{"SceneTextArea/BackButtonArea/BackButton"};
    Part<Node> menuInfoArea{"MenuInfoArea"};

    Part<Text> staminaLabel{"StaminaArea/LabelText"};
    Part<Text> stamina{"StaminaArea/NumText"};
    Part<Text> recoveryTime{"StaminaArea/RecoveryTimeText"};
    Part<Text> coinLabel{"CoinArea/LabelText"};
    Part<Text> coin{"CoinArea/NumText"};
    Part<Node> jewelArea{"JewelArea"};
    Part<Text> quartzLabel{"JewelArea/LabelText"};
    Part<Text> quartz{"JewelArea/NumText"};
    Part<Button> addQuartz{"JewelArea/AddButton"};

    Part<Node> homeArea{"HomeButtonArea"};
    Part<Button> home{"HomeButtonArea/HomeButton"};
    Part<Node> menuArea{"MenuButtonArea"};
    Part<Button> menu{"MenuButtonArea/MenuButton"};
    Part<Node> closeArea{"CloseButtonArea"};
    Part<Button> close{"CloseButtonArea/CloseButton"};

    Part<Node> rankUpInfoArea{"RankUpInfoArea"};
    Progress balloon{"RankUpInfoArea"};
    Part<Text> expToNextRank{"RankUpInfoArea/NumText"};
    Part<Node> jewelInfoArea{"JewelInfoArea"};
    Part<Text> paidQuartz{"JewelInfoArea/NonFreeArea/NumText"};
    Part<Text> freeQuartz{"JewelInfoArea/FreeArea/NumText"};

    // Screens' objects hang here. Reset destroys the children of this node, so nothing that should
    // outlast a scene may be placed under it.
    Part<Node> objects{"ObjectOnHeader"};
};

namespace {

using Assets = PathConstant::Common::UI::Header;

const auto commonHeaderCheck = PartsCheck::Of<CommonHeader::Parts>(Assets::Path, Assets::AssetCommonHeader);

// Holds the one header and also owns the connections to the scene events, so these can be made
// while there is no header.
struct TheHeader : Owner {
    Handle<CommonHeader> instance;
};

// The label's text is the pattern and the arguments fill its places in order, so a translation has
// to fit the order used at the call.
template <class... Args> Markup Fill(Labels label, const Args&... arguments) {
    return Format(Localization::GetText(label), arguments...);
}

} // namespace

void CommonHeader::FollowScenes() {
    SceneEvents& scenes = Service<SceneEvents>();
    scenes.Starting.Connect(&Service<TheHeader>(), &CommonHeader::SetUpFor);
    scenes.FadingOut.Connect(&Service<TheHeader>(), [] {
        // Looked up at each fade, since a header may not have been made by then.
        if (const Handle<CommonHeader> header = Instance()) header->HideRankAndJewelInfo();
    });
}

void CommonHeader::SetUpFor(SceneBaseController& scene) {
    const std::optional<EnumHeaderType> type = SceneFlow::Find(World::Current().SceneName()).header;
    Create(); // Also where it stays hidden: it tells the player when the stamina is full.
    // Create also returns false when the header already exists, so its result says nothing about
    // whether there is one to set up.
    const Handle<CommonHeader> header = Instance();
    if (!header) return;
    // Comes before the look at the type: a scene without a header type still has to lose the bar,
    // the menus and the objects that the last scene left.
    header->Reset();
    if (!type) return;
    header->Initialize(*type, scene.GetHeaderSceneName());
    header->SetSceneController(scene);
    LayerController::ShowMenu(header->GetNode());
}

Task<> CommonHeader::LoadResource() {
    AppAssetManager::Keep(co_await AppAssetManager::Load(Assets::Path));
}

bool CommonHeader::IsLoadHeaderResource() {
    return AssetLibrary::Find<Template>(Assets::AssetCommonHeader) != nullptr;
}

bool CommonHeader::Create() {
    if (Instance() || !IsLoadHeaderResource()) return false;
    // The menu comes first, so that it hangs under the bar.
    if (!CommandMenu::Create()) return false;
    // The template was found by the check at the top, so it is used here without another one.
    Node& node = AssetLibrary::Find<Template>(Assets::AssetCommonHeader)->Instantiate();
    LayerController::SetMenu(node);
    Service<TheHeader>().instance = node.Add<CommonHeader>();
    return true;
}

Handle<CommonHeader> CommonHeader::Instance() {
    return Service<TheHeader>().instance;
}

CommonHeader::CommonHeader() : headerInfo(GlobalMemoryData::Player().header) {}

CommonHeader::~CommonHeader() = default;

void CommonHeader::OnCreate() {
    parts = std::make_unique<Parts>(BindParts<Parts>(GetNode()));
    // Create makes the menu before this component. The handle has to be set before the first Show
    // below, which passes badges and locks to the menu without a check.
    commandMenu = CommandMenu::Instance();
    rankBalloon = parts->userInfoArea->Add<HeaderBalloon>(*this, *parts->rankUpInfoArea, "UserInfoArea");
    quartzBalloon = parts->jewelArea->Add<HeaderBalloon>(*this, *parts->jewelInfoArea, "JewelInfoArea");
    SetLabels();
    BindButtons();
    GlobalMemoryData::Player().Changed.Connect(this, [this](PlayerValue changed) { Show(changed); });
    // The connection tells only of later changes, so the values that are already stored are shown
    // once by hand.
    Show(PlayerValue::All);
    HideAtOnce();
}

// Points come back by the clock alone, without a change in the record that Changed could report.
void CommonHeader::OnUpdate() {
    ShowStamina();
}

void CommonHeader::SetLabels() {
    parts->panel.rankLabel->SetText(Localization::GetText(Labels::KEY_HEADER_002));
    parts->panel.xpLabel->SetText(Localization::GetText(Labels::KEY_HEADER_004));
    parts->balloon.rankLabel->SetText("Rank");
    parts->balloon.xpLabel->SetText("Xp");
    parts->staminaLabel->SetText(Localization::GetText(Labels::KEY_HEADER_006));
    parts->coinLabel->SetText(Localization::GetText(Labels::KEY_HEADER_009));
    parts->quartzLabel->SetText(Localization::GetText(Labels::KEY_HEADER_011));
}

void CommonHeader::BindButtons() {
    SetButtonEvent(*parts->addQuartz, [] { QuartzPurchaseDialog::Create(); });
    SetSceneButton(*parts->home, SceneFlow::Trigger::MyPage);
    // The tutorial hears of the tap first, and hears of it even if the menu then refuses to open.
    SetButtonEvent(*parts->menu, [this] {
        ReportToInitialTutorial(Tutorial::Step::MenuButtonTap);
        OnClickButtonCommandMenu(true);
    });
    SetButtonEvent(*parts->close, [this] { OnClickButtonCommandMenu(false); });
    SetButtonEvent(*parts->back, [this] {
        // Asked for at the tap and not when the button is bound, because the header stays while
        // the scenes and their controllers change.
        if (const Handle<SceneBaseController> scene = CurrentSceneController()) scene->OnClickHeaderBackButton();
        Service<TapMemory>().CountAsNew(parts->back->GetNode()); // A double tap goes one step.
    });
}

void CommonHeader::Initialize(EnumHeaderType type, const Caption& sceneName) {
    SetSceneName(sceneName);
    ChangeHeaderType(type);
}

// Lays the bar out as for a closed menu but does not close the menu itself. In SetUpFor, Reset has
// hidden it before.
void CommonHeader::ChangeHeaderType(EnumHeaderType type) {
    headerType = type;
    ShowAreas(false);
}

// TYPE_OTHER with a closed menu shows title, quartz, home and menu button; opening it swaps the
// title for the menu's info and the menu button for the close button, while home stays.
// TYPE_MYPAGE shows the player's panel in place of the title, and no home button. Of these areas,
// a type without a menu keeps just the panel.
void CommonHeader::ShowAreas(bool menuIsOpen) {
    const bool showsTitle = headerType == EnumHeaderType::TYPE_OTHER;
    parts->sceneTextArea.SetActive(showsTitle && !menuIsOpen);
    parts->userInfoArea.SetActive(!showsTitle && !menuIsOpen);
    parts->menuInfoArea.SetActive(menuIsOpen);
    parts->jewelArea.SetActive(HasMenu());
    parts->homeArea.SetActive(showsTitle);
    parts->menuArea.SetActive(HasMenu() && !menuIsOpen);
    parts->closeArea.SetActive(menuIsOpen);
}

bool CommonHeader::HasMenu() const {
    return headerType == EnumHeaderType::TYPE_MYPAGE || headerType == EnumHeaderType::TYPE_OTHER;
}

// The command menu has buttons that change scenes too, so it must get the same controller, or it
// would go on asking the last scene.
void CommonHeader::SetSceneController(Handle<SceneBaseController> scene) {
    CommonMenuBase::SetSceneController(scene);
    commandMenu->SetSceneController(scene);
}

void CommonHeader::Reset() {
    HideAtOnce();
    commandMenu->Reset();
    // Still uses the type of the last scene; Initialize sets the new one afterwards.
    ShowAreas(false);
    RemoveObjectAllOnHeader();
}

void CommonHeader::SetSceneName(const Caption& name) {
    parts->sceneText->SetText(name);
}

Markup CommonHeader::GetSceneName() const {
    return parts->sceneText->GetMarkup();
}

void CommonHeader::Show(PlayerValue changed) {
    const api::HeaderUi& player = headerInfo.GetHeaderUi();
    // All passes every test below, a single value only its own: Coin reaches SetCoin and nothing
    // else.
    const auto isNew = [changed](PlayerValue value) { return changed == value || changed == PlayerValue::All; };
    if (isNew(PlayerValue::Stamina)) RestartStaminaClock();
    if (isNew(PlayerValue::Coin)) SetCoin(player.coin);
    if (isNew(PlayerValue::Quartz)) SetQuartz(player.quartz_free, player.quartz_charge);
    if (isNew(PlayerValue::Name)) SetUserName(player.name);
    // Rank stands for the experience as well, so a change that touches only the experience has to
    // be reported as Rank.
    if (isNew(PlayerValue::Rank)) {
        SetRank(player.rank);
        SetExp(player.exp, player.exp_max);
    }
    if (isNew(PlayerValue::Badges)) ShowBadges();
    // Passed on only with All; a change of a single value leaves these locks as they were.
    if (changed == PlayerValue::All) commandMenu->SetLockButtonMultiAndPvp(headerInfo.isLockMultiAndPvp);
}

// The points that are stored at this moment count as those of now. Of an earlier moment, they would read too high.
void CommonHeader::RestartStaminaClock() {
    // Has to be set before the two calls below that work out stamina, since they count the
    // regained points from this time.
    headerInfo.criterionTime = AppTime::GetNowTime();
    NotificationManager::CancelLocalPush(NotificationManager::RECOVER_PLAYERS_STAMINA);
    // The old notice is gone by now. The delay is 0 when the stamina is full or has no tick, and
    // then no new one is set.
    if (const int delay = ClampToInt(headerInfo.GetFullRecoveryTimeSpan().count()); delay > 0)
        NotificationManager::SetLocalPush(NotificationManager::KEY_PUSHNOTIFICATION_001, "Orvane", delay,
                                          NotificationManager::RECOVER_PLAYERS_STAMINA);
    ShowStamina();
}

void CommonHeader::FullRecoveryStamina() {
    ShowStamina();
    NotificationManager::CancelLocalPush(NotificationManager::RECOVER_PLAYERS_STAMINA);
}

void CommonHeader::ShowStamina() {
    const int current = headerInfo.StaminaNum();
    const int maximum = headerInfo.MaxStaminaNum();
    // The ticks run on when the stamina is full, so without this case the countdown would never
    // rest. Otherwise 125 seconds read "02:05".
    const std::int64_t seconds = current == maximum ? 0 : headerInfo.GetNextStaminaRecoveryTimeSpan().count();
    parts->stamina->SetText(Fill(Labels::KEY_HEADER_007, current, maximum));
    parts->recoveryTime->SetText(fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60));
}

void CommonHeader::SetCoin(int coin) {
    parts->coin->SetText(Fill(Labels::KEY_HEADER_010, coin));
}

void CommonHeader::SetQuartz(int free, int charge) {
    const Markup pieces("<color=#323C46FF>{0}個</color>");
    // The total is read from the record and not summed from the arguments, which fill only the
    // balloon's two lines.
    parts->quartz->SetText(Fill(Labels::KEY_HEADER_012, GlobalMemoryData::Player().TotalQuartz()));
    parts->paidQuartz->SetText(Format(pieces, charge));
    parts->freeQuartz->SetText(Format(pieces, free));
}

void CommonHeader::SetUserName(const std::string& name) {
    parts->userName->SetText(Fill(Labels::KEY_HEADER_001, name));
}

void CommonHeader::SetRank(int rank) {
    parts->panel.rank->SetText(Fill(Labels::KEY_HEADER_003, rank));
    parts->balloon.rank->SetText(std::to_string(rank));
}

// Counts from the record's rank, not from the one on show: with a stored rank of 5, a second call
// shows 6 again.
void CommonHeader::AddRank() {
    SetRank(headerInfo.GetHeaderUi().rank + 1);
}

void CommonHeader::SetExp(int exp, int nextRankExp) {
    // A next rank that needs 0 points gives an empty gauge instead of a division by zero.
    const float share = nextRankExp > 0 ? static_cast<float>(exp) / static_cast<float>(nextRankExp) : 0;
    // Pointers, because a braced list of the objects themselves would copy them.
    for (const Parts::Progress* progress : {&parts->panel, &parts->balloon}) {
        progress->gauge->SetFillAmount(share);
        // Rounded down, so that 199 of 200 reads 99 and not 100 before the rank is reached.
        progress->percent->SetText(Fill(Labels::KEY_HEADER_005, static_cast<std::int64_t>(std::floor(share * 100))));
    }
    parts->expToNextRank->SetText(Fill(Labels::KEY_HEADER_013, exp, nextRankExp));
}

void CommonHeader::ShowBadges() {
    const api::HeaderUi& player = headerInfo.GetHeaderUi();
    SetHomeBadgeText(player.present_count, player.challenge_count);
    commandMenu->SetNoticeBadgeText(player.notice_count);
    commandMenu->SetPvpBadgeText(player.defense_record_count);
    commandMenu->SetViewLotteryNewText(player.gacha_new_flag == 1);
}

// Each count on its own button, and their sum on the home button.
void CommonHeader::SetHomeBadgeText(int presentCount, int challengeCount) {
    commandMenu->SetPresentBoxBadgeText(presentCount);
    commandMenu->SetChallengeBadgeText(challengeCount);
    // Summed in 64 bits, as two large counts could overflow an int. 3 presents and 4 challenges
    // give "7"; a sum of 0 gives an empty text.
    const std::int64_t sum = std::int64_t(presentCount) + challengeCount;
    parts->home->SetBadgeText(sum == 0 ? "" : std::to_string(sum));
}

bool CommonHeader::AddObjectOnHeader(Node& object) {
    // The parent is the only record of what has been added; there is no list beside it. Once
    // added, the object belongs to the bar and goes with the next Reset.
    if (object.Parent() == &*parts->objects) {
        Log::Error("AddObjectOnHeader() - 既に追加されているオブジェクトをヘッダーに追加しようとしています。");
        return false;
    }
    object.SetParent(*parts->objects);
    return true;
}

bool CommonHeader::RemoveObjectOnHeader(Node& object) {
    // Keeps the call from destroying a node that hangs somewhere else.
    if (object.Parent() != &*parts->objects) {
        Log::Error("RemoveObjectOnHeader() - 既にないオブジェクトを削除しようとしています。");
        return false;
    }
    object.Destroy();
    return true;
}

void CommonHeader::RemoveObjectAllOnHeader() {
    parts->objects->DestroyChildren();
}

void CommonHeader::HideRankAndJewelInfo() {
    rankBalloon->HideAtOnce();
    quartzBalloon->HideAtOnce();
}

void CommonHeader::OnClickButtonCommandMenu(bool open) {
    HideRankAndJewelInfo();
    if (!HasMenu()) {
        Log::Error("CommonHeader:onClickButtonCommandMenu() - "
                   "メニューを開くことが出来るヘッダータイプでない時に開かれました。なにもせずに抜けます。");
        return;
    }
    // Both calls say whether the menu accepted. If it did not, the areas stay, so the button on
    // show still matches the menu.
    if (open ? commandMenu->Open() : commandMenu->Close()) ShowAreas(open);
}

void CommonHeader::VisibleLeftMenuAndSceneMenuStart() {
    commandMenu->ShowAtOnce();
    commandMenu->VisibleLeftMenuAndSceneMenuStart();
}

void CommonHeader::OnClickUserInfoArea() {
    // The press is asked for first, so it is used up even when the lock or the state turns the tap
    // down. With a hold time of 0.5 seconds, a press of 0.3 leads to the profile and one of 0.7
    // does not.
    if (!rankBalloon->TakeShortPress() || InputLock::IsLock() || !IsRun()) return;
    AppSound::Play({.sheet = AppSound::CueSheetNameCommonSe, .cue = AppSound::se_ui_kettei, .group = "CommonHeader"});
    OnClickSceneButton(SceneFlow::Trigger::PlayerInfo);
}

void CommonHeader::OnClickDegreeButton() {
    OnClickSceneButton(SceneFlow::Trigger::PlayerInfo);
}

} // namespace orvane
