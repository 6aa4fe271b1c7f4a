#pragma once

#include <fmt/format.h>

#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

namespace orvane {

// A text whose tags count, such as "<color=#E6003E>大事</color>". Every other text is shown letter for letter, so what
// a player typed can never colour a screen. The tag "<lt>" stands for a literal "<".
class Markup {
public:
    Markup() = default;
    explicit Markup(std::string source) : source(std::move(source)) {}
    // Markup that shows exactly `text`.
    static Markup Plain(std::string_view text);

    const std::string& Source() const { return source; }
    bool IsEmpty() const { return source.empty(); }
    // What a reader sees: the text without its colour and style tags.
    std::string PlainText() const;

    bool operator==(const Markup&) const = default;
    Markup operator+(const Markup& other) const { return Markup(source + other.source); }
    Markup& operator+=(const Markup& other) { return *this = *this + other; }

private:
    std::string source;
};

// Replaces "{0}", "{1}" and so on; a place without an argument stays as it is.
Markup FillPlaces(const Markup& pattern, std::initializer_list<Markup> arguments);

// Fills the places of `pattern`. Texts and numbers go in as plain text; only a `Markup` keeps its tags.
template <class... Args> Markup Format(const Markup& pattern, const Args&... arguments) {
    [[maybe_unused]] const auto toMarkup = []<class T>(const T& argument) {
        if constexpr (std::is_same_v<T, Markup>)
            return argument;
        else
            return Markup::Plain(fmt::to_string(argument));
    };
    return FillPlaces(pattern, {toMarkup(arguments)...});
}

} // namespace orvane
