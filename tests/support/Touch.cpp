/*
 * Feeds presses, moves, keys and text to the input and steps the world after them, so that a test
 * acts as a player does. Press, Tap and Drag on a node first wait in AimAt until it may be
 * touched, then work from its middle. Tap also compares the button and the sound effects before
 * and after, to report a button that acts unheard.
 */
#include "tests/support/Touch.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Tag.h"
#include "engine/ui/Collider.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/TapMemory.h"
#include "engine/ui/Toggle.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

// Lets a test ask what otherwise only a button knows.
struct Pressable : Button {
    using Button::HasListener;
};

bool WouldAct(const Node& target) {
    const Handle<Button> button = target.Get<Button>();
    // HasListener is named through Pressable, which makes it public, yet the pointer's type
    // belongs to Button, so it can be called on any button without a cast.
    if (button) return button->IsInteractable() && (button.Get()->*&Pressable::HasListener)();
    const Handle<Toggle> toggle = target.Get<Toggle>();
    return toggle && toggle->IsInteractable() && !toggle->IsOn();
}

// The button that a click there would press now; empty when there is none, or it would do nothing.
Handle<Node> ButtonAt(Vec2 point) {
    const Handle<Node> target = PointerEvents::PressTargetAt(point);
    // A part inside one tagged AsMeant is left out of the sound check. The lambda reads target, so
    // it must not run before the null test below.
    const auto isMeant = [&](const Handle<Node>& part) { return target->IsInside(*part); };
    if (!target || !WouldAct(*target) || InputLock::IsLock() || Service<TapMemory>().IsNewAt(point)) return nullptr;
    return std::ranges::any_of(Tag::FindActive("AsMeant"), isMeant) ? nullptr : target;
}

SoundManager::Phrases Effects() {
    return CueSoundDriver::Get().Manager().PhrasesOfChannel("se");
}

// Before the game has its sounds, nothing can be heard.
bool IsSilentSince(const SoundManager::Phrases& before) {
    const auto isNew = [&](const auto& sound) { return std::ranges::count(before, sound) == 0; };
    return CueSoundDriver::Get().Manager().HasSheet(AppSound::CueSheetNameBuiltinSe) &&
           std::ranges::none_of(Effects(), isNew);
}

// Nobody aims at what has just come up under the thumb.
Vec2 AimAt(const Node& node) {
    // Waits a second at most and goes on even if the spot is still new. The middle is measured
    // again afterwards, since the node may move in the meantime.
    const Handle<const Node> target = node;
    (void)StepUntil([&] { return !target || !Service<TapMemory>().IsNewAt(MiddleOf(*target)); }, 1);
    return MiddleOf(*target);
}

} // namespace

Vec2 MiddleOf(const Node& node) {
    const Handle<Collider> collider = node.Get<Collider>();
    return LocalToCanvas(node, (collider ? collider->Box() : node.LocalRect()).Center());
}

void Press(Vec2 point) {
    InputFeed::MouseDown(point);
    Step();
}

void Press(const Node& node) {
    Press(AimAt(node));
}

void MoveTo(Vec2 point) {
    InputFeed::MouseMove(point);
    Step();
}

void Release() {
    InputFeed::MouseUp(Input::MousePosition());
    Step();
}

void Tap(Vec2 point) {
    const Handle<Node> button = ButtonAt(point);
    // Read before the press, which may destroy the node.
    const std::string path = button ? button->Path() : "";
    const SoundManager::Phrases before = Effects();
    Press(point);
    // Asked again because the press's own step may lock, cover or disable the button; the release
    // would then do nothing, and silence is right.
    const bool willAct = button && ButtonAt(point) == button;
    Release();
    if (willAct && IsSilentSince(before)) Log::Error("{} was pressed without a sound.", path);
}

void Tap(const Node& node) {
    Tap(AimAt(node));
}

void Drag(Vec2 from, Vec2 to, int frames) {
    Press(from);
    // Five frames go to 0.2, 0.4, 0.6, 0.8 and 1 of the way; the cast keeps the division from
    // being one of integers.
    for (int frame = 1; frame <= frames; ++frame) MoveTo(Lerp(from, to, static_cast<float>(frame) / frames));
    Release();
}

void Drag(const Node& node, Vec2 way, int frames) {
    const Vec2 from = AimAt(node);
    Drag(from, from + way, frames);
}

void TurnWheel(const Node& over, float notches) {
    InputFeed::MouseMove(MiddleOf(over));
    InputFeed::Wheel({0, notches});
    Step();
}

void Type(std::string_view text) {
    InputFeed::Text(text);
    Step();
}

void HitKey(Key key) {
    InputFeed::KeyDown(key);
    InputFeed::KeyUp(key);
    Step();
}

} // namespace orvane::test
