/*
 * Works through the paths as a routine that looks once a frame whether the next part can be hit at
 * its middle. When that has held long enough, it feeds in a mouse press and, one frame later, the
 * release.
 */
#include "program/TapScript.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/input/InputFeed.h"
#include "engine/scene/World.h"
#include "game/ui/InputLock.h"

#include <sstream>

namespace orvane {
namespace {

constexpr int framesAtRest = 15; // What has just come may not be listening yet.

std::optional<Vec2> WhereToTap(std::string_view path) {
    const Handle<Node> part = World::Current().FindActive(path);
    if (!part || InputLock::IsLock()) return std::nullopt;
    const Vec2 middle = LocalToCanvas(*part, part->LocalRect().Center());
    // The frontmost hit decides: anything lying over the part's middle means that it cannot be
    // reached yet.
    const auto hits = DrawablesAt(middle);
    if (hits.empty() || !hits.front()->GetNode().IsInside(*part)) return std::nullopt;
    return middle;
}

} // namespace

Task<> TapInTurn(std::string paths) {
    std::istringstream list(paths);
    for (std::string path; std::getline(list, path, ',');) {
        std::optional<Vec2> point;
        // A single miss sets the count back to 0, so the frames must follow one another. The loop
        // therefore ends right after a hit, and `point` has a value.
        for (int frames = 0; frames < framesAtRest; frames = point ? frames + 1 : 0) {
            co_await NextFrame();
            point = WhereToTap(path);
        }
        Log::Debug("Tapping {}", path);
        InputFeed::MouseDown(*point);
        co_await NextFrame();
        InputFeed::MouseUp(*point);
    }
}

} // namespace orvane
