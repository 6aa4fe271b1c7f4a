/*
 * Joins the battle's rules to the upper and lower parts of the HUD. `OnCreate` builds both parts,
 * fills them with the present state and then connects the signals. After that, values that change
 * gradually, such as HP, cooldowns and the clock, are read anew each frame, while single events,
 * such as a support member starting or a new gear mode, arrive by signal. Presses go the other
 * way, to the battle's gear and actions, and most of them pass through `TakesInput` first.
 */
#include "game/battle/hud/BattleHud.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/UnitBase.h"
#include "game/data/character/CharacterData.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

const auto upperCheck = PartsCheck::Of<BattleHud::UpperParts>(Archives::battleUi, "BattleUI");
const auto lowerCheck = PartsCheck::Of<BattleHud::LowerParts>(Archives::battleUi, "BattleGuage");

// Finds the face by the character's icon key; a unit that is not the player's own is marked as a
// helper.
SupportIcon::Member LookOf(const SupportActionMember& member) {
    const std::string icons = UserContainer::GetCharacterKeyIcon(member.Unit().Character().CharacterId());
    return {.face = AppAssetManager::GetAsset<Sprite>(icons, SpriteConstant::CharIcon::Square),
            .actionType = member.ActionType(),
            .isHelper = !member.Unit().IsOwn()};
}

// Sets the starting values; `SetGauge` brings later changes through the gauge's other pair of
// calls.
void InitGauge(StatusGauge& gauge, const BattleParty& party) {
    gauge.InitHp(party.TotalHp(), party.MaxTotalHp());
    gauge.InitShield(party.ShieldRatio());
}

void SetGauge(StatusGauge& gauge, const BattleParty& party) {
    gauge.SetHp(party.TotalHp(), party.MaxTotalHp());
    gauge.SetShield(party.ShieldRatio());
}

} // namespace

void BattleHud::OnCreate() {
    lowerRoot = Instantiate("BattleGuage", GetNode());
    lowerRoot->SetName("BattleGauge");
    lower = BindParts<LowerParts>(*lowerRoot);
    upperRoot = Instantiate("BattleUI", GetNode());
    upper = BindParts<UpperParts>(*upperRoot);
    items = upper.info->Add<MapStatusView>(battle);

    // The defenders' gauge shows only against a PvP party, and `OnUpdate` refreshes it under the
    // same condition.
    lower.defenders.SetActive(battle.IsPvPParty());
    if (battle.IsCoop()) Part<Text>(ClockNode(), "Label")->SetText("TIME");
    ShowParties();
    ConnectButtons();
    ConnectSupport();
    battle.view.ClockBreakPhaseBegan.Connect(this, [this](ClockBreakStatus phase) { MakeWayFor(phase); });
    battle.view.GearModeChanged.Connect(this, [this](GearMode, GearMode mode) { ShowGlow(mode); });
    battle.view.InvincibleTimeEnded.Connect(this, [this] { PlayNamed(ClockNode(), "End"); });
}

void BattleHud::ConnectButtons() {
    upper.bulletTime->Clicked.Connect(this, [this] {
        // Asked again at the press, because the button's enabled state dates from the last
        // `ShowClock`.
        if (TakesInput()) battle.gear.IgnitionBulletMode();
    });
    upper.pause->Clicked.Connect(this, [this] { PausePressed.Fire(); });
    upper.autoChange->mayOpen = [this] { return TakesInput(); };
    // The pause button is off while the choices are out and comes back when they close.
    upper.autoChange->OpenChanged.Connect(this, [this](bool isOpen) { upper.pause->SetInteractable(!isOpen); });
}

void BattleHud::ConnectSupport() {
    Support().takesInput = [this] { return TakesInput(); };
    Support().Ordered.Connect(this, [this](int memberId) { battle.actions.OnOperationSupport(memberId); });

    // Defenders have support members too, and a co-op partner's has no icon.
    const auto follow = [this](Signal<SupportActionMember&>& signal, void (SupportInfo::*show)(int)) {
        // One handler serves three signals: `show` is the `SupportInfo` method to call with the
        // member's id. The enemy check keeps defenders' members from changing the party's icons.
        signal.Connect(this, [this, show](const SupportActionMember& member) {
            if (!member.Unit().IsEnemy()) (Support().*show)(member.MemberId());
        });
    };
    follow(battle.view.SupportReady, &SupportInfo::Standby);
    follow(battle.view.SupportStarted, &SupportInfo::Invocation);
    follow(battle.view.SupportEnded, &SupportInfo::EndSupportAction);

    battle.view.BulletTimeStarted.Connect(this, [this] { Support().FadeOut(true); });
    battle.view.BulletTimeEnded.Connect(this, [this] { Support().FadeIn(true); });
    battle.view.PauseChanged.Connect(this,
                                     [this](bool isPause) { isPause ? Support().Pause() : Support().PauseRelease(); });
}

void BattleHud::ShowParties() {
    InitGauge(*lower.party, battle.party);
    InitGauge(*lower.defenders, battle.pvpEnemyParty);
    for (const SupportActionMember& member : battle.actions.GetSupportActionMembers()) {
        Support().AddSupport(LookOf(member), member.MemberId());
        Support().SetMaxCoolDown(member.MemberId(), member.MaxCoolDownCount());
        // A member may have become ready before the signals were connected, so its state is asked
        // for here.
        if (member.IsReady()) Support().Standby(member.MemberId());
    }
}

void BattleHud::OnUpdate() {
    SetGauge(*lower.party, battle.party);
    if (battle.IsPvPParty()) SetGauge(*lower.defenders, battle.pvpEnemyParty);
    for (const SupportActionMember& member : battle.actions.GetSupportActionMembers())
        Support().UpdateCoolDown(member.MemberId(), member.CoolDownCount());
    ShowClock();
}

// The attack of a Clock Break and its name have the screen to themselves.
void BattleHud::MakeWayFor(ClockBreakStatus phase) {
    // The HUD leaves at `InputEndEffect` and returns at `Finish`; other phases leave it where it
    // is. When the party is escaping it stays out.
    if (phase == ClockBreakStatus::InputEndEffect) SlideOut();
    if (phase == ClockBreakStatus::Finish && !battle.run.IsEscaping()) Start(SlideIn());
}

void BattleHud::ShowClock() {
    if (battle.IsCoop())
        upper.clock->SetMultiLimitTime(battle.limitTime.MultiLimitTime());
    else
        upper.clock->SetLimitTime(battle.limitTime.InvincibleTime());
    upper.clock->SetGearGauge(battle.gear.GaugeRatio());

    // Ready needs both the gear and a running battle. A pause disables the button alone: the full,
    // blink and ignition lights stay on, so the gauge looks the same when play goes on.
    const bool isReady = battle.gear.IsBulletTimeReady() && battle.run.IsRun();
    upper.bulletTime->SetEnabled(isReady && !battle.run.IsPause());
    upper.glow.SetActive(!battle.gear.GetBulletTime());
    upper.full.SetActive(isReady);
    upper.blink.SetActive(isReady);
    upper.ignition.SetActive(isReady);
}

// Any mode other than these three keeps the sprite that is showing.
void BattleHud::ShowGlow(GearMode mode) {
    if (mode == GearMode::Accel) upper.glow->SetSprite("inv_gearbaseAccel");
    if (mode == GearMode::Charge) upper.glow->SetSprite("inv_gearbaseCharge");
    if (mode == GearMode::Shield) upper.glow->SetSprite("inv_gearbaseShield");
}

// Both halves start together, and the task ends when the slower one has arrived. If the HUD is in
// already, or on its way in, the task ends at once without waiting for tweens that still play.
Task<> BattleHud::SlideIn() {
    if (std::exchange(isIn, true)) co_return;
    // Started before the first wait; otherwise the lower half would set off only after the upper
    // one had arrived.
    TweensEnded lowerArrival = PlayNamed(*lowerRoot, "Start");
    co_await PlayNamed(*upperRoot, "Start");
    co_await lowerArrival;
}

// Plays the entry tweens backwards and waits for nothing. `isIn` changes at once, so a second call
// does nothing and a later `SlideIn` plays again.
void BattleHud::SlideOut() {
    if (!std::exchange(isIn, false)) return;
    PlayNamedReverse(*lowerRoot, "Start");
    PlayNamedReverse(*upperRoot, "Start");
}

// Switches the buttons as a group. The bullet time button is not among them, since `ShowClock`
// sets it every frame.
void BattleHud::DoActionButtonEnableState(bool isShow) {
    upper.guardian->SetInteractable(isShow);
    upper.pause->SetInteractable(isShow);
    upper.autoChange->SetInteractable(isShow);
    upper.roomSettings->SetInteractable(isShow);
    items->SetInteractable(isShow);
}

// Input counts just when the battle could be paused; the bullet time button, the auto switch and
// the support icons share this one condition.
bool BattleHud::TakesInput() const {
    return battle.run.CanPause();
}

} // namespace orvane
