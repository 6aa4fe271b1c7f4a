#pragma once

#include "engine/base/Markup.h"

namespace orvane {

// A parameter that takes either kind of text: a plain one is shown letter for letter, a `Markup` keeps its tags.
struct Caption : Markup {
    Caption() = default;
    Caption(Markup markup) : Markup(std::move(markup)) {}
    Caption(std::string_view text) : Markup(Plain(text)) {}
    Caption(const std::string& text) : Markup(Plain(text)) {}
    Caption(const char* text) : Markup(Plain(text)) {}
};

} // namespace orvane
