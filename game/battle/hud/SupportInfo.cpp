/*
 * Drives the support panel from two sides: the battle reports charging, readiness and actions by
 * member id, and the player's taps go out through `Ordered`. A change of readiness passes through
 * the icon and then `UpdateNum`, which recounts the badge. Whether a tap counts is settled in
 * layers: `SetEnable` joins the panel's own flags, and each icon adds its readiness. Starting an
 * action fades the panel out and ending it fades the panel in, unless a locking fade holds it.
 */
#include "game/battle/hud/SupportInfo.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "game/battle/hud/Gauges.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/SupportActionLook.h"

#include <ranges>

namespace orvane {
namespace {

const auto supportInfoElement = ElementType::Behaviour<SupportInfo>("SupportInfo");
const auto supportIconCheck = PartsCheck::Of<SupportIcon::Parts>(Archives::battleUi, "SupportPanel", "SupportIcon");

// Counted in frames, not in time: towards a full ring, an empty one goes to 0.3, 0.51, 0.657 and
// so on.
constexpr float easing = 0.3f; // The share of its way that the ring makes in a frame.
constexpr float iconDistance = 148;
constexpr int highestBadge = 4;

} // namespace

void SupportIcon::OnCreate() {
    const SupportActionLook look = SupportActionLook::Of(member.actionType);
    parts = BindParts<Parts>(GetNode());
    parts.face->SetSprite(member.face);
    parts.face.SetActive(member.face != nullptr);
    parts.kind->SetSprite(look.icon);
    parts.kind.SetActive(parts.kind->GetSprite() != nullptr);
    parts.helperLabel.SetActive(member.isHelper);
    parts.gauge->SetColor(look.gauge);
    parts.blink->SetColor(look.blink);
    SetStandby(false);
    SetLit(false);
}

void SupportIcon::OnUpdate() {
    // A ready member shows a full ring whatever its count says. The clamp keeps a count beyond the
    // maximum from overfilling it.
    const float target = standby ? 1 : std::clamp(DrainingGauge::ShareOf(coolDown, maxCoolDown), 0.f, 1.f);
    parts.gauge->SetFillAmount(std::lerp(parts.gauge->FillAmount(), target, easing));
}

void SupportIcon::Standby() {
    SetStandby(true);
    SetLit(true);
}

void SupportIcon::Action() {
    // Only readiness ends here. The icon stays lit during the action, until `ActionEnd` dims it.
    SetStandby(false);
    if (const std::string_view cue = SupportActionLook::Of(member.actionType).cue; !cue.empty())
        AppSound::PlaySe(cue, "Battle");
    else
        Log::Warn("定義のないサポートアクション種別");
}

void SupportIcon::ActionEnd() {
    SetStandby(false);
    SetLit(false);
    // With standby off, the zero count becomes the target of `OnUpdate`, so the ring runs back
    // smoothly instead of jumping.
    coolDown = 0;
}

void SupportIcon::SetEnable(bool value) {
    // The panel's wish is kept even while the member is not ready, so that `SetStandby` can apply
    // it again later.
    tappable = value;
    parts.button->SetEnabled(tappable && standby);
}

void SupportIcon::SetStandby(bool value) {
    standby = value;
    parts.blink.SetActive(standby);
    // Not a change of `tappable`: it works out the button's state anew from the readiness just
    // set.
    SetEnable(tappable);
}

void SupportIcon::SetLit(bool lit) {
    parts.frame->SetAlpha(lit ? 1 : 0.5f);
    parts.face->SetAlpha(lit ? 1 : 0.5f);
}

void SupportInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.iconTemplate.SetActive(false);
    parts.open.SetActive(false);
    parts.open->Clicked.Connect(this, [this] { OnClick(); });
    UpdateNum();
}

// Expects each member id once, as a repeated id would replace the handle of the earlier icon in
// the map.
void SupportInfo::AddSupport(SupportIcon::Member member, int memberId) {
    Node& node = parts.iconTemplate->Copy();
    node.SetName(fmt::format("SupportIcon{}", icons.size() + 1));
    node.SetActive(false);
    node.MoveToBack();
    SupportIcon& icon = node.Add<SupportIcon>(std::move(member));
    // Stored before the fan's distance is worked out below, so the size already includes this
    // icon: the first opens to 148, the second to 296.
    icons[memberId] = icon;

    icon.GetButton().Clicked.Connect(this, [this, memberId] {
        if (isEnabled && takesInput()) Ordered.Fire(memberId);
    });
    if (const auto fan = FindTween<TweenTransformRect>(node, "Open"))
        fan->EditToPosition({0, iconDistance * static_cast<float>(icons.size())});
    parts.open.SetActive(true);
}

void SupportInfo::SetMaxCoolDown(int memberId, int count) {
    if (const auto icon = IconOf(memberId)) icon->SetMaxCoolDown(count);
}

void SupportInfo::UpdateCoolDown(int memberId, int count) {
    if (const auto icon = IconOf(memberId)) icon->SetCoolDown(count);
}

void SupportInfo::Standby(int memberId) {
    if (const auto icon = IconOf(memberId)) icon->Standby();
    UpdateNum();
}

void SupportInfo::Invocation(int memberId) {
    if (const auto icon = IconOf(memberId)) icon->Action();
    UpdateNum();
    // Without a lock, so that `EndSupportAction` can bring the panel back by itself.
    FadeOut(false);
}

void SupportInfo::EndSupportAction(int memberId) {
    if (const auto icon = IconOf(memberId)) icon->ActionEnd();
    UpdateNum();
    FadeIn(false);
}

int SupportInfo::SupportNum() const {
    return static_cast<int>(std::ranges::count_if(icons, [](const auto& entry) { return entry.second->IsStandby(); }));
}

void SupportInfo::FadeOut(bool isLock) {
    // Comes before the early return, so a panel already hidden by an action can still be locked.
    // After `Invocation`, `FadeOut(true)` and `EndSupportAction` the panel stays away until
    // `FadeIn(true)`.
    fadeLock = fadeLock || isLock;
    if (!isEnabled) return;
    PlayNamed(GetNode(), "FadeOut", nullptr, TweenScope::Node);
    SetEnable(false);
}

void SupportInfo::FadeIn(bool isLock) {
    if (isEnabled || (fadeLock && !isLock)) return;
    PlayNamedReverse(GetNode(), "FadeOut", nullptr, TweenScope::Node);
    SetEnable(true);
    fadeLock = false;
}

void SupportInfo::FadeInAnimation() {
    PlayNamed(GetNode(), "Begin");
}

void SupportInfo::FadeOutAnimation() {
    PlayNamed(GetNode(), "End");
}

void SupportInfo::SetEnable(bool value) {
    isEnabled = value;
    // The pause is kept apart from `isEnabled`, so `Pause` and `PauseRelease` can call this with
    // the present value and a panel that was faded out stays disabled afterwards. The icons also
    // need the fan to be open and at rest.
    const bool isReady = isEnabled && !isPaused;
    parts.open->SetEnabled(isReady);
    for (const auto& icon : icons | std::views::values) icon->SetEnable(isReady && isOpen && !isMoving);
}

void SupportInfo::SetInteractable(bool value) {
    parts.open->SetInteractable(value);
    for (const auto& icon : icons | std::views::values) icon->GetButton().SetInteractable(value);
}

void SupportInfo::Pause() {
    isPaused = true;
    SetEnable(isEnabled);
    for (const auto& icon : icons | std::views::values)
        for (const auto& tween : icon->GetNode().GetAllBelow<TweenValue>()) tween->Pause();
}

void SupportInfo::PauseRelease() {
    isPaused = false;
    SetEnable(isEnabled);
    for (const auto& icon : icons | std::views::values)
        for (const auto& tween : icon->GetNode().GetAllBelow<TweenValue>()) tween->Resume();
}

Handle<SupportIcon> SupportInfo::IconOf(int memberId) const {
    const auto found = icons.find(memberId);
    // An unknown id gives an empty handle, which the callers test.
    return found != icons.end() ? found->second : nullptr;
}

void SupportInfo::OnClick() {
    if (!isEnabled || isMoving || !takesInput()) return;
    isOpen = !isOpen;
    // Must be set before `SetEnable`, which then keeps the icons untappable while they travel.
    isMoving = true;
    SetEnable(true);
    parts.open->SetButtonImage(isOpen ? "battle_sup_btnClose" : "battle_sup_btnOpen");
    // Needed in both directions: the icons have to be visible while they fan out and while they
    // fold back.
    for (const auto& icon : icons | std::views::values) icon->GetNode().SetActive(true);

    const Callback<> arrived(this, [this] { FinishMoving(); });
    if (isOpen)
        PlayNamed(GetNode(), "Open", arrived);
    else
        PlayNamedReverse(GetNode(), "Open", arrived);
}

void SupportInfo::FinishMoving() {
    isMoving = false;
    // Passes on the present value instead of true, because the panel may have been faded out
    // during the movement.
    SetEnable(isEnabled);
    for (const auto& icon : icons | std::views::values) icon->GetNode().SetActive(isOpen);
}

// Flashes only on a rise: from 1 to 2 it does, from 2 to 1 it does not. The sprite stops at
// `highestBadge`, so six ready members show 4, while `shownNum` keeps the real 6.
void SupportInfo::UpdateNum() {
    const int ready = SupportNum();
    parts.badge.SetActive(ready > 0);
    parts.number->SetSprite(ready > 0 ? fmt::format("battle_sup_num{}", std::min(ready, highestBadge))
                                      : "battle_HPnum_0");
    parts.flash.SetActive(ready > shownNum);
    // The exchange stores the new count while comparing with the old one, so the line above must
    // come first.
    if (ready > std::exchange(shownNum, ready)) PlayNamed(*parts.flash, "Add");
}

} // namespace orvane
