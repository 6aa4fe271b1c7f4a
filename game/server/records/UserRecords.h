#pragma once

#include <cstdint>
#include <vector>

// What a player owns. Members that end in `_flag` are 0 or 1.
namespace orvane::api {

struct UserWeaponSkill {
    std::int64_t user_weapon_skill_id = 0;
    std::int64_t user_id = 0;
    std::int64_t user_weapon_id = 0;
    int weapon_skill_id = 0;
};

struct UserWeapon {
    std::int64_t user_weapon_id = 0;
    std::int64_t user_id = 0; // owner
    int weapon_id = 0;
    std::int64_t user_character_id = 0; // character that equips it; 0 = none
    std::int64_t get_time = 0;
    int lock_flag = 0;
    int new_flag = 0;
    int sale_amount = 0;
    std::vector<UserWeaponSkill> user_weapon_skill;
};

struct UserSkill {
    std::int64_t user_skill_id = 0;
    int slot_number = 0; // 1 to 3
    int skill_id = 0;
    int level = 0;
    std::int64_t user_character_id = 0;
    int unique_flag = 0;
    std::int64_t get_time = 0;
};

struct UserSpecialAttack {
    std::int64_t user_special_attack_id = 0;
    std::int64_t user_character_id = 0;
    int mode = 0; // BATTLE_MODE
    int special_attack_id = 0;
    int level = 0;
};

// A voice that a character has unlocked.
struct UserCharacterVoice {
    int character_voice_id = 0;
};

struct UserCharacter {
    std::int64_t user_character_id = 0;
    std::int64_t user_id = 0; // owner
    int character_id = 0;
    int level = 0;
    int exp = 0;
    int upper_count = 0; // limit breaks
    int friendship = 0;
    int support_action_id = 0;
    int leader_skill_id = 0;
    std::int64_t get_time = 0;
    int helper_flag = 0; // registered as the player's helper
    int new_flag = 0;
    int quest_party_no = 0; // 0 = in no party
    int pvp_party_no = 0;
    std::vector<UserSpecialAttack> special_attacks;
    std::vector<UserSkill> skills;
    UserWeapon weapon; // none when its `user_weapon_id` is 0
    std::vector<UserCharacterVoice> voice_list;
    int novel_state = 0; // CHARACTER_NOVEL_STATE
};

struct UserGuardian {
    std::int64_t user_guardian_id = 0;
    std::int64_t user_id = 0;
    int guardian_id = 0;
    int level = 0;
    int exp = 0;
    int shield = 0;
    int shield_ability_id = 0;
    int charge_ability_id = 0;
    int accel_ability_id = 0;
    int defense_ability_id = 0;
    int upper_count = 0;
    std::int64_t get_time = 0;
    int new_flag = 0;
    int quest_party_no = 0; // 0 = in no party
    int pvp_party_no = 0;
};

// A gear ability that a guardian has learned.
struct UserGuardianAbility {
    std::int64_t user_guardian_ability_id = 0;
    std::int64_t user_id = 0;
    int guardian_id = 0; // guardian it belongs to
    int guardian_ability_id = 0;
};

struct UserItem {
    std::int64_t user_item_id = 0;
    int item_id = 0;
    int number = 0; // count held
    std::int64_t limit_time = 0;
    int status = 0;
};

struct UserMaterial {
    std::int64_t user_material_id = 0;
    int material_id = 0;
    int number = 0;
};

struct UserGoods {
    std::int64_t user_goods_id = 0;
    int goods_id = 0;
    int number = 0;
    std::int64_t limit_time = 0;
};

// The change of possessions that most answers carry. Characters, guardians and weapons are whole records; the `number`
// of a material, item or goods is a count to ADD, unlike in every other list.
struct UpdateUser {
    std::vector<UserCharacter> user_character_list;
    std::vector<UserGuardian> user_guardian_list;
    std::vector<UserWeapon> user_weapon_list;
    std::vector<UserGuardianAbility> user_guardian_ability_list;
    std::vector<UserSpecialAttack> user_special_attack_list;
    std::vector<UserMaterial> user_material_list;
    std::vector<UserItem> user_item_list;
    std::vector<UserGoods> user_goods_list;
};

struct UserPartyMember {
    std::int64_t user_character_id = 0;
    int character_id = 0;
    int position = 0; // 0 to 2 main, 3 to 5 support
};

struct UserPartyQuest {
    std::int64_t user_id = 0;
    int party_no = 0;
    std::vector<UserPartyMember> main_member_list;
    std::vector<UserPartyMember> support_member_list;
    std::int64_t user_guardian_id = 0; // 0 = none
    int guardian_id = 0;
};
using UserPartyPvp = UserPartyQuest;

// The seven ids of a party to save; 0 for an empty slot.
struct RequestParamPartyMember {
    std::int64_t main1_user_character_id = 0;
    std::int64_t main2_user_character_id = 0;
    std::int64_t main3_user_character_id = 0;
    std::int64_t support1_user_character_id = 0;
    std::int64_t support2_user_character_id = 0;
    std::int64_t support3_user_character_id = 0;
    std::int64_t user_guardian_id = 0;
};
using PartyMember = RequestParamPartyMember;

// Materials to use up.
struct RequestParamMaterial {
    int material_id = 0;
    int number = 0;
};
using Material = RequestParamMaterial;

} // namespace orvane::api
