#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Routine.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextStyle.h"

#include <expected>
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

// What a page is made of. It is laid out as if the files that it lacks were empty.
struct PageSource {
    std::string html;
    std::string url;
    std::map<std::string, std::string> sheets; // These by their addresses.
    std::map<std::string, SpritePtr> pictures;
};

// One web page, from its HTML to its picture. It fetches nothing: it names the files it lacks, and is given them.
//
// Pages come from outside, and a small one can be made to crash what reads it, or to cost any time or memory. So they
// are laid out in a copy of the program (see ForkedJob.h).
class Page : public Owner {
public:
    Page(std::string html, std::string url) : source{std::move(html), std::move(url), {}, {}} {}

    // The error says why the page cannot be shown. It then counts as empty.
    Task<std::expected<void, std::string>> LayOut(Vec2 viewSize);
    // Within this program, for a page of its own.
    void LayOutHere(Vec2 viewSize);

    // These are of the last layout.
    Vec2 ViewSize() const { return laidOutFor; }
    const PageLayout& Layout() const { return layout; }
    std::optional<std::string> LinkAt(Vec2 point) const;
    std::optional<float> TopOf(const std::string& name) const;

    // The addresses of style sheets and pictures. A sheet that is provided may ask for more.
    std::vector<std::string> MissingFiles() const;
    // Empty for one that cannot be had.
    void Provide(const std::string& url, std::string bytes);
    SpritePtr PictureAt(const std::string& url) const { return source.pictures.at(url); }

private:
    SpritePtr ReadPicture(const std::string& url, std::string png);

    PageSource source;
    Vec2 laidOutFor;
    PageLayout layout;
    float picturePixels = 0;
};

} // namespace orvane
