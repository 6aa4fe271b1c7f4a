#pragma once

#include "engine/scene/Node.h"

namespace orvane {

class BattleContainer;
class BattleField;
class BattleHud;
class Camera;

// Zooms a camera by the x scale of its own node, which an animation moves: 1.2 shows 0.8 of the view. The camera gets
// its size back when this goes.
class EffectInvincibleCameraMove : public Component {
public:
    explicit EffectInvincibleCameraMove(Camera& camera);

    float OriginalOrthographicSize() const { return originalSize; }
    void ResetOrthographicSize();

    void OnUpdate() override;
    void OnDestroy() override { ResetOrthographicSize(); }

private:
    Handle<Camera> targetCamera;
    float originalSize;
};

// Shows that nothing can hurt the party: a golden edge round the screen, stars round the gear's sign and a sheen on the
// HP gauge. They go when the invincible time runs out, and come back when a continue has bought more.
class InvincibleShow : public Component {
public:
    InvincibleShow(BattleContainer& battle, BattleField& field, BattleHud& hud)
        : battle(battle), field(field), hud(hud) {}

    // The announcement before the first turn.
    Task<> Begin();

    void OnCreate() override;

private:
    void ShowEdge();
    void ShowMarks();
    void End();
    Handle<Node> AddOnGear(std::string_view effect, Callback<> onEnd = nullptr);

    BattleContainer& battle;
    BattleField& field;
    BattleHud& hud;
    Handle<Node> edge;
    Handle<Node> stars;
    Handle<Node> sheen;
    float signScale = 1; // At rest; the sign swells for a moment whenever the mode changes.
    bool isShown = false;
};

} // namespace orvane
