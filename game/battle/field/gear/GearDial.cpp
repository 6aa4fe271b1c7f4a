/*
 * Turns taps on the guides and flicks on the dial into one signal, Flicked, that carries a
 * direction. The dial does not choose the mode itself: ShowMode and MarkChange draw the mode they
 * are given. The table `guides` ties each mode to its button, marker and direction, and serves
 * input and display alike.
 */
#include "game/battle/field/gear/GearDial.h"

#include "engine/scene/ElementType.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

const auto gearDialElement = ElementType::Behaviour<GearDial>("GearDial");
const auto gearDialCheck = PartsCheck::Of<GearDial::Parts>(Archives::battleUi, "ChronoGear");

struct Guide {
    GearMode mode;
    const char* name;
    const char* marker;
    Vec2 way;
};
constexpr Guide guides[] = {{GearMode::Accel, "accel", "changeAccel", {-1, 0}},
                            {GearMode::Charge, "charge", "changeCharge", {0, -1}},
                            {GearMode::Shield, "shield", "changeShield", {1, 0}}};

} // namespace

void GearDial::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    for (const Guide& guide : guides)
        Part<Button>(GetNode(), guide.name)->Clicked.Connect(this, [this, way = guide.way] { Flicked.Fire(way); });

    // The field hears no flick that begins on a button, and the dial is where players try it first.
    Gesture& gesture = GetNode().Add<Gesture>();
    gesture.yieldsToWidgets = false;
    // A flick sends the finger's whole path, a tap a vector of length 1, so listeners can compare
    // only directions. From (100, 50) to (40, 50) gives (-60, 0), the same way as Accel's (-1, 0).
    gesture.AddEventListener(
        &GetNode(), GestureEvent::OnFlick,
        {this, [this](const TouchStatus& touch) { Flicked.Fire(touch.nowPosition - touch.startPosition); }});
}

void GearDial::ShowMode(GearMode mode) {
    const bool isBulletTime = mode == GearMode::BulletTime;
    // The fade plays only on the way into or out of Bullet Time; a change from Accel to Charge
    // leaves it alone.
    if (std::exchange(areGuidesFaded, isBulletTime) != isBulletTime)
        (isBulletTime ? PlayNamed : PlayNamedReverse)(*parts.guide, "Bullet", nullptr, TweenScope::Node);
    PlayNamed(ModeSign(), "Change", nullptr, TweenScope::Node);
    // Returns before the loop, so the guides keep the signs of the mode before.
    if (isBulletTime) return parts.mode->SetSprite("battle_ChronoGear_BT");

    for (const Guide& guide : guides) {
        const std::string sprite = fmt::format("battle_ChronoGear_{}", guide.name);
        if (guide.mode == mode) parts.mode->SetSprite(sprite);
        Part<Image>(*parts.guide, guide.name + std::string("/Sign"))
            ->SetSprite(sprite + (guide.mode == mode ? "on" : "off"));
    }
}

void GearDial::MarkChange(GearMode mode) {
    // Bullet Time has no row, so it leaves all three markers off.
    for (const Guide& guide : guides) {
        const Part<Node> marker(GetNode(), guide.marker);
        marker.SetActive(false); // It plays whenever it is shown.
        marker.SetActive(guide.mode == mode);
    }
}

void GearDial::SetGearAbilityName(std::string_view name) {
    parts.abilityName->SetText(name);
    // Off and on again, so that a name set while the panel shows activates it anew. An empty name
    // leaves it hidden.
    parts.ability.SetActive(false);
    parts.ability.SetActive(!name.empty());
}

void GearDial::FadeInAnimation() {
    PlayNamed(*parts.guide, "Begin", nullptr, TweenScope::Node);
}

void GearDial::FadeOutAnimation() {
    PlayNamed(*parts.guide, "End", nullptr, TweenScope::Node);
}

} // namespace orvane
