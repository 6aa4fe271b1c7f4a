#pragma once

#include <string>
#include <string_view>

namespace orvane {

// A player's comment is three words of the master data.
class MakeUserComment {
public:
    // An unknown word is left out, but not its separator.
    static std::string Create(int first, int second, int third, std::string_view separator = " ");
    // Empty for an unknown one.
    static std::string Word(int id);
};

} // namespace orvane
