/*
 * Keeps a shared list of created paths and looks them up by name. A path enters at the front in
 * `OnCreate`, and `Find` hands out a copy of its points, so a caller may change them freely.
 */
#include "game/framework/tween/TweenPath.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto tweenPathElement = ElementType::Behaviour<TweenPath>("TweenPath");

struct Registry {
    std::vector<Handle<TweenPath>> newestFirst;
};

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
    // A path that is gone leaves a null handle, cleared here before the next one is added.
    std::erase(paths, nullptr);
    paths.emplace(paths.begin(), this);
}

} // namespace orvane
