#pragma once

// The tweens of a colour.

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/TweenValue.h"

namespace orvane {

class TweenColor : public TweenValue {
public:
    Color FromColor() const { return ToColor(from); }
    Color ToColor() const { return ToColor(to); }
    void SetFromColor(Color color) { from = Value(color); }
    void SetToColor(Color color) { to = Value(color); }

protected:
    static Color ToColor(Vec4 value) { return {value.x, value.y, value.z, value.w}; }
    static Vec4 Value(Color color) { return {color.r, color.g, color.b, color.a}; }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
};

// The colour of an image, and if wanted of what is drawn under another node.
class TweenImage : public TweenColor {
public:
    Handle<Node> targetObject; // The first thing drawn at or below it when the tween's life starts is coloured too,
    bool InChildren = false;   // or all of them.

    void Initialize(Image& image, Color start, Color end, const Tween::Param& parameters);
    Handle<Image> Target() const { return image; }

    void Read(const Attributes& attributes) override;

private:
    void Prepare(Node& target) override;
    void Push(Node& target, Vec4 value) override;

    Handle<Image> image;
    std::optional<std::vector<Handle<Drawable>>> others;
};

class TweenText : public TweenColor {
public:
    void Initialize(Text& text, Color start, Color end, const Tween::Param& parameters);

    void Read(const Attributes& attributes) override;

private:
    void Prepare(Node& target) override;
    void Push(Node& target, Vec4 value) override;

    Handle<Text> text;
};

} // namespace orvane
