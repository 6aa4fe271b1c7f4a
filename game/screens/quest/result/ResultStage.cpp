/*
 * Supplies the steps from which a result screen is put together, each a coroutine that ends when
 * its part has been seen. A step usually places a template, sets the tap action, awaits a Pending
 * that a tap or an animation resolves, and destroys what it placed. They share one full-screen
 * button with a single action, so steps must run one after another, never side by side. OnCreate
 * has to find that button before the first Place or OnTap. TinyPopupController pages through the
 * notices within one such step.
 */
#include "game/screens/quest/result/ResultStage.h"

#include "engine/draw/Skeleton.h"
#include "engine/scene/Node.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/quest/result/GetCharaDisplayController.h"
#include "game/server/CommonConstant.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

namespace {

constexpr char popTween[] = "TinyPopup";

// Ties the popup's parts to the template that ShowNotices places.
const auto tinyPopupCheck = PartsCheck::Of<TinyPopupController::Parts>(Archives::questResult, "TinyPopup");

std::string SupportActionName(int id) {
    const auto master = MasterContainer::GetSupportActionMaster(id);
    return master ? master->name : "";
}

} // namespace

// Must run before a notice is shown, as it binds the parts that the notices fill. The upgrades
// wait in a queue until taps call them up.
void TinyPopupController::Initialize(Callback<> onClosed, const std::vector<ActionIDs>& upgrades) {
    parts = BindParts<Parts>(GetNode());
    endPlayPopup = std::move(onClosed);
    waiting.assign(upgrades.begin(), upgrades.end());
}

void TinyPopupController::StartUserRankUp(int rank) {
    Pop(true);
    parts.rankNumber->SetText(std::to_string(rank));
    parts.rankText->SetText(Format(
        Markup("ユーザーランクが <color=#ffea00>{0}</color> に上がりました！\nスタミナが全回復しました！"), rank));
}

// With a rank and two upgrades, the first two taps show the upgrades and the third closes the
// popup.
void TinyPopupController::OnTapArea() {
    if (!waiting.empty()) {
        // Shown before it is removed, because ShowUpgrade receives a reference to the front
        // element.
        ShowUpgrade(waiting.front());
        waiting.pop_front();
    } else if (!std::exchange(isClosing, true)) {
        PlayNamedReverse(GetNode(), popTween, endPlayPopup);
    }
}

void TinyPopupController::ShowUpgrade(const ActionIDs& upgrade) {
    Pop(false);
    const Shared<CharacterData> character = UserContainer::GetCharacter(upgrade.userCharacterID);
    const Markup notice("<color=#ffea00>{0}</color>のサポートアクション\n<color=#ffea00>{1}</color>が\n"
                        "<color=#ffea00>{2}</color>に\n強化されました！");
    parts.supportText->SetText(Format(notice, character ? character->Name() : "", SupportActionName(upgrade.oldID),
                                      SupportActionName(upgrade.newID)));
    // Cleared before the character is tested, so an earlier upgrade's icon never stands beside
    // another notice.
    parts.icon->DestroyChildren();
    if (!character) return;
    CharacterIconFrame::Create(*parts.icon).Initialize(*character);
    ShowBeaming(*parts.portrait, character->ResourcePath());
}

// Switches between the two layouts of the one popup: the rank text alone, or the support text with
// icon and portrait. The tween is played anew for each page.
void TinyPopupController::Pop(bool showsRank) {
    GetNode().SetActive(true);
    parts.rankText.SetActive(showsRank);
    parts.supportText.SetActive(!showsRank);
    SetActiveIcon(!showsRank);
    parts.portrait.SetActive(!showsRank);
    PlayNamed(GetNode(), popTween);
}

namespace {

// A treasure chest that drops and bursts open. It lies on an instance of "TreasureBoxOpen".
class GetRareTreasureController : public Component {
public:
    // Ends a moment after the chest has opened; at once for a `TREASURE_BOX_RARITY` that has no chest.
    Task<> PlayTreasure(int rarity);
};

constexpr float lingerSeconds = 0.4f;

std::string_view AnimationOf(int rarity) {
    using enum CommonConstant::TREASURE_BOX_RARITY;
    switch (rarity) {
    case WOOD: return "Wooden";
    case SILVER: return "Silver";
    case GOLD: return "Golden";
    case RAINBOW: return "Rainbow";
    default: return {};
    }
}

Task<> GetRareTreasureController::PlayTreasure(int rarity) {
    const Handle<Skeleton> chest = GetNode().Get<Skeleton>();
    // An unsuitable rarity ends the task here, before the node is shown or a sound is played.
    if (!chest || !chest->HasAnimation(AnimationOf(rarity))) co_return;

    const Pending<bool> opened;
    // The lambda holds its own copy of the Pending, through which it wakes the wait below.
    chest->Completed.Connect(this, [opened](std::string_view) { opened.Resolve(true); });
    GetNode().SetActive(true);
    chest->SetMixTime(0);
    chest->Play(AnimationOf(rarity), false);
    AppSound::PlaySe(AppSound::se_map_takarahennka, "QuestResult");
    co_await opened;
    co_await Seconds(lingerSeconds);
}

constexpr float chestDepth = -90; // What lies behind the chest must still lie before the backdrop.

// Runs apart from OpenChest, so that a tap can end the wait while the animation is still playing.
// It also resolves when PlayTreasure returns at once; otherwise OpenChest would wait forever for a
// rarity without a chest.
Task<> PlayChest(Handle<Node> chest, int rarity, Pending<bool> ended) {
    co_await chest->GetOrAdd<GetRareTreasureController>().PlayTreasure(rarity);
    ended.Resolve(true);
}

} // namespace

void ResultStage::OnCreate() {
    allScreenButton = Part<Button>(GetNode(), "AllScreenButton");
}

void ResultStage::ShowHeader(bool isShown) {
    const Handle<CommonHeader> header = CommonHeader::Instance();
    if (!header) return;
    if (isShown)
        header->Open();
    else
        header->HideAtOnce();
}

// The rewards are taken by value because the unit points into them and is used by a coroutine that
// suspends.
Task<> ResultStage::ShowNewUnit(std::vector<api::RewardArray> rewards) {
    const api::RewardArray* unit = GetCharaDisplayController::FindUnit(rewards);
    if (!unit) co_return;
    const Pending<bool> seen;
    const auto close = [seen] { seen.Resolve(true); };
    const Handle<Node> display = Place("GetCharaImageDisplay");
    display->Add<GetCharaDisplayController>().StartDisplay(*unit, {this, close});
    // A tap anywhere and the display's own callback end the wait in the same way.
    OnTap(close);
    co_await seen;
    display->Destroy();
}

Task<> ResultStage::OpenChest(int rarity, Skippable skippable) {
    // 0 means that there is no chest to open. The header and the tap action are then left
    // untouched.
    if (rarity == 0) co_return;
    const Pending<bool> ended;
    // Drops the previous step's action, so a chest that cannot be skipped does not react to taps
    // with it.
    OnTap(nullptr);
    if (skippable == Skippable::Yes) OnTap([ended] { ended.Resolve(true); });
    ShowHeader(false);
    const Handle<Node> chest = Place("TreasureBoxOpen");
    chest->SetZ(chestDepth);
    chest->Start(PlayChest(chest, rarity, ended));
    co_await ended;
    chest->Destroy();
}

// Shows the rank first when there is one, and the upgrades after it on further taps. A rank of 0
// means none, and with an empty list no popup is placed.
Task<> ResultStage::ShowNotices(int newRank, std::vector<TinyPopupController::ActionIDs> upgrades) {
    if (newRank == 0 && upgrades.empty()) co_return;

    const Pending<bool> closed;
    const Handle<TinyPopupController> popup = Place("TinyPopup").Add<TinyPopupController>();
    popup->Initialize({this, [closed] { closed.Resolve(true); }}, std::move(upgrades));
    OnTap([popup] { popup->OnTapArea(); });
    if (newRank != 0) {
        popup->StartUserRankUp(newRank);
        // Makes the player's data agree with the notice, which says that the stamina was refilled.
        GlobalMemoryData::Player().FillStamina();
    } else {
        popup->StartSupportActionInfo();
    }
    co_await closed;
    // The action calls into the popup, so it must go before the popup is destroyed.
    OnTap(nullptr);
    popup->GetNode().Destroy();
}

Task<> ResultStage::AwaitOk(Handle<Button> ok) {
    const Pending<bool> pressed;
    // Place keeps this button in front of the rest, where it would catch the press meant for OK.
    // It is not switched on again here.
    allScreenButton.SetActive(false);
    ok->GetNode().SetActive(true);
    ok->SetOnClickEvent(this, [pressed] { pressed.Resolve(true); });
    co_await pressed;
    // Detached after the first press, so further ones have no effect.
    ok->SetOnClickEvent(nullptr);
}

Node& ResultStage::Place(std::string_view templateName) {
    Node& placed = Instantiate(templateName, GetNode());
    // A new instance would otherwise lie over the button and could keep taps from reaching it.
    allScreenButton.GetNode().MoveToFront();
    return placed;
}

// Replaces the action of the step before. An empty function removes it, so taps do nothing until
// the next step sets its own.
void ResultStage::OnTap(std::function<void()> action) {
    allScreenButton->SetOnClickEvent(action ? Button::ClickCallBack(this, [action](Button&) { action(); }) : nullptr);
}

} // namespace orvane
