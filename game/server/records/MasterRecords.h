/*
 * Describes characters, skills, weapons, guardians, goods, challenges and novels as plain values
 * without methods or pointers. Records refer to one another by integer id, so following a link
 * means finding the record with that id. Many have a counterpart with the prefix Cache and more
 * columns; the two are unrelated types, and a member added to one does not reach the other. An
 * unset number reads as 0, just like a real zero.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Master data that single answers carry about their own subject. The tables that the client keeps are in
// MasterTables.h.
namespace orvane::api {

// Narrower than CacheMasterCharacter: among others, the starting level, character type, voice
// path, clan flag and PvP role are missing here.
struct MasterCharacter {
    int character_id = 0;
    int no = 0;
    std::string resource_path;
    std::string name;
    std::string name_reading;
    std::string name_en;
    std::string nickname;
    std::string nickname_reading;
    std::string nickname_en;
    std::string short_name;
    std::string short_name_reading;
    std::string short_name_en;
    int world_id = 0;
    std::string flavor_text;
    std::string message_json;
    int demon_flag = 0;
    int rarity = 0;
    int level_max = 0;
    int upper_limit = 0;
    int exp = 0;
    int growth_group_id = 0;
    int attribute = 0; // ATTRIBUTE
    int attribute_sub = 0;
    int weapon_category = 0; // WEAPON_CATEGORY
    int weapon_available = 0;
    int hp = 0;
    int hp_max = 0;
    int attack = 0;
    int attack_max = 0;
    // Has no partner ending in _max, unlike hp, attack and speed, so code that handles the pairs
    // alike must treat defense apart.
    int defense = 0;
    int speed = 0;
    int speed_max = 0;
    int support_action_id = 0;
    int leader_skill_id = 0;
    // JSON text that has to be parsed before an id can be compared, while support_action_id and
    // leader_skill_id can be used as they stand.
    std::string special_attack_id_json;
    int mode_of_bullet_time = 0;
    int skill_equip_number = 0;
    std::string skill_id_json;
    std::string illustrator;
    std::string voice_actor;
};

// Has no level and no text about its effect; CacheMasterSkillDetail holds those for each skill_id
// and level.
struct MasterSkill {
    int skill_id = 0;
    std::string resource_path;
    int sort_order = 0;
    std::string name;
    int unique_flag = 0;
};

struct MasterSpecialAttack {
    int special_attack_id = 0;
    std::string resource_path;
    int sort_order = 0;
    int mode = 0;
    std::string name;
};

struct MasterSupportAction {
    int support_action_id = 0;
    int sort_order = 0;
    std::string name;
    std::string flavor_text;
};

// Holds no effect values, only buff_group_id, which CacheMasterBuff rows share. The target members
// stand here and not in the buffs.
struct MasterLeaderSkill {
    int leader_skill_id = 0;
    int sort_order = 0;
    std::string name;
    std::string flavor_text;
    int target_type = 0;
    int target_attribute = 0;
    int target_weapon_category = 0;
    int buff_group_id = 0;
};

struct WeaponSkillBuff {
    int type = 0;
    int value = 0;
};

struct MasterWeaponSkillDetail {
    std::vector<WeaponSkillBuff> weapon_skill_buff;
    int unique_type = 0;
    int unique_id = 0;
};

// Nested three deep: a skill owns its details, and each detail owns its buffs. The tables keep the
// same matter flat, as CacheMasterWeaponSkillDetail rows that point back by weapon_skill_id and
// name a buff_group_id in place of the list.
struct MasterWeaponSkill {
    int weapon_skill_id = 0;
    std::string resource_path;
    std::string name;
    std::string flavor_text;
    int skill_type = 0;
    std::vector<MasterWeaponSkillDetail> weapon_skill_effect;
};

struct MasterWeapon {
    int weapon_id = 0;
    std::string resource_path;
    int weapon_category = 0; // WEAPON_CATEGORY
    int rarity = 0;
    std::string name;
    std::string flavor_text;
    int attack = 0;
    int sale_amount = 0;
    // 0 for a weapon that is dedicated to nobody, as in CacheMasterWeapon.
    int character_id = 0;
};

struct MasterGuardian {
    int guardian_id = 0;
    std::string resource_path;
    int sort_order = 0;
    std::string name;
    std::string name_reading;
    std::string name_en;
    std::string nickname;
    std::string nickname_reading;
    std::string nickname_en;
    std::string short_name;
    std::string short_name_reading;
    std::string short_name_en;
    int world_id = 0;
    std::string flavor_text;
    int level = 0;
    int level_max = 0;
    int upper_limit = 0;
    int exp = 0;
    int growth_group_id = 0;
    int attribute = 0; // ATTRIBUTE
    int attribute_sub = 0;
    int hp = 0;
    int hp_max = 0;
    int shield_ability_id = 0;
    int charge_ability_id = 0;
    int accel_ability_id = 0;
    std::string illustrator;
    std::string voice_actor;
};

struct MasterGuardianAbility {
    int guardian_ability_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string name;
    std::string flavor_text;
    int sort_order = 0;
    int mode = 0;
    int target_type = 0;
    int target_attribute = 0;
    int target_weapon_category = 0;
    int buff_group_id = 0;
};

// Belongs to a growth group and not to one guardian, so guardians with the same growth_group_id
// share these rows.
struct MasterGuardianGrowth {
    int guardian_growth_id = 0;
    int growth_group_id = 0;
    int level = 0;
    int required_exp = 0;
    int add_hp = 0;
    int guardian_ability_id = 0;
};

struct MasterItem {
    int item_id = 0;
    std::string resource_path;
    std::string name;
    std::string description;
    int effect_type = 0;
    int effect = 0;
};

struct MasterMaterial {
    int material_id = 0;
    std::string resource_path;
    int rarity = 0;
    std::string name;
    std::string description;
    int effect_type = 0;
    int effect = 0;
};

struct MasterGoods {
    int goods_id = 0;
    std::string resource_path;
    int goods_type = 0;
    std::string name;
    std::string description;
    int effect_type = 0;
    int effect = 0;
};

struct MasterChallenge {
    int challenge_id = 0;
    std::string defined_name;
    std::string resource_path;
    int sort_order = 0;
    int category = 0;
    int challenge_type = 0;
    std::string name;
    int norm = 0;
    int repeat_flag = 0;
    int repeat_count = 0;
    int pre_challenge_id = 0;
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
    int reward_get_limit = 0;
};

// Points to its challenge by challenge_id and is not nested in it, so one challenge can have
// several rewards.
struct MasterRewardChallenge {
    int reward_challenge_id = 0;
    int challenge_id = 0;
    int first_time_flag = 0;
    int resource_type = 0; // RESOURCE_TYPE
    // Means something only together with resource_type: the same number under another type is
    // another thing.
    int resource_id = 0;
    std::string name;
    int number = 0;
};

struct MasterGradePvp {
    int grade_pvp_id = 0;
    int grade = 0; // GRADE_PVP
    std::string name;
    // 64 bits wide, unlike the grade beside it; do not pass it through an int.
    std::int64_t grade_point = 0;
};

struct MasterNovel {
    int novel_id = 0;
    std::string resource_path;
    std::string volume_resource_path;
    std::string chapter_name;
    std::string novel_name;
    std::string unlock_text;
    int quest_id = 0;
    // part stands before chapter here but after it in CacheMasterNovel. Both are int, so copying
    // by position would swap them without an error.
    int part = 0;
    int chapter = 0;
    int volume = 0;
    int price = 0;
    int resource_type = 0; // RESOURCE_TYPE
    int resource_id = 0;
    int number = 0;
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
};

} // namespace orvane::api
