/*
 * Draws a string as a row of sprites, one for each character. Width and Draw both measure through
 * PlaceOf, which takes the digit 0 as its yardstick, and the sprites come from SpriteOf, which
 * fills the map on demand. No layout is kept between frames, so a new text or alignment needs no
 * further call.
 */
#include "game/ui/view/DigitRow.h"

#include "engine/base/Ascii.h"
#include "engine/draw/Painter.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto digitRowElement = ElementType::Part<DigitRow>("DigitRow");

} // namespace

void DigitRow::SetNumber(std::int64_t number) {
    text = std::to_string(std::max<std::int64_t>(number, 0));
}

void DigitRow::SetPrefix(std::string_view value) {
    if (prefix == value) return;
    prefix = value;
    // Drops the digits so that SpriteOf looks them up under the new prefix; signs stay, as their
    // names do not depend on it.
    std::erase_if(sprites, [](const auto& entry) { return ascii::IsDigit(entry.first); });
}

void DigitRow::SetSign(char sign, std::string_view spriteName) {
    sprites[sign] = Sprite::Named(spriteName);
}

float DigitRow::Width() {
    float width = 0;
    for (const char character : text) width += PlaceOf(character);
    return width;
}

void DigitRow::Read(const Attributes& attributes) {
    using enum Align;
    Drawable::Read(attributes);
    SetPrefix(attributes.String("prefix"));
    spacing = attributes.Float("spacing", spacing);
    room = attributes.Float("room", room);
    align = attributes.Choice("align", {{"left", Left}, {"center", Center}, {"right", Right}}, align);
    text = attributes.String("number");
}

void DigitRow::Draw(Painter& painter) {
    const float width = Width();
    // A row 200 wide with room for 100 is drawn at scale 0.5, while a narrower one keeps its size.
    if (const float scale = room / width; room > 0 && scale < 1)
        painter.SetPlane(Transform::From({}, 0, {scale, scale}));
    float x = align == Align::Left ? 0 : align == Align::Center ? -width / 2 : -width;
    for (const char character : text) {
        const float place = PlaceOf(character);
        if (const Sprite* sprite = SpriteOf(character)) {
            const Vec2 middle{x + place / 2, 0};
            painter.DrawSprite(*sprite, {middle - sprite->Size() / 2, middle + sprite->Size() / 2}, GetColor());
        }
        x += place;
    }
}

const Sprite* DigitRow::SpriteOf(char character) {
    SpritePtr& sprite = sprites[character];
    // A sign is not looked up by prefix: until SetSign names its sprite the entry stays null, and
    // Draw leaves a gap.
    if (!sprite && ascii::IsDigit(character) && !prefix.empty()) sprite = Sprite::Named(prefix + character);
    return sprite.get();
}

float DigitRow::PlaceOf(char character) {
    const Sprite* zero = SpriteOf('0');
    const Sprite* own = SpriteOf(character);
    // Without a sprite for 0 there is no measure, and each place is 0 wide.
    if (!zero) return 0;
    const float width = (own ? own : zero)->Size().x;
    // With spacing 17 and a 0 that is 20 wide, a point 10 wide takes 17 * 10 / 20 = 8.5.
    return spacing > 0 ? spacing * width / zero->Size().x : width;
}

} // namespace orvane
