/*
 * Answers what litehtml asks while it lays out and draws a page, and records the drawing as marks,
 * back to front. Fonts go out as pointers into faces, and come back for measuring and drawing.
 * Sheets and pictures are looked up in the source by absolute address, and those not found there
 * are noted as missing. Backgrounds, border strips and the lines of decorated text go through
 * Fill, and the last of the clips limits them. PutUnderBox and JoinWords change the last mark, so
 * they depend on the order in which litehtml draws.
 */
#include "engine/ui/page/PageHost.h"

#include "engine/base/Ascii.h"
#include "engine/base/Services.h"
#include "engine/base/Utf8.h"
#include "engine/draw/LineBreaking.h"
#include "engine/draw/Typeface.h"
#include "engine/net/Url.h"

#include <litehtml/el_td.h>

namespace orvane {

namespace {

// Sizes are held between 1 and this, so a page that asks for 5000 gets 400.
constexpr int largestFont = 400;
// Where in a line of text its baseline and its decorations lie, as shares of its height from the bottom.
constexpr float baseline = 0.23f;
constexpr float underline = 0.1f;
constexpr float strikeLine = 0.5f;

constexpr std::size_t longestLine = 1000; // Characters. No view is wide enough for more.

// A table takes time and memory for every row and column that a cell claims.
constexpr long longestSpan = 100;

class TableCell : public litehtml::el_td {
public:
    using el_td::el_td;

    void set_attr(const char* name, const char* value) override {
        // As string views the names are compared by their letters; two plain pointers would be
        // compared by address.
        const bool isSpan = name == std::string_view("colspan") || name == std::string_view("rowspan");
        if (!isSpan) return el_td::set_attr(name, value);
        // Text without a number reads as 0 and becomes 1, as does -3, while 5000 becomes 100.
        el_td::set_attr(name, std::to_string(std::clamp(std::strtol(value, nullptr, 10), 1L, longestSpan)).c_str());
    }
};

Color ColorOf(litehtml::web_color color) {
    return Color::FromBytes(color.red, color.green, color.blue, color.alpha);
}

// The range from tab to carriage return also holds line feed, vertical tab and form feed. A
// no-break space or a full-width one does not count, and goes into a word like a letter.
bool IsSpace(char32_t character) {
    return character == ' ' || (character >= '\t' && character <= '\r');
}

} // namespace

// The numbers can be anything, so they are added as floats.
Rect PageHost::RectOf(const litehtml::position& place) {
    // The y axis turns over here: a place at 10, 30 that is 100 wide and 20 high becomes a rect
    // from 10, -50 to 110, -30.
    const Vec2 upperLeft{static_cast<float>(place.x), -static_cast<float>(place.y)};
    return {upperLeft - Vec2{0, static_cast<float>(place.height)},
            upperLeft + Vec2{static_cast<float>(place.width), 0}};
}

// Text

litehtml::uint_ptr PageHost::create_font(const char*, int size, int weight, litehtml::font_style italic,
                                         unsigned decoration, litehtml::font_metrics* metrics) {
    const MarkedWords look{.size = static_cast<float>(std::clamp(size, 1, largestFont)),
                           .bold = weight >= 600,
                           .italic = italic == litehtml::fontStyleItalic};
    const TextStyle style = look.Style();
    if (metrics) {
        metrics->height = static_cast<int>(std::lround(style.size * style.lineSpacing));
        // With a height of 20 the descent is 4.6, rounded to 5. The ascent is the remaining 15,
        // not a rounded share of its own, so the two always add up to the height.
        metrics->descent = static_cast<int>(std::lround(metrics->height * baseline));
        metrics->ascent = metrics->height - metrics->descent;
        metrics->x_height = static_cast<int>(style.size / 2);
    }
    // A deque does not move its elements when it grows at the end, so the pointers given out
    // earlier stay valid. A vector would break them.
    return reinterpret_cast<litehtml::uint_ptr>(&faces.emplace_back(look, decoration));
}

int PageHost::text_width(const char* text, litehtml::uint_ptr font) {
    const TextStyle style = FaceOf(font).look.Style();
    float width = 0;
    // The advances are shares of the font size. They are summed before the one rounding, so the
    // error does not grow with the length of a piece.
    for (const char32_t character : utf8::Decode(text)) width += Service<Typeface>().Advance(character, style.weight);
    return static_cast<int>(std::lround(width * style.size));
}

// litehtml breaks lines between the pieces, and by itself knows nothing of kana.
void PageHost::split_text(const char* text, const std::function<void(const char*)>& onWord,
                          const std::function<void(const char*)>& onSpace) {
    std::u32string word;
    const auto endWord = [&] {
        // The exchange leaves the word empty for the next piece. An empty one is not reported, so
        // several spaces in a row give no empty words between them.
        if (!word.empty()) onWord(utf8::Encode(std::exchange(word, {})).c_str());
    };
    for (const char32_t character : utf8::Decode(text)) {
        // The word must end before its space is reported, or the pieces would come out of order.
        // Each space is a piece of its own.
        if (IsSpace(character) || (!word.empty() && MayBreakBetween(word.back(), character))) endWord();
        if (IsSpace(character))
            onSpace(utf8::Encode({&character, 1}).c_str());
        else
            word += character;
    }
    // The last word has no space behind it to end it.
    endWord();
}

void PageHost::transform_text(std::string& text, litehtml::text_transform transform) {
    for (char& letter : text) {
        const bool isFirst = &letter == text.data();
        // Capitalize raises just the first letter of the text it is given: "page" becomes "Page".
        const bool raises = transform == litehtml::text_transform_uppercase ||
                            (transform == litehtml::text_transform_capitalize && isFirst);
        if (raises) letter = ascii::ToUpper(letter);
        if (transform == litehtml::text_transform_lowercase) letter = ascii::ToLower(letter);
    }
}

// Files

void PageHost::set_base_url(const char* url) {
    // A relative address builds on the base so far, which starts as that of the page.
    if (url) baseUrl = ResolveUrl(baseUrl, url);
}

void PageHost::import_css(std::string& text, const std::string& url, std::string& base) {
    // The base goes back to the caller as the sheet's own address, so that addresses within the
    // sheet are resolved against the sheet and not the page.
    base = ResolveUrl(base.empty() ? baseUrl : base, url);
    const auto sheet = source.sheets.find(base);
    if (sheet == source.sheets.end()) {
        missingSheets.insert(base);
    } else if (imported.insert(base).second) { // Or two that import each other would never end.
        text = sheet->second;
    }
}

PageHost::Picture PageHost::PictureAt(const char* address, const char* base) {
    if (!address || !*address) return {};
    const std::string url = ResolveUrl(base && *base ? base : baseUrl, address);
    const auto picture = source.pictures.find(url);
    if (picture == source.pictures.end()) missingPictures.insert(url);
    // An address with a null sprite has been answered already, so it is not noted as missing
    // again. Either way the result has an empty url, by which draw_background knows that there is
    // nothing to draw.
    if (picture == source.pictures.end() || !picture->second) return {};
    return {url, picture->second->Size()};
}

void PageHost::get_image_size(const char* address, const char* base, litehtml::size& size) {
    const Picture picture = PictureAt(address, base);
    size.width = int(picture.size.x);
    size.height = int(picture.size.y);
}

// Drawing

void PageHost::Fill(const Rect& rect, litehtml::web_color color, const litehtml::border_radiuses& corners) {
    if (color.alpha == 0 || Clipped(rect).IsEmpty()) return;
    // A box of 100 by 20 with corners of 50 gets 10, or its corners would overlap. One that the
    // clip cuts gets 0, since rounding would otherwise appear at the cut.
    const float largest = std::min(rect.Width(), rect.Height()) / 2;
    // One radius stands for all corners.
    const float radius = Clipped(rect) == rect ? std::min(float(corners.top_left_x), largest) : 0;
    marks.push_back({.rect = Clipped(rect), .color = ColorOf(color), .radius = radius});
}

// A ring cannot be drawn. So a round border is an area of its own, on which that of the box lies.
bool PageHost::PutUnderBox(const litehtml::borders& borders, const Rect& box) {
    // This works only right after Fill has put down the rounded background of the same box. A
    // clear background leaves no mark, and a clipped one has no radius; then draw_borders draws
    // strips.
    if (marks.empty() || marks.back().radius == 0 || marks.back().rect != box) return false;
    const auto& [left, top, right, bottom, corners] = borders;
    PageMark border = marks.back();
    border.color = ColorOf(bottom.color);
    // With borders of 2, a box of 100 by 50 and radius 8 keeps that size as the border, and its
    // inside becomes 96 by 46 with radius 6. The inside must be changed before the insertion,
    // which may move the marks and leave this reference dangling.
    PageMark& inside = marks.back();
    inside.rect.min += Vec2{float(left.width), float(bottom.width)};
    inside.rect.max -= Vec2{float(right.width), float(top.width)};
    inside.radius = std::max(inside.radius - left.width, 0.f);
    marks.insert(marks.end() - 1, border);
    return true;
}

void PageHost::draw_text(litehtml::uint_ptr, const char* text, litehtml::uint_ptr font, litehtml::web_color color,
                         const litehtml::position& place) {
    const auto& [look, decoration] = FaceOf(font);
    const Rect rect = RectOf(place);
    if (Clipped(rect).IsEmpty()) return;
    // The line's thickness is rounded up: 1 for a size of 16, 2 for 24.
    const auto drawLine = [&](float height) {
        Fill({rect.At({0, height}), rect.At({1, height}) + Vec2{0, std::ceil(look.size / 16)}}, color);
    };
    // The lines are marks beneath the words. Once one is drawn, the last mark has no words, so
    // JoinWords refuses and the text gets a mark of its own.
    if (decoration & litehtml::font_decoration_underline) drawLine(underline);
    if (decoration & litehtml::font_decoration_linethrough) drawLine(strikeLine);
    if (!marks.empty() && JoinWords(marks.back(), text, font, ColorOf(color), rect)) return;
    marks.push_back({.rect = rect, .color = ColorOf(color), .words = look});
    // Cutting the decoded text counts whole characters, so none is split in the middle of its
    // bytes.
    marks.back().words->text = utf8::Encode(utf8::Decode(text).substr(0, longestLine));
}

// Kana come one by one, and are drawn much faster as a line.
bool PageHost::JoinWords(PageMark& last, const char* text, litehtml::uint_ptr font, Color color, const Rect& rect) {
    // The new piece must begin exactly where the last one ended, with the same top and bottom, and
    // look the same.
    if (!last.words || last.words->Style() != FaceOf(font).look.Style() || last.color != color ||
        last.rect.max != Vec2{rect.min.x, rect.max.y} || last.rect.min.y != rect.min.y)
        return false;
    const std::string joined = last.words->text + text;
    // Pieces of 10.4 are laid out 10 wide. Three take 30 against a true 31 and are joined; a
    // fourth would make it 40 against 42, and starts a new mark.
    const float joinedWidth = rect.max.x - last.rect.min.x;
    // Each piece's width was rounded.
    if (joined.size() > longestLine || std::abs(text_width(joined.c_str(), font) - joinedWidth) > 1) return false;
    last.words->text = joined;
    last.rect.max.x = rect.max.x;
    return true;
}

void PageHost::draw_list_marker(litehtml::uint_ptr, const litehtml::list_marker& marker) {
    Fill(RectOf(marker.pos), marker.color);
}

void PageHost::draw_background(litehtml::uint_ptr, const litehtml::background_paint& paint) {
    Fill(RectOf(paint.clip_box), paint.color, paint.border_radius);
    const Picture picture = PictureAt(paint.image.c_str(), paint.baseurl.c_str());
    const Rect tile = RectOf({paint.position_x, paint.position_y, paint.image_size.width, paint.image_size.height});
    // An empty tile must stop here, as share divides by its width and height.
    if (picture.url.empty() || tile.IsEmpty()) return;

    const Rect box = Clipped(RectOf(paint.clip_box));
    Rect shown = box.Intersection(tile);
    // Along an axis that repeats, the picture covers the whole box instead of one tile.
    const auto repeatAlong = [&](float Vec2::* axis, litehtml::background_repeat only) {
        if (paint.repeat != litehtml::background_repeat_repeat && paint.repeat != only) return;
        shown.min.*axis = box.min.*axis;
        shown.max.*axis = box.max.*axis;
    };
    repeatAlong(&Vec2::x, litehtml::background_repeat_repeat_x);
    repeatAlong(&Vec2::y, litehtml::background_repeat_repeat_y);
    // For a box 200 wide and a tile of 50 that starts 20 into it, the shares run from -0.4 to 3.6,
    // and the picture repeats across the box.
    const auto share = [&](Vec2 point) { return (point - tile.min) * Vec2{1 / tile.Width(), 1 / tile.Height()}; };
    if (!shown.IsEmpty())
        marks.push_back({.rect = shown, .picture = MarkedPicture{picture.url, {share(shown.min), share(shown.max)}}});
}

void PageHost::draw_borders(litehtml::uint_ptr, const litehtml::borders& borders, const litehtml::position& place,
                            bool) {
    const auto draw = [&](const litehtml::border& side, const Rect& strip) {
        // The styles none and hidden come first in litehtml's list. All others, dotted ones too,
        // are drawn solid.
        if (side.style > litehtml::border_style_hidden) Fill(strip, side.color);
    };
    if (PutUnderBox(borders, RectOf(place))) return;
    const auto& [left, top, right, bottom, corners] = borders;
    const auto [min, max] = RectOf(place);
    // The strips overlap at the corners, where top and bottom lie over left and right.
    draw(left, {min, {min.x + left.width, max.y}});
    draw(right, {{max.x - right.width, min.y}, max});
    draw(top, {{min.x, max.y - top.width}, max});
    draw(bottom, {min, {max.x, min.y + bottom.width}});
}

void PageHost::set_clip(const litehtml::position& place, const litehtml::border_radiuses&, bool, bool) {
    // Each clip is stored already cut by those around it, so Clipped needs only the last, and
    // removing it restores the one before.
    clips.push_back(Clipped(RectOf(place)));
}

void PageHost::del_clip() {
    if (!clips.empty()) clips.pop_back();
}

// The surroundings

litehtml::element::ptr PageHost::create_element(const char* tag, const litehtml::string_map&,
                                                const litehtml::document::ptr& document) {
    // Header cells claim spans too, so both kinds become a TableCell.
    const bool isCell = tag == std::string_view("td") || tag == std::string_view("th");
    return isCell ? std::make_shared<TableCell>(document) : nullptr;
}

void PageHost::get_client_rect(litehtml::position& client) const {
    client = {0, 0, static_cast<int>(viewSize.x), static_cast<int>(viewSize.y)};
}

void PageHost::get_media_features(litehtml::media_features& media) const {
    media.type = litehtml::media_type_screen;
    // Queries about the device get the view's size too, so a page adapts to the view and not to
    // the screen.
    media.width = media.device_width = static_cast<int>(viewSize.x);
    media.height = media.device_height = static_cast<int>(viewSize.y);
    media.color = 8;
    media.resolution = 96;
}

} // namespace orvane
