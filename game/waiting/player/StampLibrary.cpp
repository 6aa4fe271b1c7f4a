/*
 * Keeps stamp sprites by id in a map held by a shared service, so that both static methods work on
 * the same table.
 */
#include "game/waiting/player/StampLibrary.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"

#include <map>

namespace orvane {

namespace {

struct Stamps {
    std::map<int, SpritePtr> sprites;
};

} // namespace

void StampLibrary::SetStamp(int id, SpritePtr sprite) {
    // emplace leaves an existing entry alone and reports that in `second`, which triggers the
    // warning.
    if (!Service<Stamps>().sprites.emplace(id, std::move(sprite)).second) Log::Warn("すでに使われているIDです:{}", id);
}

SpritePtr StampLibrary::GetStamp(int id) {
    const auto& sprites = Service<Stamps>().sprites;
    const auto found = sprites.find(id);
    return found != sprites.end() ? found->second : nullptr;
}

} // namespace orvane
