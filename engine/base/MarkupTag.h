#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// Takes the colour or style tag off the start of a markup's source, if one is there, and gives what stands between
// its brackets, in lower case: "b", "/color", "size=30".
std::optional<std::string> TakeStyleTag(std::string_view& source);

// Takes the character off the start of a markup's source, where no style tag is.
char32_t TakeShownCharacter(std::string_view& source);

} // namespace orvane
