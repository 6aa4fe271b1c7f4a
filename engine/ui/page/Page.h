#pragma once

#include "engine/ui/page/PagePicture.h"

#include <expected>
#include <memory>
#include <optional>

namespace orvane {

// One web page, from its HTML to its picture. It fetches nothing: it names the files it lacks, and is given them.
// Places are measured from its upper left corner, y up.
class Page {
public:
    Page(std::string html, std::string url, Vec2 viewSize);
    ~Page();

    // The addresses of style sheets and pictures. A sheet that is provided may ask for more.
    std::vector<std::string> MissingFiles();
    // Empty for one that cannot be had.
    void Provide(const std::string& url, std::string bytes);

    // Says why, when the page is beyond what can be laid out (see PageLimits.h). Such a one counts as empty.
    std::expected<void, std::string> Check();

    std::vector<PagePicture::Mark> Render(Vec2 viewSize);

    // These three are of the last `Render`.
    float Height() const;
    std::optional<std::string> LinkAt(Vec2 point) const; // As an absolute address.
    std::optional<float> TopOf(const std::string& fragment) const;

private:
    struct Document;

    void Parse();

    std::string html;
    std::string url;
    std::expected<void, std::string> withinLimits;
    std::unique_ptr<Document> document;
};

} // namespace orvane
