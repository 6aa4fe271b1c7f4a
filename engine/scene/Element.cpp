/*
 * Turns the raw text of a template into values that can be read again and again without parsing.
 * The Attribute constructor splits a text into a leading word and numbers, and the As... methods
 * check that shape and report what does not fit. Element::Prepare then derives the type, weight,
 * placement and flags from the attributes. It needs the ElementType table to be filled and, for
 * the weight, its children to be prepared before it.
 */
#include "engine/scene/Element.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"

#include <optional>

namespace orvane {

namespace {

std::optional<Vec2> NamedPoint(std::string_view word) {
    static constexpr std::pair<std::string_view, Vec2> points[] = {
        {"top-left", {0, 1}},    {"top", {0.5f, 1}},       {"top-right", {1, 1}},
        {"left", {0, 0.5f}},     {"center", {0.5f, 0.5f}}, {"right", {1, 0.5f}},
        {"bottom-left", {0, 0}}, {"bottom", {0.5f, 0}},    {"bottom-right", {1, 0}},
    };
    for (const auto& [name, point] : points)
        if (name == word) return point;
    return std::nullopt;
}

// at="bottom 0 120", at="bottom" or at="0 120".
void ReadAnchorAndPosition(const Attribute& at, Placement& placement) {
    // Numbers alone mean an offset from the centre, so "0 120" reads as "center 0 120".
    const std::optional<Vec2> anchor = NamedPoint(at.word.empty() ? "center" : at.word);
    if (!anchor || !at.wordAndNumbersOnly || (at.numbers.size() != 0 && at.numbers.size() != 2))
        return at.Report("must be an anchor such as top-left, two numbers, or both");
    // The pivot follows the anchor, so "top-left" lays the part's own top-left corner on that of
    // its parent. ReadPlacement reads `anchors` and `pivot` later, and they override this.
    placement.anchorMin = placement.anchorMax = placement.pivot = *anchor;
    if (!at.numbers.empty()) placement.position = {at.numbers[0], at.numbers[1]};
}

// Left, top, right and bottom; from one number for all, or from two for the sides and for top and bottom.
Vec4 ReadMargin(const Attribute* margin) {
    if (!margin) return {};
    const std::vector<float>& n = margin->numbers;
    if (n.size() == 1) return {n[0], n[0], n[0], n[0]};
    if (n.size() == 2) return {n[0], n[1], n[0], n[1]};
    if (n.size() == 4) return {n[0], n[1], n[2], n[3]};
    margin->Report("must be one, two or four numbers");
    return {};
}

// Ties one axis to both edges of the parent, less the margins. With margins 10 and 30 and a pivot
// of 0.5, sizeDelta becomes -40 and the position moves by 10 - 20 = -10. In a parent 200 wide the
// part is then 160 wide with its middle at 90, from 10 to 170. An earlier size on this axis is
// replaced, while an earlier position is added to.
void Stretch(Placement& placement, float Vec2::* axis, float marginBefore, float marginAfter) {
    placement.anchorMin.*axis = 0;
    placement.anchorMax.*axis = 1;
    placement.sizeDelta.*axis = -marginBefore - marginAfter;
    placement.position.*axis += marginBefore + placement.sizeDelta.*axis * placement.pivot.*axis;
}

void ReadFit(const Element& element, Placement& placement) {
    const Attribute* fit = element.Find("fit");
    // A plain object that says nothing about its place or size fills its parent. One with a type
    // does so only when `fit` asks for it.
    const bool fillsByDefault =
        !element.type && !element.Find("at") && !element.Find("size") && !element.Find("anchors");
    if (!fit && !fillsByDefault) return;

    const std::string_view sides = fit ? std::string_view(fit->text) : "parent";
    if (sides != "parent" && sides != "width" && sides != "height")
        return fit->Report("must be parent, width or height");
    const Vec4 margin = ReadMargin(element.Find("margin"));
    if (sides != "height") Stretch(placement, &Vec2::x, margin.x, margin.z);
    // The y axis points up, so the bottom margin comes first here, although the text lists the top
    // before it.
    if (sides != "width") Stretch(placement, &Vec2::y, margin.w, margin.y);
}

Placement ReadPlacement(const Element& element) {
    Placement placement;
    if (const Attribute* at = element.Find("at")) ReadAnchorAndPosition(*at, placement);
    if (const Attribute* anchors = element.Find("anchors")) {
        const std::vector<float>& n = anchors->numbers;
        if (n.size() == 4) {
            placement.anchorMin = {n[0], n[1]};
            placement.anchorMax = {n[2], n[3]};
        } else {
            anchors->Report("must be four numbers");
        }
    }
    if (const Attribute* pivot = element.Find("pivot")) {
        // The whole text is tried as a name first, then as numbers. A malformed pivot keeps the
        // one that `at` has set.
        const std::optional<Vec2> named = NamedPoint(pivot->text);
        placement.pivot = named ? *named : pivot->AsVector(placement.pivot);
    }
    if (const Attribute* size = element.Find("size")) placement.sizeDelta = size->AsVector({});
    if (const Attribute* scale = element.Find("scale")) placement.scale = scale->AsVector({1, 1});
    if (const Attribute* rotation = element.Find("rotation")) placement.rotation.z = rotation->AsFloat(0);
    if (const Attribute* z = element.Find("z")) placement.z = z->AsFloat(0);
    // Must come last: Stretch works from the final pivot and adds to the position, and it has to
    // win over `anchors` and `size` on the axes it fills.
    ReadFit(element, placement);
    return placement;
}

// Some take as much memory as thousands of plain parts, or as long to draw.
std::size_t WeightOf(std::string_view tag) {
    static constexpr std::pair<std::string_view, std::size_t> heavy[] = {
        {"Filter", 20'000}, {"Movie", 5'000}, {"PageView", 5'000}, {"Particles", 20}, {"Skeleton", 400}};
    const auto* found = std::ranges::find(heavy, tag, [](const auto& entry) { return entry.first; });
    return found == std::end(heavy) ? 1 : found->second;
}

std::string WithLineBreaks(std::string_view source) {
    std::string text;
    // Looks for a backslash followed by the letter n, two characters in the file, and steps over
    // both. What follows the last one is added after the loop.
    for (std::size_t next; (next = source.find("\\n")) != source.npos; source.remove_prefix(next + 2))
        text.append(source.substr(0, next)) += '\n';
    return text.append(source);
}

} // namespace

Attribute::Attribute(std::string attributeName, std::string value, std::string filePlace)
    : name(std::move(attributeName)), text(WithLineBreaks(value)), place(std::move(filePlace)) {
    // "bottom 0 120" gives the word "bottom" and the numbers 0 and 120. In "0 120 px" the word
    // comes too late, so the text counts as free text.
    for (const std::string_view piece : SplitWords(text)) {
        if (const auto number = ParseNumber<float>(piece))
            numbers.push_back(*number);
        else if (word.empty() && numbers.empty())
            word = piece;
        else
            wordAndNumbersOnly = false;
    }
    // Drops numbers picked up from free text, so that "Wave 2 of 5" does not pass for a word with
    // a number.
    if (!wordAndNumbersOnly) numbers.clear();
}

bool Attribute::AsBool(bool fallback) const {
    if (text == "true" || text == "false") return text == "true";
    Report("must be true or false");
    return fallback;
}

float Attribute::AsFloat(float fallback) const {
    if (word.empty() && numbers.size() == 1) return numbers[0];
    Report("must be a number");
    return fallback;
}

Vec2 Attribute::AsVector(Vec2 fallback) const {
    // With a single number front and back are the same element, so "3" gives {3, 3}.
    if (word.empty() && (numbers.size() == 1 || numbers.size() == 2)) return {numbers.front(), numbers.back()};
    Report("must be one or two numbers");
    return fallback;
}

void Attribute::Report(std::string_view problem) const {
    Log::ErrorOnce(fmt::format("{}: {}=\"{}\" {}", place, name, text, problem));
}

// The first attribute of that name wins. The mark can be set on a const element because `wasRead`
// is mutable.
const Attribute* Element::Find(std::string_view attributeName) const {
    for (const auto& attribute : attributes) {
        if (attribute->name != attributeName) continue;
        attribute->wasRead = true;
        return attribute.get();
    }
    return nullptr;
}

void Element::Prepare() {
    type = ElementType::Find(tag);
    makesNode = tag == "Object" || (type && type->makesNode);
    weight = WeightOf(tag) + attributes.size() / 16; // Each is copied with a <Use>, and sought by its name.
    // Whole division lets short texts count for nothing: a `text` of 30 bytes adds 15, another
    // attribute of 250 adds 2, and one of 99 adds none.
    for (const auto& attribute : attributes)         // Each letter of a text is laid out and drawn by itself.
        weight += attribute->text.size() / (attribute->name == "text" ? 2 : 100);
    // An element without a node of its own takes in the weight of its children, as they are its
    // data. One that makes a node leaves them out.
    if (!makesNode)
        for (const auto& child : children) weight += child->weight;
    // Asked of behaviours too, hence before the return below. A plain object has no component to
    // enable, so there the attribute stays unread.
    if (const Attribute* flag = type ? Find("enabled") : nullptr) enabled = flag->AsBool(true);
    if (!makesNode) return;

    const Attribute* ownName = Find("name");
    name = ownName ? ownName->text : tag;
    placement = ReadPlacement(*this);
    if (const Attribute* value = Find("opacity")) opacity = value->AsFloat(1);
    if (const Attribute* flag = Find("active")) active = flag->AsBool(true);
}

} // namespace orvane
