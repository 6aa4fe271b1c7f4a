/*
 * Lays marked-up text out in its node's box and draws it. The layout is built when something first
 * needs it and kept until the text, the style or the box's size changes. Setters that find a real
 * change drop it through Invalidate, which also requests a layout pass if the node grows with its
 * text. OnLayout then sizes the node by the preferred size.
 */
#include "engine/ui/Text.h"

#include "engine/draw/TextLayout.h"
#include "engine/scene/ElementType.h"

#include <ranges>

namespace orvane {
namespace {

const auto textElement = ElementType::Part<Text>("Text");

constexpr Color bodyColor = Color::FromHex(0x323C46);

// Set once, before the program begins.
constinit Markup (*lookUpKey)(std::string_view) = nullptr;

// Each word sets its own axis, so "right bottom" sets both, and their order doesn't matter.
// "center" and "middle" are accepted but leave the style as it was.
void ReadAlignment(const Attributes& attributes, TextStyle& style) {
    const std::string words = attributes.String("align");
    for (const auto piece : std::views::split(words, ' ')) {
        const std::string_view word(piece.begin(), piece.end());
        if (word == "left" || word == "right")
            style.align = word == "left" ? TextAlign::Left : TextAlign::Right;
        else if (word == "top" || word == "bottom")
            style.verticalAlign = word == "top" ? VerticalAlign::Top : VerticalAlign::Bottom;
        else if (word != "center" && word != "middle")
            attributes.Report("align", "has a word that is no alignment");
    }
}

// Each present value serves as the fallback for its attribute, so an attribute that is missing
// changes nothing.
TextStyle ReadStyle(const Attributes& attributes, TextStyle style) {
    using enum FontWeight;
    using enum TextOverflow;
    style.size = attributes.Float("fontSize", style.size);
    style.weight = attributes.Choice(
        "weight", {{"medium", Medium}, {"bold", Bold}, {"extrabold", ExtraBold}, {"black", Black}}, style.weight);
    style.italic = attributes.Bool("italic", style.italic);
    style.lineSpacing = attributes.Float("lineSpacing", style.lineSpacing);
    style.letterSpacing = attributes.Float("letterSpacing", style.letterSpacing);
    style.wrap = attributes.Bool("wrap", style.wrap);
    style.shrinkTo = attributes.Float("shrink", style.shrinkTo);
    style.overflow = attributes.Choice(
        "overflow", {{"visible", Visible}, {"truncate", Truncate}, {"ellipsis", Ellipsis}}, style.overflow);
    style.outline = attributes.Float("outline", style.outline);
    style.outlineColor = attributes.GetColor("outlineColor", style.outlineColor);
    ReadAlignment(attributes, style);
    return style;
}

// Returns a changed copy, so that the setters for a single property go through the comparison in
// SetStyle: the same size set again keeps the layout.
template <class T> TextStyle With(TextStyle style, T TextStyle::* member, T value) {
    style.*member = value;
    return style;
}

// The layout counts from the box's upper left corner, the node from its pivot. This is the offset
// between the two.
Vec2 UpperLeft(const Node& node) {
    return node.LocalRect().At({0, 1});
}

} // namespace

Text::KeySource::KeySource(Markup (*lookUp)(std::string_view)) {
    // This runs while globals are being constructed, perhaps before those of this file. As
    // constinit gives the pointer its null before any constructor runs, nothing resets it
    // afterwards.
    lookUpKey = lookUp;
}

Text::Text() {
    SetColor(bodyColor);
    SetCatchesTouches(false);
}

// Defined here because the unique_ptr needs the complete TextLayout to delete it.
Text::~Text() = default;

void Text::SetText(Markup text) {
    if (text == markup) return;
    markup = std::move(text);
    Invalidate();
}

void Text::SetStyle(const TextStyle& value) {
    if (value == style) return;
    style = value;
    Invalidate();
}

void Text::SetFontSize(float size) {
    SetStyle(With(style, &TextStyle::size, size));
}

void Text::SetAlign(TextAlign align) {
    SetStyle(With(style, &TextStyle::align, align));
}

void Text::SetWrap(bool wrap) {
    SetStyle(With(style, &TextStyle::wrap, wrap));
}

Vec2 Text::PreferredSize() const {
    return Layout().PreferredSize();
}

Rect Text::CaretRect(int index) const {
    const Rect caret = Layout().CaretRect(index);
    return {caret.min + UpperLeft(GetNode()), caret.max + UpperLeft(GetNode())};
}

int Text::IndexAt(Vec2 point) const {
    const Vec2 inBox = point - UpperLeft(GetNode());
    return Layout().IndexAt(inBox);
}

void Text::Read(const Attributes& attributes) {
    style = ReadStyle(attributes, style);
    // Comes before Drawable::Read, so as not to overwrite a colour set there.
    if (style.outline > 0) SetColor(Color{});
    Drawable::Read(attributes);

    markup = Markup(attributes.String("text"));
    if (attributes.Has("key")) {
        const std::string key = attributes.String("key");
        // A key wins over `text`. With no look-up installed, the key itself is shown.
        markup = lookUpKey ? lookUpKey(key) : Markup::Plain(key);
    }
    std::tie(fitsWidth, fitsHeight) = attributes.Choice<std::pair<bool, bool>>(
        "grow", {{"width", {true, false}}, {"height", {false, true}}, {"both", {true, true}}}, {});
    // Read sets the members directly, past the setters. This comes last because OnShapeChanged
    // looks at fitsWidth and fitsHeight.
    Invalidate();
}

void Text::OnEnable() {
    OnShapeChanged();
}

void Text::OnShapeChanged() {
    if (fitsWidth || fitsHeight) RequestLayout();
}

void Text::OnLayout() {
    Node& node = GetNode();
    // Width goes first: the preferred height depends on it, and the second PreferredSize call lays
    // the text out anew in the new width.
    if (fitsWidth) node.SetSize({PreferredSize().x, node.Size().y});
    if (fitsHeight) node.SetSize({node.Size().x, PreferredSize().y});
}

void Text::Draw(Painter& painter) {
    if (!markup.IsEmpty()) Layout().Draw(painter, UpperLeft(GetNode()), GetColor());
}

void Text::Invalidate() {
    layout = nullptr;
    OnShapeChanged();
}

const TextLayout& Text::Layout() const {
    const Vec2 box = GetNode().Size();
    // Comparing the box here means that a resized node needs no Invalidate. A reference returned
    // earlier is dangling after a rebuild.
    if (!layout || layout->Box() != box) layout = std::make_unique<TextLayout>(markup, style, box);
    return *layout;
}

} // namespace orvane
