/*
 * Brings the stored JSON of a player's areas up to date with the records that are open, and checks
 * it.
 */
#include "sample/server/Areas.h"

#include <fmt/format.h>

namespace orvane::sample {

std::optional<std::string> Areas::FindFault() const {
    for (const auto& [key, text] : stored)
        if (const auto read = ReadJsonMembers(text, {}); !read) return fmt::format("{}: {}", key, read.error());
    return std::nullopt;
}

std::map<std::string, std::string, std::less<>>& Areas::Stored() const {
    for (const auto& [key, area] : open) {
        // An empty text means that the record equals a fresh one, so its key goes.
        if (std::string text = area.write(area.record); text.empty())
            stored.erase(std::string(key));
        else
            stored[std::string(key)] = std::move(text);
    }
    return stored;
}

} // namespace orvane::sample
