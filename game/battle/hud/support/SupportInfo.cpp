/*
 * Keeps one icon for each member id, hands the battle's events to it and fans the icons out when
 * the open button is tapped. Events that change who is ready end in `UpdateNum`, which brings the
 * badge up to date; a tap on an icon goes the other way, out through `Ordered`. Whether icons can
 * be tapped depends on `isEnabled`, `isOpen` and `isMoving` together, which `SetEnable` combines,
 * so it has to run again after a change to one of them.
 */
#include "game/battle/hud/support/SupportInfo.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/TweenKinds.h"

#include <ranges>

namespace orvane {

namespace {

const auto supportInfoElement = ElementType::Behaviour<SupportInfo>("SupportInfo");

constexpr float iconDistance = 148;
constexpr int highestBadge = 4;

} // namespace

void SupportInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.iconTemplate.SetActive(false);
    parts.open.SetActive(false);
    parts.open->Clicked.Connect(this, [this] { OnClick(); });
    UpdateNum();
}

void SupportInfo::AddSupport(SupportIcon::Member member, int memberId) {
    Node& node = parts.iconTemplate->Copy();
    node.SetName(fmt::format("SupportIcon{}", icons.size() + 1));
    node.SetActive(false);
    node.MoveToBack();
    SupportIcon& icon = node.Add<SupportIcon>(std::move(member));
    // Entered before the fan's goal is worked out below, which counts this icon too: the first
    // goes to 148, the second to 296.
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
    // Does not lock, so `EndSupportAction` can bring the panel back, unless a locking call has
    // come in between.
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
    // The lock is noted even when the panel is already away. If `Invocation` has faded it out and
    // `FadeOut(true)` follows, the `FadeIn(false)` at the action's end is refused, and the panel
    // waits for `FadeIn(true)`.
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
    parts.open->SetEnabled(isEnabled);
    // Icons can be tapped only when the fan is fully out; the open button needs `isEnabled` alone.
    for (const auto& icon : icons | std::views::values) icon->SetEnable(isEnabled && isOpen && !isMoving);
}

void SupportInfo::SetInteractable(bool value) {
    // Leaves `isEnabled` as it is, so fading and this switch do not overwrite each other's state.
    parts.open->SetInteractable(value);
    for (const auto& icon : icons | std::views::values) icon->GetButton().SetInteractable(value);
}

void SupportInfo::Pause() {
    for (const auto& icon : icons | std::views::values)
        for (const auto& tween : icon->GetNode().GetAllBelow<TweenValue>()) tween->Pause();
}

void SupportInfo::PauseRelease() {
    for (const auto& icon : icons | std::views::values)
        for (const auto& tween : icon->GetNode().GetAllBelow<TweenValue>()) tween->Resume();
}

Handle<SupportIcon> SupportInfo::IconOf(int memberId) const {
    const auto found = icons.find(memberId);
    return found != icons.end() ? found->second : nullptr;
}

void SupportInfo::OnClick() {
    // Taps during the movement are dropped, so the fan finishes one way before it can turn back.
    if (!isEnabled || isMoving || !takesInput()) return;
    isOpen = !isOpen;
    isMoving = true;
    // `isMoving` is already set, so this makes the icons untappable for the whole way. Passing
    // true changes nothing else, as the check above has let only an enabled panel through.
    SetEnable(true);
    parts.open->SetButtonImage(isOpen ? "battle_sup_btnClose" : "battle_sup_btnOpen");
    // Needed for closing as well: the icons must be seen on their way back, and `FinishMoving`
    // hides them at the end.
    for (const auto& icon : icons | std::views::values) icon->GetNode().SetActive(true);

    const Callback<> arrived(this, [this] { FinishMoving(); });
    if (isOpen)
        PlayNamed(GetNode(), "Open", arrived);
    else
        PlayNamedReverse(GetNode(), "Open", arrived);
}

void SupportInfo::FinishMoving() {
    isMoving = false;
    // Passes the present value, not true, because the panel may have been faded out while the fan
    // was moving.
    SetEnable(isEnabled);
    for (const auto& icon : icons | std::views::values) icon->GetNode().SetActive(isOpen);
}

void SupportInfo::UpdateNum() {
    const int ready = SupportNum();
    parts.badge.SetActive(ready > 0);
    // The badge's number stops at 4, so six ready members show `battle_sup_num4`.
    parts.number->SetSprite(ready > 0 ? fmt::format("battle_sup_num{}", std::min(ready, highestBadge))
                                      : "battle_HPnum_0");
    parts.flash.SetActive(ready > shownNum);
    // The new count is stored whether it rose or fell. Going from 1 to 2 plays the flash, going
    // back to 1 does not, and the next rise to 2 plays it again.
    if (ready > std::exchange(shownNum, ready)) PlayNamed(*parts.flash, "Add");
}

} // namespace orvane
