#pragma once

#include "engine/base/Routine.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/page/PageLayout.h"

#include <expected>

namespace orvane {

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
