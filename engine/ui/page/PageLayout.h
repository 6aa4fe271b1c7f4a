#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/TextStyle.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orvane {

struct MarkedPicture {
    std::string url;
    Rect source; // In shares of the picture; beyond 0 and 1 it repeats.
};

struct MarkedWords {
    TextStyle Style() const {
        return {.size = size,
                .weight = bold ? FontWeight::ExtraBold : FontWeight::Medium,
                .italic = italic,
                .align = TextAlign::Left};
    }

    std::string text;
    float size = 0;
    bool bold = false;
    bool italic = false;
};

// One thing to draw: a picture, words, or with neither a plain area.
struct PageMark {
    Rect rect;
    Color color;
    float radius = 0; // Of the area's corners.
    std::optional<MarkedPicture> picture;
    std::optional<MarkedWords> words;
};

// What has become of a page in a view of one size. Places are measured from its upper left corner, y up.
struct PageLayout {
    struct Link {
        Rect rect;
        std::string address; // Absolute.
    };

    std::vector<PageMark> marks;       // Back to front.
    std::vector<Link> links;           // Likewise.
    std::map<std::string, float> tops; // Of the elements that have a name.
    float height = 0;
    // The addresses of the files that it lacks.
    std::vector<std::string> missingSheets;
    std::vector<std::string> missingPictures;
};

} // namespace orvane
