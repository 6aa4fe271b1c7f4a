/*
 * Gathers HP, attack and speed from `CharacterStatusCalculator` into one value, for a character as
 * it stands, at another level or after one more limit break. Nothing is stored, so two results can
 * be compared to see what a change brings.
 */
#include "game/data/growth/CharacterValues.h"

#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
#include "game/data/growth/CharacterStatusCalculator.h"

namespace orvane {

using Calculator = CharacterStatusCalculator;

CharacterValues CharacterValues::Of(const CharacterData& character) {
    return {Calculator::GetCharacterHp(character), Calculator::GetCharacterAttack(character),
            Calculator::GetCharacterSpeed(character)};
}

CharacterValues CharacterValues::AtLevel(const CharacterData& character, int level) {
    // The growth row is found once for all three values. It has to exist for this level, since its
    // additions are read right away.
    const auto growth = GrowthAt(*character.MasterData(), level);
    return {Calculator::GetCharacterLevelUpHp(character, growth->add_hp),
            Calculator::GetCharacterLevelUpAttack(character, growth->add_attack),
            Calculator::GetCharacterLevelUpSpeed(character, growth->add_speed)};
}

CharacterValues CharacterValues::AfterLimitBreak(const CharacterData& character) {
    return {Calculator::GetCharacterLimitBreakHp(character), Calculator::GetCharacterLimitBreakAttack(character),
            Calculator::GetCharacterLimitBreakSpeed(character)};
}

} // namespace orvane
