/*
 * Moves the map camera with a small state machine that OnUpdate advances by one step per call, so
 * speeds depend on the update rate and not on elapsed time. Initialize has to come first, because
 * it sets the bounds to which Place holds all later positions. SetCamera then places the camera
 * directly, while MoveBossToStart waits at the boss, pans and ends in the same Ready state. Follow
 * translates touches into Move for drags and MoveTo for flicks.
 */
#include "game/map/CommonMapCameraController.h"

#include "engine/base/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/scene/ElementType.h"
#include "game/framework/input/Gesture.h"
#include "game/map/CommonMapBgController.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

constexpr double bossWaitTime = 1;
constexpr float bossToStartSpeed = 0.01f; // Of the whole way, a step.
constexpr float glideSpeed = 0.025f;      // Of what is left, a step.
constexpr float slowestFling = 10;        // Units in one step.
constexpr float flingReach = 10;          // Times that step.

const auto commonMapCameraElement = ElementType::Behaviour<CommonMapCameraController>("CommonMapCameraController");

// Unlike `std::clamp` it bears bounds that cross, as those of a ground smaller than the view do.
float Between(float value, float low, float high) {
    return value < low ? low : std::min(value, high);
}

} // namespace

void CommonMapCameraController::Initialize(int width, int height) {
    constexpr float tile = CommonMapBgController::BlockSize;
    // The camera's position is the middle of the view, so with 3 by 2 tiles in view it can go no
    // nearer to the corner than 768, -512.
    const Vec2 topLeft{tile * MinWidth / 2, -tile * MinHeight / 2};
    // A ground of 5 by 4 tiles gives x from 768 to 1792 and y from -1536 to -512. One of exactly 3
    // by 2 leaves a single point.
    scrollBox = {{topLeft.x, topLeft.y - tile * (float(height) - MinHeight)},
                 {topLeft.x + tile * (float(width) - MinWidth), topLeft.y}};
    // The state is left alone, so after a first Initialize it is still None and gestures wait for
    // SetCamera or the end of a pan.
    GetNode().SetLocalPosition(topLeft);
}

void CommonMapCameraController::SetCamera(Vec2 position) {
    state = Proc::Ready;
    Place(position);
}

Vec2 CommonMapCameraController::Position() const {
    return GetNode().LocalPosition();
}

void CommonMapCameraController::MoveBossToStart(Vec2 boss, Vec2 start) {
    state = Proc::BossToStart;
    // Both ends are clamped because Place clamps too: a start outside the bounds could never be
    // reached, and the pan would not end.
    bossPos = Clamp(boss);
    startPos = Clamp(start);
    panTime = Clock::RealTime() + bossWaitTime;
    Place(bossPos);
}

void CommonMapCameraController::Follow(Gesture& gesture, std::function<bool()> mayMove) {
    for (const GestureEvent event : {GestureEvent::OnMove, GestureEvent::OnFlick}) {
        const auto follow = [this, event, mayMove](const TouchStatus& touch) {
            if (!mayMove() || InputLock::IsLock()) return;
            SetMoveStop();
            // A flick of 30 units asks for a glide of 300 the other way; one below slowestFling
            // starts none.
            if (event == GestureEvent::OnMove)
                Move(touch.move);
            else if (touch.move.Length() >= slowestFling)
                MoveTo(-touch.move * flingReach);
        };
        gesture.AddEventListener(nullptr, event, {this, follow});
    }
}

void CommonMapCameraController::Move(Vec2 drag) {
    if (!TakesGestures()) return;
    const Handle<Camera> camera = GetNode().Get<Camera>();
    // The camera moves against the finger, so the ground appears to follow it. The inverse view
    // turns canvas movement into map units, as a direction so that the camera's own position does
    // not enter; without a camera the drag is used as it is.
    Place(Position() - (camera ? camera->View().Inverse().ApplyToDirection(drag) : drag));
}

void CommonMapCameraController::MoveTo(Vec2 glide) {
    if (!TakesGestures()) return;
    state = Proc::Move;
    // Replaces what was left of an earlier glide instead of adding to it.
    glideLeft = glide;
}

void CommonMapCameraController::SetMoveStop() {
    state = Proc::Ready;
    glideLeft = {};
}

void CommonMapCameraController::OnUpdate() {
    switch (state) {
    case Proc::BossToStart:
        if (Clock::RealTime() >= panTime) state = Proc::BossToStartMove;
        break;
    case Proc::BossToStartMove: StepPan(); break;
    // This state lasts one update, so IsMoveBossToStartFinish turns true on the update after the
    // arrival.
    case Proc::BossToStartFinish: state = Proc::Ready; break;
    case Proc::Move: StepGlide(); break;
    case Proc::None:
    case Proc::Ready: break;
    }
}

void CommonMapCameraController::StepPan() {
    // An even step, taken from the whole way: a pan of 2000 units moves 20 at a time and ends once
    // less than 10 are left. With both ends equal it finishes at the first step.
    const Vec2 step = (startPos - bossPos) * bossToStartSpeed;
    Place(Position() + step);
    // Half a step, so that rounding cannot carry a long pan past its end.
    if ((startPos - Position()).Length() >= std::max(1.f, step.Length() / 2)) return;
    // Covers the last bit exactly, so the camera rests on the start and not merely near it.
    Place(startPos);
    state = Proc::BossToStartFinish;
}

void CommonMapCameraController::StepGlide() {
    // Each step takes a share of the rest, which would never quite reach 0; the last unit is
    // dropped to end the glide.
    if (glideLeft.Length() <= 1) return SetMoveStop();
    const Vec2 step = glideLeft * glideSpeed;
    Place(Position() + step);
    // The full step is subtracted even where Place held the camera at an edge, so the glide runs
    // out there too. From 200 a step takes 5 and leaves 195.
    glideLeft -= step;
}

Vec2 CommonMapCameraController::Clamp(Vec2 point) const {
    return {Between(point.x, scrollBox.min.x, scrollBox.max.x), Between(point.y, scrollBox.min.y, scrollBox.max.y)};
}

void CommonMapCameraController::Place(Vec2 point) {
    GetNode().SetLocalPosition(Clamp(point));
}

} // namespace orvane
