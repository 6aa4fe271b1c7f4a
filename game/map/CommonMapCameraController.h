#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

#include <functional>

namespace orvane {

class Gesture;

// Moves the camera of a stage map and keeps it over the ground: it follows a drag, glides on after a fling, and opens a
// quest with a pan from the boss to the start. Drags and flings are ignored until it has been set, and during the pan.
// `<CommonMapCameraController/>`, on the camera's part.
class CommonMapCameraController : public Component {
public:
    enum class Proc { None, BossToStart, BossToStartMove, BossToStartFinish, Ready, Move };

    // The tiles that the view is taken to cover.
    static constexpr int MinWidth = 3;
    static constexpr int MinHeight = 2;
    // Half of what the camera shows where parts of the screen lie over the map's edge: a little more than the canvas.
    static constexpr float TallHalfView = 430;

    // The ground's size in tiles.
    void Initialize(int width, int height);
    void SetCamera(Vec2 position);
    Vec2 Position() const;
    Proc State() const { return state; }

    void MoveBossToStart(Vec2 boss, Vec2 start);
    bool IsMoveBossToStartFinish() const { return state == Proc::Ready; }

    // From now on it follows the drags and flicks of the whole screen, while `mayMove` agrees and input is not locked.
    void Follow(Gesture& gesture, std::function<bool()> mayMove);
    // By what the finger has moved on the canvas.
    void Move(Vec2 drag);
    // Glides that far, in map units, and slows down as it goes.
    void MoveTo(Vec2 glide);
    void SetMoveStop();

    void OnUpdate() override;

private:
    bool TakesGestures() const { return state == Proc::Ready || state == Proc::Move; }
    Vec2 Clamp(Vec2 point) const;
    void Place(Vec2 point);
    void StepPan();
    void StepGlide();

    Proc state = Proc::None;
    Rect scrollBox;
    Vec2 glideLeft;
    Vec2 bossPos;
    Vec2 startPos;
    double panTime = 0; // Real time at which the camera leaves the boss.
};

} // namespace orvane
