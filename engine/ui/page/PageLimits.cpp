#include "engine/ui/page/PageLimits.h"

#include <fmt/format.h>
#include <gumbo.h>
#include <litehtml/litehtml.h>

#include <algorithm>

namespace orvane {
namespace {

constexpr int mostTags = 30'000;
constexpr int deepestElement = 200;
// How often the innermost box may be laid out: six tables within each other, or twelve floats.
constexpr int mostPasses = 4096;

const GumboNode* FindTooDeep(const GumboNode& node, int depth) {
    if (node.type != GUMBO_NODE_ELEMENT && node.type != GUMBO_NODE_TEMPLATE) return nullptr;
    if (depth > deepestElement) return &node;
    const GumboVector& children = node.v.element.children;
    for (unsigned index = 0; index < children.length; ++index)
        if (const auto* found = FindTooDeep(*static_cast<const GumboNode*>(children.data[index]), depth + 1))
            return found;
    return nullptr;
}

// A box that takes its width from its content lays that out to measure it, and then again.
int PassesOverContent(const litehtml::element& box) {
    using namespace litehtml;
    if (box.get_display() == display_table_cell) return 4;
    const bool shrinksToFit = box.get_display() == display_inline_block || box.get_float() != float_none ||
                              box.get_element_position() == element_position_absolute ||
                              box.get_element_position() == element_position_fixed;
    return shrinksToFit ? 2 : 1;
}

bool TakesTooManyPasses(const litehtml::element& box, int passes) {
    if (passes > mostPasses) return true;
    for (std::size_t index = 0; index < box.get_children_count(); ++index)
        if (TakesTooManyPasses(*box.get_child(static_cast<int>(index)), passes * PassesOverContent(box))) return true;
    return false;
}

} // namespace

std::expected<void, std::string> CheckPageSource(const std::string& html) {
    if (std::ranges::count(html, '<') > mostTags) return std::unexpected(fmt::format("more than {} tags", mostTags));

    // The parser that litehtml uses, so both see the same tree. Each error it kept would copy all open elements.
    GumboOptions options = kGumboDefaultOptions;
    options.max_errors = 0;
    GumboOutput* parsed = gumbo_parse_with_options(&options, html.data(), html.size());
    const GumboNode* tooDeep = FindTooDeep(*parsed->root, 1);
    const auto line = tooDeep ? std::optional(tooDeep->v.element.start_pos.line) : std::nullopt;
    gumbo_destroy_output(&options, parsed);
    if (line) return std::unexpected(fmt::format("line {}: the elements are nested too deeply", *line));
    return {};
}

std::expected<void, std::string> CheckPageBoxes(const litehtml::element& root) {
    if (TakesTooManyPasses(root, 1)) return std::unexpected("tables or floating boxes are nested too deeply");
    return {};
}

} // namespace orvane
