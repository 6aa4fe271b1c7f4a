#pragma once

#include "engine/scene/Node.h"

namespace orvane {

class BattleContainer;
class EffectManager;
class FieldUnits;

// What all pieces of one battlefield work with. It all lives as long as the battle's scene.
struct FieldContext {
    BattleContainer& battle;
    Node& field;
    Node& canvas; // The HUD lies below it.
    EffectManager& effects;
    FieldUnits& units;
};

// One subject of the battlefield, on the field's own node. It connects to the rules' signals in `OnCreate`.
class FieldShow : public Component, protected FieldContext {
public:
    explicit FieldShow(const FieldContext& context) : FieldContext(context) {}

    // Once a frame, after the rules have moved and before the picture is drawn.
    virtual void Follow() {}

protected:
    static void PlaySe(std::string_view cue);
    // Jolts the camera by so many units.
    void Jolt(float strength) const;
};

} // namespace orvane
