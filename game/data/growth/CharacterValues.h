#pragma once

namespace orvane {

class CharacterData;

// The three numbers that screens show of a character, taken together to compare them before and after a change.
struct CharacterValues {
    static CharacterValues Of(const CharacterData& character);
    static CharacterValues AtLevel(const CharacterData& character, int level);
    static CharacterValues AfterLimitBreak(const CharacterData& character);

    bool operator==(const CharacterValues&) const = default;

    int hp = 0;
    int attack = 0;
    int speed = 0;
};

} // namespace orvane
