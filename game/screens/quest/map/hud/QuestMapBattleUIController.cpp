/*
 * Binds the HUD of a quest map to its template and fills it with the state of the run. The
 * controller hangs `QuestMapAutoSelect` and `QuestMapStatusInfo` on child nodes as it is created,
 * and `ShowRun` then hands values from `MapPartyData` and `MapShareData` down to them and to the
 * gauges. A change of mode goes the other way: a tap fires `Clicked`, and whoever awaits `Choose`
 * gets the mode back. The open `choice` is the state that decides what a tap means.
 */
#include "game/screens/quest/map/hud/QuestMapBattleUIController.h"

#include "engine/ui/Text.h"
#include "game/battle/hud/CommonBattleLimitTime.h"
#include "game/battle/hud/GuardianGauge.h"
#include "game/battle/rules/gear/LimitTime.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/TreasureSummary.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

using CommonConstant::BUFF_ITEM_TYPE;
using CommonConstant::TREASURE_BOX_RARITY;

struct HudParts {
    Part<CommonBattleLimitTime> limitTime{"LimitTime"};
    // The same node as `limitTime`, bound a second time as a button so that its tap can be
    // switched off.
    Part<Button> bulletTime{"LimitTime"};
    Part<Node> gearAura{"LimitTime/BaseEffect"};
    Part<GuardianGauge> guardian{"Guardian"};
    Part<Node> autoSelect{"AutoBtn"};
    Part<Node> info{"Info"};
    Part<Button> menu{"MenuBtn"};
};

const auto questMapBattleUICheck = PartsCheck::Of<HudParts>(Archives::questMap, "QuestMapHud");
const auto questMapAutoSelectCheck =
    PartsCheck::Of<QuestMapAutoSelect::Parts>(Archives::questMap, "QuestMapAutoSelect");

} // namespace

void QuestMapAutoSelect::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.options.SetActive(false);
    // One button with two roles: while a choice is open a tap answers it with the present mode,
    // otherwise it asks for a choice to be opened.
    parts.current->Clicked.Connect(this, [this] { choice ? Pick(currentAutoType) : Clicked.Fire(); });
    // `InitAutoSelect` looks its mode up here with `at`, which throws for a missing key, so a new
    // mode needs an entry.
    modes = {{MapAutoType::Manual, parts.manual},
             {MapAutoType::AutoShortest, parts.shortest},
             {MapAutoType::AutoComplete, parts.complete}};
    for (const auto& [mode, button] : modes) button->Clicked.Connect(this, [this, mode] { Pick(mode); });
}

// The choice opens after the first tween and is closed before the second, so `Pick` has no effect
// while the options move. The label changes last, when they are folded up.
Task<MapAutoType> QuestMapAutoSelect::Choose() {
    parts.options.SetActive(true);
    co_await PlayNamed(*parts.options, "start");
    const MapAutoType mode = co_await AwaitChoice();
    co_await PlayNamed(*parts.options, "end");
    parts.options.SetActive(false);
    InitAutoSelect(mode);
    co_return mode;
}

Task<MapAutoType> QuestMapAutoSelect::AwaitChoice() {
    // Lives as long as this coroutine, which is why the wait is apart from `Choose`: the permit
    // covers the wait and not the tweens.
    const InputPermit permit;
    const MapAutoType mode = co_await choice.emplace();
    // Without this, the main button would go on answering a finished choice instead of firing
    // `Clicked`.
    choice.reset();
    co_return mode;
}

void QuestMapAutoSelect::Pick(MapAutoType mode) {
    if (choice) choice->Resolve(mode);
}

void QuestMapAutoSelect::InitAutoSelect(MapAutoType mode) {
    currentAutoType = mode;
    // The caption is copied from the button of the mode, so the wording has its one source in the
    // template.
    const Part<Text> label(modes.at(mode).GetNode(), "Text");
    Part<Text>(parts.current.GetNode(), "Text")->SetText(label->GetMarkup());
    parts.idle.SetActive(mode == MapAutoType::Manual); // It would show through the other.
    parts.running.SetActive(mode != MapAutoType::Manual);
}

void QuestMapAutoSelect::SetButtonsInteractable(bool value) {
    parts.current->SetInteractable(value);
    for (const auto& [mode, button] : modes) button->SetInteractable(value);
}

void QuestMapStatusInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

// Of several items of one type the last one stays, and a gauge whose type is not in the list keeps
// what it showed.
void QuestMapStatusInfo::SetMapInfoBuffItem(std::span<const api::StageBuff> items) {
    for (const api::StageBuff& item : items) {
        if (item.buff_type == BUFF_ITEM_TYPE::ATK_UP) parts.attack->SetItem(item.number);
        if (item.buff_type == BUFF_ITEM_TYPE::SPD_UP) parts.speed->SetItem(item.number);
        if (item.buff_type == BUFF_ITEM_TYPE::HP_UP) parts.hp->SetItem(item.number);
    }
}

void QuestMapStatusInfo::SetTreasure(std::span<const api::TreasureBox> boxes) {
    // The default box spares the lines below a branch for the empty list.
    const api::TreasureBox box = boxes.empty() ? api::TreasureBox() : boxes.front();
    const std::string_view picture = TreasureBoxSpriteName(box.treasure_box_rarity);
    parts.treasure.SetActive(!picture.empty());
    parts.box->SetSprite(picture);

    const bool isCounted = box.treasure_box_type == CommonConstant::TREASURE_BOX_TYPE::NORMAL &&
                           box.treasure_box_rarity == TREASURE_BOX_RARITY::WOOD && box.number > 0;
    parts.count.SetActive(isCounted);
    // Held to two digits: 140 boxes show as 99.
    parts.number->SetNumber(std::min(box.number, 99));
}

// The handles must be set before the last two calls, which reach through them.
void QuestMapBattleUIController::OnCreate() {
    const auto parts = BindParts<HudParts>(GetNode());
    limitTime = parts.limitTime;
    guardian = parts.guardian;
    autoSelect = parts.autoSelect->Add<QuestMapAutoSelect>();
    statusInfo = parts.info->Add<QuestMapStatusInfo>();
    parts.bulletTime->SetEnabled(false);
    parts.gearAura.SetActive(false);
    menu = *parts.menu;
    menu->Clicked.Connect(this, [this] { MenuClicked.Fire(); });
    SetButtonsInteractable(true);
    ShowRun();
}

void QuestMapBattleUIController::StartAnim() {
    PlayNamed(GetNode(), "In");
}

void QuestMapBattleUIController::SetButtonsInteractable(bool value) {
    // The tutorial can only turn a true into a false, so callers need not ask for it themselves.
    value = value && !IsInitialTutorialRunning();
    menu->SetInteractable(value);
    autoSelect->SetButtonsInteractable(value);
}

void QuestMapBattleUIController::ShowRun() {
    const api::GearGauge gear = MapPartyData::GetGearGauge();
    const float gearShare = DrainingGauge::ShareOf(gear.num, gear.max);
    limitTime->SetLimitTime(LimitTime::ToSeconds(MapPartyData::GetInvincibleTime()));
    limitTime->SetGearGauge(gearShare);
    // Blinks from a full gauge on; a share of 0.99 leaves it off.
    Part<Node>(limitTime->GetNode(), "gaugeBlink").SetActive(gearShare >= 1);

    guardian->SetGuardianExp(MapPartyData::GetGuardianExp(), MapPartyData::GetGuardianExpMax());
    statusInfo->SetMapInfoBuffItem(MapShareData::GetBuffItemList());
    statusInfo->SetTreasure(MapShareData::GetTreasureBoxList());
    autoSelect->InitAutoSelect(MapShareData::QuestMapAutoMode());
}

} // namespace orvane
