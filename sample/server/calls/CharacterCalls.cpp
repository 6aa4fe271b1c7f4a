/*
 * Answers a player's requests about their characters: listing them, raising experience, skills,
 * special attacks and limits, moving weapons between them, and choosing the one to lend. A typical
 * handler finds the row in call.player by the id in the request, checks the request against the
 * master tables, spends the cost and then changes the row in place. OwnCharacter and OwnTalent
 * return references into the player's own lists, so an assignment through them alters the player
 * held by the call. Handlers that answer with the changed character pass it through Equipped last,
 * so the client sees the new state.
 */
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "sample/server/Growth.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::MATERIAL_EFFECT_TYPE;

// Searches only the caller's characters, so an id that belongs to another player is not found. The
// reference points into the vector itself and holds only while no character is added or removed.
UserCharacter& OwnCharacter(Call& call, std::int64_t id) {
    return RequireRow(call.player.characters, &UserCharacter::user_character_id, id);
}

// A skill or special attack, whichever character has it.
template <class Talent>
Talent& OwnTalent(Call& call, std::vector<Talent> UserCharacter::* list, std::int64_t Talent::* key, std::int64_t id) {
    // Talents lie inside their characters, so the search goes from one character to the next and
    // stops at the first that has the id. The two member pointers choose the list and the key,
    // which lets skills and special attacks share this code.
    for (UserCharacter& character : call.player.characters)
        if (Talent* talent = FindRow(character.*list, key, id)) return *talent;
    throw Rejection{ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "指定されたデータが見つかりません。"};
}

// The table says what the next level costs, whatever the request offers.
template <class Row> std::vector<UserMaterial> BuyNextLevel(Call& call, int& level, const std::vector<Row>& costs) {
    // The costs must already be narrowed to one skill or attack, since only the level is matched
    // here. With level at 3, the rows of level 4 are charged, one material for each row.
    std::vector<UserMaterial> left;
    for (const Row& cost : RowsWith(costs, &Row::level, level + 1))
        left.push_back(call.Owned().SpendMaterial(cost.material_id, cost.number));
    // Without a row for the next level the loop has spent nothing and left is empty, which is how
    // the highest level is recognised. level refers to the talent's own field, so it rises only
    // once the materials are paid.
    Require(!left.empty(), ERROR_CODE::FAILED, "すでに最大レベルです。");
    ++level;
    return left;
}

Reply<CharacterGetRequest> GetCharacters(Call& call, const CharacterGetRequest& request) {
    const auto& asked = request.param;
    // A user_id of 0 stands for the caller; the id of somebody else is refused.
    RequireSense(asked.user_id == 0 || asked.user_id == call.player.id);
    const bool wantsSkills = !asked.ignore_master_skill;
    Reply<CharacterGetRequest> reply{
        .master_characters = Abridged{call.master.master_character, !asked.ignore_master_character},
        .master_skills = Abridged{call.master.master_skill, wantsSkills},
        .master_support_actions = Abridged{call.master.master_support_action, wantsSkills},
        .master_leader_skills = Abridged{call.master.master_leader_skill, wantsSkills},
        .master_special_attacks = Abridged{call.master.master_special_attack, wantsSkills}};
    // Both branches give a fresh vector, so the loop below overwrites copies with their equipped
    // form and leaves the player's own rows as they were.
    reply.characters = asked.user_character_id != 0 ? std::vector{OwnCharacter(call, asked.user_character_id)}
                                                    : call.player.characters;
    for (UserCharacter& character : reply.characters) character = call.Owned().Equipped(character);
    return reply;
}

Reply<CharacterAddExpRequest> AddCharacterExperience(Call& call, const CharacterAddExpRequest& request) {
    UserCharacter& character = OwnCharacter(call, request.param.user_character_id);
    const auto& master = MasterOf(call.master, character);
    const Meal meal = SpendOnExperience(call, request.param.materials, MATERIAL_EFFECT_TYPE::CHARACTER_EXP);
    // Growth rows are shared through growth_group_id, so only those of this character's group may
    // reach GainExperience, along with the character's own level_max.
    const auto growth = RowsWith(call.master.master_character_growth, &CacheMasterCharacterGrowth::growth_group_id,
                                 master.growth_group_id);
    GainExperience(character, meal.exp, growth, master.level_max);
    NoteDeed(call, {CHARACTER_CHALLENGE_TYPE::LEVEL_UP, character.character_id});
    return {.character = call.Owned().Equipped(character),
            .master_character = Abridged{master},
            .user_material = meal.left};
}

Reply<CharacterEditSkillRequest> GiveSkill(Call& call, const CharacterEditSkillRequest& request) {
    const auto& asked = request.param;
    UserCharacter& character = OwnCharacter(call, asked.user_character_id);
    const auto& master = MasterOf(call.master, character);
    const auto& material =
        RequireRow(call.master.master_material, &CacheMasterMaterial::material_id, asked.material_id);
    // The effect of such a material is read as a skill id below. Without this check the effect of
    // some other kind of material would be looked up as if it were a skill.
    RequireSense(material.effect_type == MATERIAL_EFFECT_TYPE::CHARACTER_SKILL_EQUIP);
    // Slots count from 1: with skill_equip_number at 3, slots 1 to 3 are accepted, and 0 or 4 is
    // refused.
    RequireSense(asked.slot_number >= 1 && asked.slot_number <= master.skill_equip_number);
    const auto& skill = RequireRow(call.master.master_skill, &CacheMasterSkill::skill_id, material.effect);

    // Null means an allowed slot that is still empty, for which a row is added below. A filled
    // slot is overwritten in place unless its skill is unique, so no second row appears for the
    // same slot.
    UserSkill* slot = FindRow(character.skills, &UserSkill::slot_number, asked.slot_number);
    Require(!slot || !slot->unique_flag, ERROR_CODE::FAILED, "固有スキルは変更できません。");
    // Paid after the checks above, so a request they refuse costs nothing. The row then gets a new
    // user_skill_id and level 1: the levels of a replaced skill are lost, and its old id no longer
    // finds anything in EnhanceSkill.
    const UserMaterial left = call.Owned().SpendMaterial(asked.material_id, 1);
    (slot ? *slot : character.skills.emplace_back()) = {.user_skill_id = call.player.NewId(),
                                                        .slot_number = asked.slot_number,
                                                        .skill_id = skill.skill_id,
                                                        .level = 1,
                                                        .user_character_id = character.user_character_id,
                                                        .unique_flag = skill.unique_flag,
                                                        .get_time = call.now};
    return {.character = call.Owned().Equipped(character),
            .master_character = Abridged{master},
            .master_skill = Abridged{skill},
            .user_material = {left}};
}

Reply<CharacterEnhanceSkillRequest> EnhanceSkill(Call& call, const CharacterEnhanceSkillRequest& request) {
    UserSkill& skill = OwnTalent(call, &UserCharacter::skills, &UserSkill::user_skill_id, request.param.user_skill_id);
    // BuyNextLevel raises skill.level through its reference, so the user_skill in the reply
    // already has the new level.
    const auto left =
        BuyNextLevel(call, skill.level,
                     RowsWith(call.master.master_skill_enhance, &CacheMasterSkillEnhance::skill_id, skill.skill_id));
    return {.user_skill = skill,
            .master_skill = Abridged{RequireRow(call.master.master_skill, &CacheMasterSkill::skill_id, skill.skill_id)},
            .user_material = left};
}

Reply<CharacterEnhanceSpecialAttackRequest> EnhanceSpecialAttack(Call& call,
                                                                 const CharacterEnhanceSpecialAttackRequest& request) {
    UserSpecialAttack& attack =
        OwnTalent(call, &UserCharacter::special_attacks, &UserSpecialAttack::user_special_attack_id,
                  request.param.user_special_attack_id);
    // Costs and master row are keyed by special_attack_id, the kind of attack;
    // user_special_attack_id only names the player's own row.
    const int id = attack.special_attack_id;
    const auto costs =
        RowsWith(call.master.master_special_attack_enhance, &CacheMasterSpecialAttackEnhance::special_attack_id, id);
    const auto left = BuyNextLevel(call, attack.level, costs);
    const auto& master =
        RequireRow(call.master.master_special_attack, &CacheMasterSpecialAttack::special_attack_id, id);
    return {.user_special_attack = attack, .master_special_attack = Abridged{master}, .user_material = left};
}

// A character's own rows replace those of its rarity.
int LimitBreakCost(const MasterPack& tables, const CacheMasterCharacter& master, int materialId) {
    using Own = CacheMasterCharacterLimitBreakExtra;
    using Common = CacheMasterCharacterLimitBreakDefault;
    // One own row is enough to set the whole default list aside. If the character has a row for
    // material 7 only, while its rarity has rows for 7 and 8, material 8 is not accepted.
    const auto own = RowsWith(tables.master_character_limit_break_extra, &Own::character_id, master.character_id);
    if (!own.empty()) return RequireRow(own, &Own::material_id, materialId).number;
    const auto common = RowsWith(tables.master_character_limit_break_default, &Common::rarity, master.rarity);
    return RequireRow(common, &Common::material_id, materialId).number;
}

Reply<CharacterLimitBreakRequest> BreakCharacterLimit(Call& call, const CharacterLimitBreakRequest& request) {
    const auto& asked = request.param;
    UserCharacter& character = OwnCharacter(call, asked.user_character_id);
    const auto& master = MasterOf(call.master, character);
    // With an upper_limit of 4, an upper_count of 3 still passes and becomes 4, and the next
    // request is refused.
    Require(character.upper_count < master.upper_limit, ERROR_CODE::FAILED, "これ以上限界突破できません。");
    // The amount must equal the table's exactly, so the number spent below is the right cost even
    // though it is taken from the request.
    RequireSense(asked.number == LimitBreakCost(call.master, master, asked.material_id));
    const UserMaterial left = call.Owned().SpendMaterial(asked.material_id, asked.number);
    ++character.upper_count;
    NoteDeed(call, {CHALLENGE_TYPE::LIMIT_BREAK_CHARACTER, character.character_id});
    return {
        .character = call.Owned().Equipped(character), .master_character = Abridged{master}, .user_material = {left}};
}

// The answer also has the weapon that was put down, and the character from whom the new one was taken.
Reply<CharacterEquipWeaponRequest> EquipWeapon(Call& call, const CharacterEquipWeaponRequest& request) {
    const auto& asked = request.param;
    const UserCharacter& character = OwnCharacter(call, asked.user_character_id);
    Reply<CharacterEquipWeaponRequest> reply;
    // The weapon holds the link, not the character, so what a character carries is found by
    // searching the weapons for its id. For a request with weapon 0, clearing this link is the
    // whole change.
    if (UserWeapon* held = FindRow(call.player.weapons, &UserWeapon::user_character_id, character.user_character_id)) {
        held->user_character_id = 0;
        // Equipping the weapon already in hand puts nothing down. Its owner was set to 0 just
        // above, so the test for a former owner below does not name this same character either.
        if (held->user_weapon_id != asked.user_weapon_id) reply.detached_user_weapon = *held;
    }
    if (asked.user_weapon_id != 0) {
        UserWeapon& weapon = RequireRow(call.player.weapons, &UserWeapon::user_weapon_id, asked.user_weapon_id);
        const auto& master = MasterOf(call.master, weapon);
        Require(master.weapon_category == MasterOf(call.master, character).weapon_category, ERROR_CODE::FAILED,
                "この武器は装備できません。");
        // Has to come before the next line, which overwrites the record of who carried the weapon.
        if (weapon.user_character_id != 0) reply.detached_user_character = OwnCharacter(call, weapon.user_character_id);
        weapon.user_character_id = character.user_character_id;
        reply.user_weapon = weapon;
    }
    reply.user_character = call.Owned().Equipped(character);
    return reply;
}

// A player lends one character at a time.
Reply<QuestHelperRegisterRequest> RegisterHelper(Call& call, const QuestHelperRegisterRequest& request) {
    UserCharacter& character = OwnCharacter(call, request.param.user_character_id);
    Reply<QuestHelperRegisterRequest> reply;
    // Looked up before the new flag is set, or the search could return the character just chosen.
    // If that one is the helper already, nothing is released.
    UserCharacter* former = FindRow(call.player.characters, &UserCharacter::helper_flag, 1);
    if (former && former != &character) {
        // Cleared before the copy is made, so the released character reaches the client with its
        // flag at 0.
        former->helper_flag = 0;
        reply.release_user_character = call.Owned().Equipped(*former);
    }
    character.helper_flag = 1;
    reply.user_character = call.Owned().Equipped(character);
    return reply;
}

UpdateUserOnly RemoveCharacterMark(Call& call, const CharacterRemoveNewFlagRequest& request) {
    ClearNewMarks(call.player.characters, &UserCharacter::user_character_id, request.param.user_character_id);
    return {};
}

// GetCharacters leaves the player unchanged and is the one handler wrapped in Reads; the others
// alter the player's characters or weapons.
const Routes characterRoutes{Reads(GetCharacters), AddCharacterExperience, GiveSkill,
                             EnhanceSkill,         EnhanceSpecialAttack,   BreakCharacterLimit,
                             EquipWeapon,          RemoveCharacterMark,    RegisterHelper};

} // namespace
} // namespace orvane::sample
