#pragma once

#include "game/server/records/AccountRecords.h"
#include "game/server/records/UserRecords.h"

#include <span>

namespace orvane {

namespace api {
struct CacheMasterBuff;
}
class CharacterData;

// The HP, attack and speed that screens show; battles have rules of their own. Every value is made in three steps:
//  1. the level value, plus 5 % of it for each limit break;
//  2. plus the percentages of all skills and weapon skills, summed and taken of step 1;
//  3. plus their flat amounts, and in attack the weapon's own.
// A skill counts through one buff only: the one whose id is the skill's buff group.
class CharacterStatusCalculator {
public:
    using Records = std::span<const api::UserCharacter>;

    // As it stands.
    static int GetCharacterHp(const CharacterData& character);
    static int GetCharacterAttack(const CharacterData& character);
    static int GetCharacterSpeed(const CharacterData& character);

    // After one more limit break.
    static int GetCharacterLimitBreakHp(const CharacterData& character);
    static int GetCharacterLimitBreakAttack(const CharacterData& character);
    static int GetCharacterLimitBreakSpeed(const CharacterData& character);

    // At another level, whose growth row adds `growth` to the base.
    static int GetCharacterLevelUpHp(const CharacterData& character, int growth);
    static int GetCharacterLevelUpAttack(const CharacterData& character, int growth);
    static int GetCharacterLevelUpSpeed(const CharacterData& character, int growth);

    // Of a bare record, such as another player's.
    static int GetCharacterHp(const api::UserCharacter& record);
    static int GetCharacterAttack(const api::UserCharacter& record);
    static int GetCharacterSpeed(const api::UserCharacter& record);

    // Of a member of a player's party: its record in `records`, or without any that player's character in
    // `UserContainer`. 0 when there is none.
    static int GetCharacterHp(const api::PlayerPartyCharacter& member, std::int64_t userId, Records records);
    static int GetCharacterAttack(const api::PlayerPartyCharacter& member, std::int64_t userId, Records records);
    static int GetCharacterSpeed(const api::PlayerPartyCharacter& member, std::int64_t userId, Records records);

    // A party's totals. Its supports lend a tenth of their sum: in attack to every main member, in HP once.
    static int CalcPartyHp(const api::PlayerParty& party, std::int64_t userId, Records records);
    static int CalcPartyAtk(const api::PlayerParty& party, std::int64_t userId, Records records);

    // No caller yet, from here on. The second and third step alone: `base` with the skills and the weapon.
    static int GetSkillHp(const CharacterData& character, int base);
    static int GetSkillAttack(const CharacterData& character, int base);
    static int GetSkillSpeed(const CharacterData& character, int base);
    static int GetSkillHp(const api::UserCharacter& record, int base);
    static int GetSkillAttack(const api::UserCharacter& record, int base);
    static int GetSkillSpeed(const api::UserCharacter& record, int base);

    // What a buff adds in percent, and flat; 0 when it is of another type.
    static int HpPercent(const api::CacheMasterBuff& buff);
    static int AttackPercent(const api::CacheMasterBuff& buff);
    static int SpeedPercent(const api::CacheMasterBuff& buff);
    static int HpValue(const api::CacheMasterBuff& buff);
    static int AttackValue(const api::CacheMasterBuff& buff);
    static int SpeedValue(const api::CacheMasterBuff& buff);
};

} // namespace orvane
