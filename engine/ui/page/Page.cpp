/*
 * Lays an HTML page out with litehtml and reduces it to plain data: marks to draw, link
 * rectangles, named places and the files it lacks. LayOut does this in a forked job and gets the
 * result back as JSON; LayOutHere does it on the spot. Files named by MissingFiles are handed in
 * through Provide, which changes only the source, so they take effect with the next layout. LinkAt
 * and TopOf answer from the latest layout.
 */
#include "engine/ui/page/Page.h"

#include "engine/base/Log.h"
#include "engine/data/Record.h"
#include "engine/jobs/ForkedJob.h"
#include "engine/net/Url.h"
#include "engine/ui/page/PageHost.h"

#include <algorithm>

ORVANE_RECORD(orvane::PageLayout);

namespace orvane {
namespace {

// Of all pictures of a page together. They are kept in memory for as long as it is shown.
constexpr float mostPicturePixels = 1 << 24;
constexpr float mostQuads = 20'000; // They are gone through for each picture of the game.
constexpr float mostLayers = 64;

// What the elements look like unless the page says otherwise.
constexpr const char* defaultStyle = R"css(
html, body, div, p, h1, h2, h3, h4, h5, h6, ul, ol, dl, dt, dd, hr, pre, form, center, blockquote, address, figure,
figcaption, header, footer, main, nav, section, article, aside { display: block }
head, title, meta, link, style, script, template { display: none }
html { width: 100%; height: 100%; color: #323C46 }
body { margin: 16px }
p, ul, ol, dl, pre, figure { margin: 0.8em 0 }
h1, h2, h3, h4, h5, h6 { margin: 0.7em 0; font-weight: bold }
h1 { font-size: 1.5em }
h2 { font-size: 1.25em }
h3 { font-size: 1.1em }
b, strong, th { font-weight: bold }
i, em { font-style: italic }
u { text-decoration: underline }
s, del { text-decoration: line-through }
small { font-size: 0.8em }
a[href] { color: #006FD6; text-decoration: underline }
center, th { text-align: center }
pre { white-space: pre }
br { display: inline-block }
img { display: inline-block }
hr { margin: 0.8em 0; border-top: 2px solid #AFC0DC }
ul, ol { padding-left: 1.8em }
ul { list-style-type: disc }
ol { list-style-type: decimal }
li { display: list-item }
dd, blockquote { margin-left: 1.8em }
table { display: table; border-collapse: separate; border-spacing: 2px }
caption { display: table-caption }
thead { display: table-header-group }
tbody { display: table-row-group }
tfoot { display: table-footer-group }
tr { display: table-row }
td, th { display: table-cell; padding: 4px; vertical-align: middle }
)css";

// An inline element has no box of its own, but its words and pictures have.
void AddLink(const litehtml::element& element, const std::string& address, std::vector<PageLayout::Link>& links) {
    if (element.get_display() == litehtml::display_none) return;
    if (element.get_display() != litehtml::display_inline) {
        // The placement covers the content alone. Padding and borders are added so that the whole
        // visible box can be tapped.
        litehtml::position place = element.get_placement();
        place += element.get_paddings();
        place += element.get_borders();
        links.push_back({PageHost::RectOf(place), address});
        return;
    }
    // An inline link thus gives one rectangle for each box inside it, all with the same address,
    // and the gaps of a link that wraps over two lines stay free.
    for (std::size_t index = 0; index < element.get_children_count(); ++index)
        AddLink(*element.get_child(int(index)), address, links);
}

void ListLinksAndNames(const litehtml::element& element, const std::string& baseUrl, PageLayout& layout) {
    const char* target = element.get_attr("href");
    if (target && element.get_tagName() == std::string_view("a"))
        AddLink(element, ResolveUrl(baseUrl, target), layout.links);
    // The first element with a name keeps it, as try_emplace doesn't replace. litehtml counts
    // downwards and the layout upwards from the page's top, so an element 300 down is stored as
    // -300.
    for (const char* key : {"id", "name"})
        if (const char* name = element.get_attr(key)) layout.tops.try_emplace(name, -element.get_placement().y);
    for (std::size_t index = 0; index < element.get_children_count(); ++index)
        ListLinksAndNames(*element.get_child(int(index)), baseUrl, layout);
}

// A picture may be repeated, and each letter is drawn by itself.
float CountQuads(const PageMark& mark) {
    constexpr float bytesForAQuad = 30; // Ten kana: letters are small.
    // Text is counted by its bytes: 300 of them make 1 + 300 / 30 = 11 quads.
    if (mark.words) return 1 + mark.words->text.size() / bytesForAQuad;
    const Vec2 tiles = mark.picture ? mark.picture->source.Size() : Vec2{};
    // A source of 2.5 by 3 tiles counts as 3 * 3 = 9 quads. A mark without words or picture counts
    // as 1.
    return std::max(std::ceil(tiles.x), 1.f) * std::max(std::ceil(tiles.y), 1.f);
}

// How often the page is painted over where that is worst. A thousand things cost little in a row, and much on a pile.
float CountLayers(const std::vector<PageMark>& marks, float width) {
    // Where something begins or ends, and how much wider the sum is above it.
    std::vector<std::pair<float, float>> edges;
    for (const PageMark& mark : marks) {
        // Only the part within the page's width counts: a mark from -20 to 30 adds 30, not 50.
        const float shown = std::min(mark.rect.max.x, width) - std::max(mark.rect.min.x, 0.f);
        if (shown <= 0) continue;
        edges.emplace_back(mark.rect.min.y, shown);
        edges.emplace_back(mark.rect.max.y, -shown);
    }
    // Goes down the sorted edges with a running sum of the widths. Where one mark ends as another
    // begins, the negative change sorts first, so neighbours don't count as a pile. On a page 100
    // wide, two marks of 100 and one of 50 at the same height give 250 / 100 = 2.5 layers.
    std::ranges::sort(edges);
    float most = 0;
    for (float sum = 0; const auto& [height, change] : edges) most = std::max(most, sum += change);
    return most / width;
}

// Refuses the whole page by an exception instead of leaving marks out. Both limits are needed: a
// hundred plain boxes on one spot are only 100 quads but too many layers, while countless small
// ones side by side make few layers.
void CheckCost(const std::vector<PageMark>& marks, float width) {
    float quads = 0;
    for (const PageMark& mark : marks) quads += CountQuads(mark);
    if (quads > mostQuads) throw std::length_error(fmt::format("has more than {} things to draw", mostQuads));
    if (CountLayers(marks, width) > mostLayers)
        throw std::length_error(fmt::format("has more than {} things on top of each other", mostLayers));
}

PageLayout LayOutPage(const PageSource& source, Vec2 viewSize) {
    // Declared before the document and so destroyed after it, since the document still calls its
    // container to release fonts.
    PageHost host(source, viewSize);
    litehtml::context context;
    context.load_master_stylesheet(defaultStyle);
    const auto document = litehtml::document::createFromUTF8(source.html.c_str(), &host, &context);
    document->render(int(viewSize.x));

    PageLayout layout;
    constexpr int tallest = 1 << 24; // Beyond it a float no longer counts single pixels.
    layout.height = std::max(float(std::min(document->height(), tallest)), viewSize.y);
    const litehtml::position whole(0, 0, int(viewSize.x), int(layout.height));
    // Drawing goes to the host, whose marks are taken over below. The clip is the whole page, not
    // just the view, so that parts further down are included.
    document->draw(0, 0, 0, &whole);
    if (document->root()) ListLinksAndNames(*document->root(), host.baseUrl, layout);
    CheckCost(host.marks, viewSize.x);
    layout.marks = std::move(host.marks);
    layout.missingSheets.assign(host.missingSheets.begin(), host.missingSheets.end());
    layout.missingPictures.assign(host.missingPictures.begin(), host.missingPictures.end());
    return layout;
}

} // namespace

Task<std::expected<void, std::string>> Page::LayOut(Vec2 viewSize) {
    // The page must outlive this task, which uses its members after each wait. viewSize is held in
    // the coroutine's own frame, so the reference to it stays valid.
    ForkedJob job([&] { return ToJson(LayOutPage(source, viewSize)); });
    co_await Until([&] { return job.IsDone(); });
    laidOutFor = viewSize;
    // The former layout remains until the job is done. It is then cleared before the result is
    // looked at, so a failure leaves an empty page and not one laid out for another size.
    layout = {};
    const auto laidOut = job.Wait();
    if (!laidOut) co_return std::unexpected(laidOut.error());
    co_return ReadJson(*laidOut, layout);
}

// Blocks until the layout is done. What LayOutPage throws, such as the length errors of CheckCost,
// reaches the caller.
void Page::LayOutHere(Vec2 viewSize) {
    laidOutFor = viewSize;
    layout = LayOutPage(source, viewSize);
}

std::optional<std::string> Page::LinkAt(Vec2 point) const {
    // Searched from the back: where links overlap, the one later in the document wins.
    const auto link = std::find_if(layout.links.rbegin(), layout.links.rend(),
                                   [&](const PageLayout::Link& link) { return link.rect.Contains(point); });
    return link == layout.links.rend() ? std::nullopt : std::optional(link->address);
}

std::optional<float> Page::TopOf(const std::string& name) const {
    const auto named = layout.tops.find(name);
    return named == layout.tops.end() ? std::nullopt : std::optional(named->second);
}

std::vector<std::string> Page::MissingFiles() const {
    std::vector<std::string> files = layout.missingSheets;
    files.insert(files.end(), layout.missingPictures.begin(), layout.missingPictures.end());
    return files;
}

void Page::Provide(const std::string& url, std::string bytes) {
    // Files that the latest layout didn't miss are ignored. A picture that can't be used is still
    // entered, as null. Sheets come second because they move the bytes away, which a picture of
    // the same address needs first.
    if (std::ranges::count(layout.missingPictures, url)) source.pictures[url] = ReadPicture(url, bytes);
    if (std::ranges::count(layout.missingSheets, url)) source.sheets[url] = std::move(bytes);
}

SpritePtr Page::ReadPicture(const std::string& url, std::string png) {
    // Once the limit has been passed, further pictures are turned away before they are decoded.
    if (png.empty() || picturePixels > mostPicturePixels) return nullptr;
    const auto sprite = Sprite::FromPng(std::move(png), WithoutQuery(url));
    if (!sprite) {
        Log::Warn("{}", sprite.error());
        return nullptr;
    }
    // Added even if the picture is then refused, which is what shuts out all later ones. One of
    // 4096 by 4096 uses the limit up exactly and is kept; one of 100 by 100 after it is left out.
    picturePixels += (*sprite)->Size().x * (*sprite)->Size().y;
    if (picturePixels <= mostPicturePixels) return *sprite;
    Log::Warn("{}: the page has more than {} pixels of pictures, so the rest is left out", WithoutQuery(url),
              mostPicturePixels);
    return nullptr;
}

} // namespace orvane
