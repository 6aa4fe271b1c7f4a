#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

// A story's text, cut into the pieces that vertical type sets: what fills one cell, line breaks and pictures. It does
// not depend on the font size. docs/content/story.md gives the format.
class StoryText {
public:
    enum class Kind : char {
        Plain,
        Stop,    // 、 and 。, which never begin a column.
        Closing, // Brackets and quotes that never begin one.
        Opening, // Brackets and quotes that never end one.
        LineBreak,
        Picture,
    };

    struct Piece {
        int index = 0; // Of its first character in the text.
        Kind kind = Kind::Plain;
        // What its cell shows. The second is 0 but for two digits or two marks, which stand upright side by side.
        std::array<char32_t, 2> characters{};
    };

    struct Illustration {
        std::string id; // "0" and the id in the tag.
        bool isHorizontal = false;
    };

    StoryText() = default;
    explicit StoryText(std::string_view text);

    const std::vector<Piece>& Pieces() const { return pieces; }
    // In the order of their pieces.
    const std::vector<Illustration>& Illustrations() const { return illustrations; }

private:
    // Each takes what begins at that index, and gives the index after it.
    std::size_t TakeTag(std::u32string_view text, std::size_t index);
    std::size_t TakeRun(std::u32string_view text, std::size_t index, bool (*belongs)(char32_t));

    std::vector<Piece> pieces;
    std::vector<Illustration> illustrations;
};

} // namespace orvane
