/*
 * Decodes a resource's bytes as UTF-8, trims blanks from both ends and keeps the text until
 * disposal.
 */
#include "game/drivers/text/ResourceTextPlane.h"

#include "engine/base/Utf8.h"

namespace orvane {

Task<> ResourceTextPlane::Setup(std::string bytes) {
    constexpr std::u32string_view space = U" \t\n\v\f\r\u0085\u00A0\u3000\uFEFF";
    co_await NextFrame();
    std::u32string characters = utf8::Decode(bytes);
    // For blank text, npos + 1 is 0, so everything goes.
    characters.erase(characters.find_last_not_of(space) + 1).erase(0, characters.find_first_not_of(space));
    text = utf8::Encode(characters);
    FinishToLoad();
}

void ResourceTextPlane::Dispose() {
    text.clear();
    FinalDispose();
}

} // namespace orvane
