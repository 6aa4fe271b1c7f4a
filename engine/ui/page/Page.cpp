#include "engine/ui/page/Page.h"

#include "engine/net/Url.h"
#include "engine/ui/page/PageHost.h"
#include "engine/ui/page/PageLimits.h"

namespace orvane {

namespace {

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

litehtml::element::ptr FindNamed(const litehtml::element::ptr& element, const std::string& name) {
    if (name == element->get_attr("id", "") || name == element->get_attr("name", "")) return element;
    for (std::size_t index = 0; index < element->get_children_count(); ++index)
        if (auto found = FindNamed(element->get_child(static_cast<int>(index)), name)) return found;
    return nullptr;
}

} // namespace

struct Page::Document {
    PageHost host;
    litehtml::context context;
    litehtml::document::ptr tree; // Null while it has to be read anew.
};

Page::Page(std::string html, std::string address, Vec2 viewSize)
    : html(std::move(html)),
      url(std::move(address)),
      withinLimits(CheckPageSource(this->html)),
      document(new Document{PageHost(url)}) {
    document->host.viewSize = viewSize;
    document->context.load_master_stylesheet(defaultStyle);
}

Page::~Page() = default;

void Page::Parse() {
    auto& [host, context, tree] = *document;
    if (tree) return;
    host.baseUrl = url;
    host.missing.clear();
    host.imported.clear();
    if (withinLimits) {
        tree = litehtml::document::createFromUTF8(html.c_str(), &host, &context);
        if (tree->root()) withinLimits = CheckPageBoxes(*tree->root());
    }
    if (!withinLimits) tree = litehtml::document::createFromUTF8("", &host, &context);
}

std::expected<void, std::string> Page::Check() {
    Parse();
    return withinLimits;
}

std::vector<std::string> Page::MissingFiles() {
    Parse();
    return {document->host.missing.begin(), document->host.missing.end()};
}

void Page::Provide(const std::string& address, std::string bytes) {
    document->host.files[address] = std::move(bytes);
    document->tree = nullptr;
}

std::vector<PagePicture::Mark> Page::Render(Vec2 viewSize) {
    auto& [host, context, tree] = *document;
    host.viewSize = viewSize;
    Parse();
    tree->media_changed();
    tree->render(static_cast<int>(viewSize.x));
    const litehtml::position whole(0, 0, static_cast<int>(viewSize.x), static_cast<int>(Height()));
    tree->draw(0, 0, 0, &whole);
    return std::exchange(host.marks, {});
}

float Page::Height() const {
    constexpr int tallest = 1 << 24; // Beyond it a float no longer counts single pixels.
    return std::max(static_cast<float>(std::min(document->tree->height(), tallest)), document->host.viewSize.y);
}

std::optional<std::string> Page::LinkAt(Vec2 point) const {
    const int x = static_cast<int>(point.x);
    const int y = static_cast<int>(-point.y);
    const litehtml::element::ptr root = document->tree->root();
    for (auto element = root ? root->get_element_by_point(x, y, x, y) : nullptr; element; element = element->parent())
        if (const char* target = element->get_attr("href"); target && element->get_tagName() == std::string_view("a"))
            return ResolveUrl(document->host.baseUrl, target);
    return std::nullopt;
}

std::optional<float> Page::TopOf(const std::string& fragment) const {
    const litehtml::element::ptr root = document->tree->root();
    const litehtml::element::ptr named = root && !fragment.empty() ? FindNamed(root, fragment) : nullptr;
    return named ? std::optional<float>(-named->get_placement().y) : std::nullopt;
}

} // namespace orvane
