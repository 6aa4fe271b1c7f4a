#pragma once

#include <ranges>
#include <string>
#include <string_view>

namespace orvane {

// Checks of what players type. A name is cleaned before it is sent: tags and pictographs become "*".
class ValueCheck {
public:
    // Empty, or nothing but white space of any script.
    static bool IsBlank(std::string_view text);

    // Each tag and each emoji becomes one "*". A "<" that is never closed stays.
    static std::string InputStringConvert(std::string_view text);

    // No caller yet.

    // For a text or a list that may be absent: an optional, a pointer or a `Shared`.
    template <class T> static bool IsNullOrEmpty(const T& value) {
        if constexpr (std::ranges::range<T>)
            return std::ranges::empty(value);
        else
            return !value || std::ranges::empty(*value);
    }
    static bool IsNullOrEmpty(const char* text) { return !text || !*text; }
    // A tag is a "<" and all up to the next ">".
    static bool HasHtmlTag(std::string_view text);
    // A character beyond U+FFFF, or one of the symbols U+2600 to U+26FF.
    static bool HasEmoji(std::string_view text);
};

} // namespace orvane
