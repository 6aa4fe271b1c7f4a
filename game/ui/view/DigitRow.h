#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

#include <cstdint>
#include <map>
#include <string>

namespace orvane {

// A number drawn from sprites that are named by a prefix and the digit. The row is one drawable around its node's
// pivot, so a new number makes no nodes. Touches pass through it.
//
//     <DigitRow name="Hp" prefix="battle_HPnum_" spacing="17" align="right" number="1200"/>
class DigitRow : public Drawable {
public:
    // Which end of the row lies on the pivot.
    enum class Align { Left, Center, Right };

    DigitRow() { SetCatchesTouches(false); }

    // A number below 0 shows as 0.
    void SetNumber(std::int64_t number);
    // Digits and signs, such as "12.35". Any other character keeps a digit's place empty.
    void SetText(std::string value) { text = std::move(value); }
    const std::string& GetText() const { return text; }

    // The sprite of a digit is looked up when it is first needed.
    void SetPrefix(std::string_view value);
    const std::string& Prefix() const { return prefix; }
    void SetSign(char sign, std::string_view spriteName);

    void SetAlign(Align value) { align = value; }
    float Width();

    void Read(const Attributes& attributes) override;
    void Draw(Painter& painter) override;

private:
    const Sprite* SpriteOf(char character);
    float PlaceOf(char character);

    std::string text;
    std::string prefix;
    std::map<char, SpritePtr> sprites;
    float spacing = 0; // From one digit to the next; a narrower sign takes that much less. 0: edge to edge.
    float room = 0;    // A wider row is drawn smaller, to fit; 0 sets no limit.
    Align align = Align::Center;
};

} // namespace orvane
