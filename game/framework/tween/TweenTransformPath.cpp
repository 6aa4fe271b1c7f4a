/*
 * Moves a node along a spline and turns it if asked. `InitPath` makes the control points from a
 * path's points, and without them `Apply` does nothing. The progress, from the clock or from
 * `updateExternalParam`, is eased in `PointAt` to a share of the curve, and `SplineAt` gives the
 * point there.
 */
#include "game/framework/tween/TweenTransformPath.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"

#include <numbers>

namespace orvane {
namespace {

const auto tweenPathElement = ElementType::Behaviour<TweenPath>("TweenPath");

struct Registry {
    std::vector<Handle<TweenPath>> newestFirst;
};

constexpr float lookAhead = 0.01f; // As a share of the pass.

Vec3 WorldPlace(const Node& node) {
    const Vec2 position = node.WorldPosition();
    return {position.x, position.y, node.WorldZ()};
}

void SetWorldPlace(Node& node, Vec3 place) {
    node.SetWorldPosition(place.XY());
    // Shifts the node's own depth by what the world depth lacks: own 2, world 5 and wanted 9 give
    // 6.
    node.SetZ(node.Z() + place.z - node.WorldZ());
}

// Adds the two points that give the curve its direction at its ends; a closed one takes them from across the seam.
std::vector<Vec3> WithEndControls(std::vector<Vec3> points) {
    // Takes at least one point, as `InitPath` sees to; a lone one is doubled so that there is a
    // second to read.
    if (points.size() == 1) points.push_back(points.front());
    const Vec3 second = points[1];
    const Vec3 lastButOne = points[points.size() - 2];
    const bool closed = points.front() == points.back();
    // An open end is mirrored: points at 0 and 4 put the control at -4. The closed path A B C A
    // gets C before and B after.
    const Vec3 before = closed ? lastButOne : points.front() + (points.front() - second);
    const Vec3 after = closed ? second : points.back() + (points.back() - lastButOne);
    points.insert(points.begin(), before);
    points.push_back(after);
    return points;
}

// A uniform Catmull-Rom spline.
Vec3 SplineAt(const std::vector<Vec3>& controls, float share) {
    const int sections = static_cast<int>(controls.size()) - 3;
    // Five controls make two sections. Share 0.75 is 1.5 sections, so section 1 at t 0.5; share 1
    // would give section 2, past the end, and is held at section 1 with t 1.
    const int section = std::min(static_cast<int>(share * sections), sections - 1);
    const float t = share * sections - section;
    const Vec3 a = controls[section], b = controls[section + 1], c = controls[section + 2], d = controls[section + 3];
    // Gives b at t 0 and c at t 1, so the curve passes through the points themselves.
    return ((b * 3 - a - c * 3 + d) * (t * t * t) + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (c - a) * t + b * 2) * 0.5f;
}

} // namespace

std::vector<Vec3> TweenPath::Find(std::string_view name) {
    for (const Handle<TweenPath>& path : Service<Registry>().newestFirst)
        if (path && path->name == name) return path->points;
    Log::Error("there is no tween path named {}", name);
    return {};
}

void TweenPath::Read(const Attributes& attributes) {
    name = attributes.String("name");
    const std::span<const float> n = attributes.Numbers("points");
    if (n.empty() || n.size() % 3 != 0) return attributes.Report("points", "must be three numbers for each point");
    for (std::size_t at = 0; at < n.size(); at += 3) points.push_back({n[at], n[at + 1], n[at + 2]});
}

void TweenPath::OnCreate() {
    auto& paths = Service<Registry>().newestFirst;
    std::erase(paths, nullptr);
    paths.emplace(paths.begin(), this);
}

void TweenTransformPath::Initialize(Node& node, bool startFromBegin, std::string pathName,
                                    const Tween::Param& parameters, DirType direction, Handle<Node> lookAt) {
    target = node;
    targetStartFromBegin = startFromBegin;
    tweenPathName = std::move(pathName);
    param = parameters;
    dir = direction;
    lookAtTarget = lookAt;
}

void TweenTransformPath::SetUseTimeUpdate(bool value) {
    useTimeUpdate = value;
    SetUpdating(true); // A paused or finished one has left the frames.
}

void TweenTransformPath::InitPath(std::vector<Vec3> points) {
    if (!target || points.empty()) return;
    targetInitPos = targetStartFromBegin ? points.front() : WorldPlace(*target);
    if (targetInitPos != points.front()) points.insert(points.begin(), targetInitPos);
    controlPoints = WithEndControls(std::move(points));
    Apply();
}

void TweenTransformPath::RefreshPath() {
    if (!target) return;
    // Back to the start first, because `InitPath` may take the node's present place as the curve's
    // beginning. An unknown path leaves the old curve in use.
    SetWorldPlace(*target, targetInitPos);
    InitPath(TweenPath::Find(tweenPathName));
    TweenStart();
}

void TweenTransformPath::ExternalUpdate(float progress) {
    percentage = updateExternalParam = std::clamp(progress, 0.f, 1.f);
    Apply();
}

void TweenTransformPath::Read(const Attributes& attributes) {
    TweenBase::Read(attributes);
    startSoon = true;
    tweenPathName = attributes.String("path");
    target = attributes.Has("target") ? attributes.Part("target") : GetNode();
    targetStartFromBegin = attributes.Bool("fromBegin");
    dir = attributes.Choice("face", {{"way", DirType::Orient}, {"target", DirType::LookAtTarget}}, DirType::None);
    lookAtTarget = attributes.Part("lookAt");
}

void TweenTransformPath::OnStart() {
    InitPath(TweenPath::Find(tweenPathName));
    StartBase();
}

void TweenTransformPath::OnUpdate() {
    if (useTimeUpdate) return TweenBase::OnUpdate();
    SkipElapsedTime();
    // Read anew in each such update, so the field may also be set directly; it is clamped on the
    // way.
    ExternalUpdate(updateExternalParam);
}

void TweenTransformPath::Apply() {
    if (!target || controlPoints.empty()) return;
    SetWorldPlace(*target, PointAt(CurveTime()));
    // Comes after the move, since `Face` measures from where the node now stands.
    if (dir == DirType::Orient) Face(PointAt(CurveTime() + (isForward ? lookAhead : -lookAhead)).XY());
    if (dir == DirType::LookAtTarget && lookAtTarget) Face(lookAtTarget->WorldPosition());
}

Vec3 TweenTransformPath::PointAt(float curveTime) const {
    // Looking ahead from 0.995 asks for 1.005, which the inner clamp makes 1. The outer one keeps
    // an ease that overshoots from leaving the curve.
    return SplineAt(controlPoints, std::clamp(EaseCurve(param.easeType, std::clamp(curveTime, 0.f, 1.f)), 0.f, 1.f));
}

void TweenTransformPath::Face(Vec2 point) const {
    // The point is brought into the parent's space, where the local position is measured; a way of
    // (0, 2) then gives 90 degrees.
    const Vec2 way = target->Parent()->WorldTransform().Inverse().Apply(point) - target->LocalPosition();
    constexpr float shortestWay = 0.01f; // At the path's end there is nothing ahead, and the node keeps its turn.
    if (way.Length() > shortestWay) target->SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

} // namespace orvane
