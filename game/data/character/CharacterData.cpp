/*
 * Builds a character from a player's record or from a master row, and lets later changes replace
 * its parts. Special attacks and the support action come from the master row first, and a player's
 * record then overrides them. Readers get the objects built here, while `user` holds the raw
 * record, which the setters for skills and special attacks update too so that both agree. Growth
 * is looked up at each request.
 */
#include "game/data/character/CharacterData.h"

#include "game/data/character/CharacterGrowth.h"
#include "game/data/master/IdList.h"
#include "game/data/master/MasterContainer.h"
#include "game/server/AppTime.h"

#include <algorithm>
#include <array>
#include <ranges>

namespace orvane {
namespace {

using CommonConstant::BATTLE_MODE;

constexpr std::array intToMode{BATTLE_MODE::ACCEL, BATTLE_MODE::CHARGE, BATTLE_MODE::SHIELD, BATTLE_MODE::BULLET_TIME};

bool HasSlot(const auto& slots, int slot) {
    return slot >= 0 && slot < std::ssize(slots);
}

// Puts `record` in the place of the entry with the same `key`, or at the end.
template <class Record> void Replace(std::vector<Record>& list, const Record& record, int Record::* key) {
    const auto held = std::ranges::find(list, record.*key, key);
    if (held == list.end())
        list.push_back(record);
    else
        *held = record;
}

// The weapon inside a character's record, not a copy: a character rebuilt from that record stores its weapon again,
// and must not bring back a new mark that the player has cleared.
Shared<api::UserWeapon> WeaponWithin(Shared<api::UserCharacter> record) {
    // The deleter frees nothing, as the weapon is part of the record. By holding `record` it keeps
    // the whole record alive for as long as the weapon pointer is in use.
    return std::shared_ptr<api::UserWeapon>(&record->weapon, [record](api::UserWeapon*) {});
}

} // namespace

CharacterData::CharacterData(MasterRow<api::CacheMasterCharacter> row)
    : master(std::move(row)),
      getDatetime(AppTime::GetServerTimeToDateTime(DateTimeKind::Unspecified)),
      skills(skillSlots),
      weapons(1) {
    if (!master) return;
    const auto skillIds = ParseIdList(master->skill_id_json);
    // An id keeps its position: with 5, none, 7 the slots 0 and 2 are filled and slot 1 stays
    // null. Ids after the third are ignored.
    for (int slot = 0; slot < skillSlots && HasSlot(skillIds, slot); ++slot)
        if (skillIds[slot]) skills[slot] = MakeShared<const CharacterSkillData>(*skillIds[slot]);
    TakeAbilitiesFromMaster();
}

// `master` and `getDatetime` are read from `user`, which must therefore stay declared before them:
// members are initialised in the order of declaration. `record` is moved from by then.
CharacterData::CharacterData(api::UserCharacter record)
    : user(MakeShared<api::UserCharacter>(std::move(record))),
      master(MasterContainer::GetCharacterMaster(user->character_id)),
      getDatetime(DateTime::FromUnixSeconds(user->get_time)),
      skills(skillSlots),
      weapons(1) {
    // The record counts slots from 1: number 3 goes to `skills[2]`, while 0 or 4 is skipped.
    for (const auto& skill : user->skills | std::views::take(skillSlots))
        if (skill.slot_number >= 1 && skill.slot_number <= skillSlots)
            skills[skill.slot_number - 1] = MakeShared<const CharacterSkillData>(skill);
    if (user->weapon.user_weapon_id != 0 && MasterContainer::GetWeaponMaster(user->weapon.weapon_id))
        weapons[0] = MakeShared<WeaponData>(WeaponWithin(user));
    // Without a master row the character keeps its skills and weapon, but gets no special attacks,
    // leader skill or support action.
    if (!master) return;

    TakeAbilitiesFromMaster();
    // The player's attack replaces the master row's of the same mode, and modes that the record
    // lacks keep theirs. If the row names none, the record's are ignored.
    if (!master->special_attack_id_json.empty())
        for (const auto& attack : user->special_attacks)
            specialAttacks[attack.mode] = MakeShared<const SpecialAttackData>(attack);
    // Levelling up can upgrade the support action.
    if (user->support_action_id != 0 && MasterContainer::GetSupportActionMaster(user->support_action_id))
        SetSupportAction(user->support_action_id);
}

void CharacterData::TakeAbilitiesFromMaster() {
    for (const auto id : ParseIdList(master->special_attack_id_json)) {
        const auto attack = id.value_or(0) != 0 ? MasterContainer::GetSpecialAttackMaster(*id) : nullptr;
        // `emplace` keeps the first attack of a mode if the row names two.
        if (attack) specialAttacks.emplace(attack->mode, MakeShared<const SpecialAttackData>(*id));
    }
    leaderSkill = MakeShared<const LeaderSkillData>(master->leader_skill_id);
    SetSupportAction(master->support_action_id);
}

void CharacterData::SetEmptyCharacterData() {
    user = nullptr;
    master = nullptr;
}

MasterRow<api::CacheMasterCharacterGrowth> CharacterData::Growth(int level) const {
    return GrowthAt(*master, level);
}

int CharacterData::GetUserCharacterHp(const api::UserCharacter& record) {
    return GrownValue(record, &api::CacheMasterCharacter::hp, &api::CacheMasterCharacterGrowth::add_hp);
}

int CharacterData::GetUserCharacterAttack(const api::UserCharacter& record) {
    const auto weapon =
        record.weapon.user_weapon_id != 0 ? MasterContainer::GetWeaponMaster(record.weapon.weapon_id) : nullptr;
    const int attack =
        GrownValue(record, &api::CacheMasterCharacter::attack, &api::CacheMasterCharacterGrowth::add_attack);
    // The weapon's attack is added after growth: a grown 1200 and a weapon of 150 make 1350. A
    // weapon without a master row adds 0.
    return Sum(attack, weapon ? weapon->attack : 0);
}

MasterRow<api::CacheMasterCharacterType> CharacterData::CharacterType() const {
    return MasterContainer::GetCharacterTypeMaster(CharacterTypeId());
}

std::string CharacterData::WorldName() const {
    const auto world = MasterContainer::GetWorldMaster(WorldId());
    return world ? world->name : "";
}

MasterRows<api::CacheMasterCharacterGrowth> CharacterData::GrowthGroup() const {
    return MasterContainer::GetCharacterGrowthMasterGroupId(GrowthGroupId());
}

void CharacterData::AddUserCharacterVoices(std::vector<api::UserCharacterVoice> voices) {
    user->voice_list.insert(user->voice_list.end(), voices.begin(), voices.end());
}

Shared<const CharacterSkillData> CharacterData::GetCharacterSkill(int slot) const {
    return HasSlot(skills, slot) ? skills[slot] : nullptr;
}

void CharacterData::SetCharacterSkill(const api::UserSkill& record, int slot) {
    if (slot < 0) return;
    const auto skill = MakeShared<const CharacterSkillData>(record);
    // The record's entry is found by `slot_number`, the object by `slot`. With three slots, slot 7
    // lands at index 3, the new end.
    if (user) Replace(user->skills, record, &api::UserSkill::slot_number);
    (HasSlot(skills, slot) ? skills[slot] : skills.emplace_back()) = skill;
}

Shared<const SpecialAttackData> CharacterData::GetSpecialAttack(BATTLE_MODE mode) const {
    const auto found = specialAttacks.find(mode);
    return found == specialAttacks.end() ? nullptr : found->second;
}

Shared<const SpecialAttackData> CharacterData::GetSpecialAttack(int slot) const {
    return HasSlot(intToMode, slot) ? GetSpecialAttack(intToMode[slot]) : nullptr;
}

void CharacterData::SetSpecialAttack(const api::UserSpecialAttack& record) {
    if (user) Replace(user->special_attacks, record, &api::UserSpecialAttack::mode);
    specialAttacks[record.mode] = MakeShared<const SpecialAttackData>(record);
}

void CharacterData::SetSupportAction(int supportActionId) {
    const bool isKnown = MasterContainer::GetSupportActionMaster(supportActionId) != nullptr;
    // An unknown id clears the action, and `SupportActionId` then falls back to the master row's
    // id. Hence the constructor checks a record's id before it calls this.
    supportAction = isKnown ? MakeShared<const SupportActionData>(supportActionId) : nullptr;
}

Shared<WeaponData> CharacterData::GetWeapons(int slot) const {
    return HasSlot(weapons, slot) ? weapons[slot] : nullptr;
}

void CharacterData::SetWeapons(int slot, Shared<WeaponData> weapon) {
    // Changes this object alone: the weapon in the player's record stays as it was.
    if (HasSlot(weapons, slot)) weapons[slot] = std::move(weapon);
}

} // namespace orvane
