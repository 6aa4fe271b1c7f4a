#pragma once

#include "engine/base/Color.h"

namespace orvane {

enum class FontWeight { Medium, Bold, ExtraBold, Black };
enum class TextAlign { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };
// What becomes of a text that is too large for its rectangle.
enum class TextOverflow {
    Visible,
    Truncate, // What does not fit is left out.
    Ellipsis, // The same, and "…" says so.
};

struct TextStyle {
    float size = 22;
    FontWeight weight = FontWeight::Bold;
    bool italic = false;
    float lineSpacing = 1.4f; // From line to line, in font sizes.
    float letterSpacing = 0;  // Units.
    TextAlign align = TextAlign::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool wrap = false;
    float shrinkTo = 0; // The least size to which it shrinks to fit; 0 never shrinks.
    TextOverflow overflow = TextOverflow::Visible;
    float outline = 0; // The width of the edge, in units.
    Color outlineColor = Color::FromHex(0x22305C);

    bool operator==(const TextStyle&) const = default;
};

} // namespace orvane
