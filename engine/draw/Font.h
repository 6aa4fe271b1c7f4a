#pragma once

#include "engine/draw/Bitmap.h"
#include "engine/draw/TextStyle.h"

#include <unordered_map>

struct FT_FaceRec_;
struct FT_LibraryRec_;

namespace orvane {

// A typeface in one weight.
class Font {
public:
    static constexpr std::string_view extension = ".otf";

    // A white glyph. `left` and `top` lead from the pen, on the baseline, to its upper left corner; y points up.
    struct Glyph {
        Bitmap bitmap;
        int left = 0;
        int top = 0;
    };

    static std::expected<std::shared_ptr<const Font>, std::string> Load(std::string bytes, std::string_view file);
    template <class File> static auto Decode(const File& file) { return Load(std::string(file.bytes), file.path); }
    // The game's typeface, from the open archives. When it is missing, that is logged once and this is null.
    static const Font* OfWeight(FontWeight weight);

    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    float Advance(char32_t character) const; // In font sizes.
    // With an `outline`, in pixels, only a band of that width on either side of the glyph's contour.
    Glyph Render(char32_t character, int pixelSize, float outline, bool italic) const;

private:
    Font() = default;

    std::string bytes; // The face reads from them for as long as it lives.
    FT_LibraryRec_* library = nullptr;
    FT_FaceRec_* face = nullptr;
    mutable std::unordered_map<char32_t, float> advances;
};

} // namespace orvane
