#pragma once

#include <string>
#include <string_view>

namespace orvane {

// Scripts may write "!=" for not-equal. This turns it into Lua's own "~=", except inside strings and comments.
// Lines and columns stay where they were.
std::string ToStockLua(std::string_view script);

} // namespace orvane
