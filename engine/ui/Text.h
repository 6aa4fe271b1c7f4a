#pragma once

#include "engine/base/Markup.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/TextStyle.h"

#include <memory>

namespace orvane {

class TextLayout;

// Shows a text in its node's rectangle. Touches pass through it.
class Text : public Drawable {
public:
    // Answers the `key` attribute of templates. One constant in a source file of the game installs it:
    //     const Text::KeySource keys(&LookUp);
    struct KeySource {
        explicit KeySource(Markup (*lookUp)(std::string_view key));
    };

    Text();
    ~Text() override;

    // Letter for letter.
    void SetText(std::string_view text) { SetText(Markup::Plain(text)); }
    // With the tags <color=#RRGGBB>, <color=#RRGGBBAA>, <size=30>, <b>, <i> and <lt>; any other is shown as it stands.
    void SetText(Markup text);
    std::string GetText() const { return markup.PlainText(); } // What a reader sees.
    const Markup& GetMarkup() const { return markup; }

    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& value);
    float FontSize() const { return style.size; }
    void SetFontSize(float size);
    void SetAlign(TextAlign align);
    void SetWrap(bool wrap);

    // What the text needs at its full font size: its widest line unwrapped, and its height in the node's width.
    Vec2 PreferredSize() const;

    // For editing. An index counts the characters (code points) that a reader sees; places lie around the pivot.
    Rect CaretRect(int index) const; // Before that character: as high as its line, and without width.
    int IndexAt(Vec2 point) const;   // Of the nearest caret.

    void Read(const Attributes& attributes) override;
    void OnEnable() override;
    void OnShapeChanged() override;
    void OnLayout() override;
    void Draw(Painter& painter) override;

private:
    void Invalidate();
    const TextLayout& Layout() const;

    Markup markup;
    TextStyle style;
    bool fitsWidth = false; // The node keeps the preferred size on that axis.
    bool fitsHeight = false;
    mutable std::unique_ptr<TextLayout> layout; // Made when first needed.
};

} // namespace orvane
