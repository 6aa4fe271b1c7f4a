#pragma once

#include "engine/ui/page/Page.h"

#include <litehtml/litehtml.h>

#include <deque>
#include <set>

namespace orvane {

// What litehtml needs of the engine: fonts, the page's files, and somewhere to draw. One pixel of a page is one unit.
class PageHost final : public litehtml::document_container {
public:
    PageHost(const PageSource& source, Vec2 viewSize) : baseUrl(source.url), source(source), viewSize(viewSize) {}

    // Pages count y downwards.
    static Rect RectOf(const litehtml::position& place);

    std::string baseUrl;
    std::vector<PageMark> marks; // What was drawn.
    // The addresses of the files that were asked for in vain.
    std::set<std::string> missingSheets;
    std::set<std::string> missingPictures;

    // Text.
    litehtml::uint_ptr create_font(const char* face, int size, int weight, litehtml::font_style italic,
                                   unsigned decoration, litehtml::font_metrics* metrics) override;
    void delete_font(litehtml::uint_ptr) override {}
    int text_width(const char* text, litehtml::uint_ptr font) override;
    void split_text(const char* text, const std::function<void(const char*)>& onWord,
                    const std::function<void(const char*)>& onSpace) override;
    void transform_text(std::string& text, litehtml::text_transform transform) override;
    int pt_to_px(int points) const override { return points * 4 / 3; }
    int get_default_font_size() const override { return static_cast<int>(TextStyle{}.size); }
    const char* get_default_font_name() const override { return "sans-serif"; }

    // Files.
    void set_base_url(const char* url) override;
    void import_css(std::string& text, const std::string& url, std::string& base) override;
    void load_image(const char* address, const char* base, bool) override { PictureAt(address, base); }
    void get_image_size(const char* address, const char* base, litehtml::size& size) override;

    // Drawing.
    void draw_text(litehtml::uint_ptr, const char* text, litehtml::uint_ptr font, litehtml::web_color color,
                   const litehtml::position& place) override;
    void draw_list_marker(litehtml::uint_ptr, const litehtml::list_marker& marker) override;
    void draw_background(litehtml::uint_ptr, const litehtml::background_paint& paint) override;
    void draw_borders(litehtml::uint_ptr, const litehtml::borders& borders, const litehtml::position& place,
                      bool) override;
    void set_clip(const litehtml::position& place, const litehtml::border_radiuses&, bool, bool) override;
    void del_clip() override;

    // The surroundings.
    void get_client_rect(litehtml::position& client) const override;
    void get_media_features(litehtml::media_features& media) const override;
    void get_language(std::string& language, std::string&) const override { language = "ja"; }

    // A view has no title bar and no cursor, and finds its links by itself.
    void set_caption(const char*) override {}
    void set_cursor(const char*) override {}
    void link(const litehtml::document::ptr&, const litehtml::element::ptr&) override {}
    void on_anchor_click(const char*, const litehtml::element::ptr&) override {}

    // Null leaves the element to litehtml.
    litehtml::element::ptr create_element(const char* tag, const litehtml::string_map& attributes,
                                          const litehtml::document::ptr& document) override;

private:
    struct Face {
        MarkedWords look; // Without a text.
        unsigned decoration;
    };

    struct Picture {
        std::string url;
        Vec2 size;
    };

    static const Face& FaceOf(litehtml::uint_ptr font) { return *reinterpret_cast<const Face*>(font); }
    // Empty when there is none.
    Picture PictureAt(const char* address, const char* base);
    Rect Clipped(const Rect& rect) const { return clips.empty() ? rect : rect.Intersection(clips.back()); }
    void Fill(const Rect& rect, litehtml::web_color color, const litehtml::border_radiuses& corners = {});
    bool PutUnderBox(const litehtml::borders& borders, const Rect& box);
    bool JoinWords(PageMark& last, const char* text, litehtml::uint_ptr font, Color color, const Rect& rect);

    const PageSource& source;
    const Vec2 viewSize;
    std::deque<Face> faces;         // litehtml holds their addresses.
    std::set<std::string> imported; // The sheets that were taken.
    std::vector<Rect> clips;
};

} // namespace orvane
