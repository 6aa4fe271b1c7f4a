#pragma once

#include "engine/scene/Node.h"
#include "game/framework/tween/TweenBase.h"

namespace orvane {

// Points in the world that path tweens find by name for as long as it lives. Of two with one name, the newer counts.
class TweenPath : public Component {
public:
    TweenPath() = default;
    TweenPath(std::string name, std::vector<Vec3> points) : name(std::move(name)), points(std::move(points)) {}

    // An unknown name is logged and gives no points.
    static std::vector<Vec3> Find(std::string_view name);

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    std::string name;
    std::vector<Vec3> points;
};

// Moves a node through the world along a smooth curve through the points of a `TweenPath`. It always starts by itself.
// A node that is turned points its x axis at what it faces.
class TweenTransformPath : public TweenBase {
public:
    using DirType = Tween::DirType;

    // Off, it follows `updateExternalParam` instead of the clock.
    void SetUseTimeUpdate(bool value);
    float updateExternalParam = 0; // From 0 to 1.

    // Unless it starts from the beginning, the curve leads from where the node is to the path's first point.
    void Initialize(Node& node, bool startFromBegin, std::string pathName, const Tween::Param& parameters,
                    DirType direction, Handle<Node> lookAt);
    void InitPath(std::vector<Vec3> points);
    // Reads the named path again and goes on along it, with the progress it has.
    void RefreshPath();
    void ExternalUpdate(float progress);
    Handle<Node> GetTarget() const { return target; }

    void Read(const Attributes& attributes) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void Apply() override;
    Vec3 PointAt(float curveTime) const;
    void Face(Vec2 point) const;

    std::string tweenPathName;
    Handle<Node> target;
    Handle<Node> lookAtTarget;
    DirType dir = DirType::None;
    bool targetStartFromBegin = false;
    bool useTimeUpdate = true;
    Vec3 targetInitPos;
    std::vector<Vec3> controlPoints; // The first and the last only shape the curve.
};

} // namespace orvane
