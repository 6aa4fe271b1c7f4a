#include "sample/server/Areas.h"

namespace orvane::sample {

std::map<std::string, std::string, std::less<>>& Areas::Stored() const {
    for (const auto& [key, area] : open) {
        if (std::string text = area.write(area.record); text.empty())
            stored.erase(std::string(key));
        else
            stored[std::string(key)] = std::move(text);
    }
    return stored;
}

} // namespace orvane::sample
