#pragma once

#include "engine/scene/Node.h"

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

} // namespace orvane
