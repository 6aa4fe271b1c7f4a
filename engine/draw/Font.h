#pragma once

#include "engine/data/SharedBytes.h"
#include "engine/draw/Bitmap.h"

#include <unordered_map>

struct FT_FaceRec_;
struct FT_LibraryRec_;

namespace orvane {

// A typeface in one weight.
class Font {
public:
    static constexpr std::string_view extension = ".otf .ttf";

    // A white glyph. `left` and `top` lead from the pen, on the baseline, to its upper left corner; y points up.
    struct Glyph {
        Bitmap bitmap;
        int left = 0;
        int top = 0;
    };

    struct Look {
        int pixelSize;
        float outline = 0;    // Pixels. With one, only a band of that width on either side of the contour is drawn.
        float thickening = 0; // Pixels added to each stroke.
        bool italic = false;
    };

    static std::expected<std::shared_ptr<const Font>, std::string> Load(SharedBytes bytes, std::string_view file);
    template <class File> static auto Decode(const File& file) { return Load({file.bytes, file.storage}, file.path); }

    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    bool Has(char32_t character) const;
    float Advance(char32_t character) const; // In font sizes.
    Glyph Render(char32_t character, const Look& look) const;

private:
    Font() = default;

    std::string file;  // For messages.
    SharedBytes bytes; // The face reads from them for as long as it lives.
    FT_LibraryRec_* library = nullptr;
    FT_FaceRec_* face = nullptr;
    mutable std::unordered_map<char32_t, float> advances;
};

} // namespace orvane
