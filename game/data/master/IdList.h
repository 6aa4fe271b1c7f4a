#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace orvane {

// Reads a master row's list of ids, such as "[12,,31]". The first and the last character are dropped, whatever they
// are; a piece that is empty or no number is absent, but keeps its place.
std::vector<std::optional<int>> ParseIdList(std::string_view text);

} // namespace orvane
