/*
 * Defines the rows of the read-only tables and gathers them in MasterPack, which has one list for
 * each server table and one version for all. No row contains another: links run through ids, and a
 * detail, growth or enhance row repeats the id of its parent or group, so one parent can have many
 * such rows. Effects mostly go one step further, through buff_group_id to CacheMasterBuff. The
 * lists are plain vectors, so finding a key takes a search or an index built beside them. The two
 * loading-text rows are not part of the pack.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The rows of the game's read-only tables. A row's first member is its key; members that end in `_json` hold JSON text;
// nothing reads `status`.
namespace orvane::api {

// Map also has a bgm_id, which is a key and not a position in master_bgm.
struct CacheMasterBgm {
    int bgm_id = 0;
    std::string name;
    int bgm_type = 0; // BGM_TYPE
    int world_id = 0;
    std::string resource_path;
    int status = 0;
};

// Other tables name buff_group_id and not buff_id, so one skill or attack can bring several buffs.
// If rows 1 and 2 both have group 7, whatever names group 7 gets both; a search that stops at the
// first match loses one.
struct CacheMasterBuff {
    int buff_id = 0;
    int buff_group_id = 0;
    int kind = 0;
    int type = 0; // BUFF_TYPE
    int value = 0;
    int status = 0;
};

// Holds what is the same for everyone who owns the character. Values by level are in
// CacheMasterCharacterGrowth, found by growth_group_id and not by character_id.
struct CacheMasterCharacter {
    int character_id = 0;
    std::string defined_name;
    int no = 0;
    // Several characters can share one type. The birthday is stored with the type, so it is the
    // same for all of them.
    int character_type_id = 0;
    std::string resource_path;
    std::string resource_voice_path;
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
    int friendship = 0;
    std::string message_json;
    int clan_flag = 0;
    int demon_flag = 0;
    int rarity = 0;
    int level = 0;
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
    int defense = 0;
    int speed = 0;
    int speed_max = 0;
    int support_action_id = 0;
    std::string support_correction_ability_json;
    int leader_skill_id = 0;
    // JSON text, to be parsed before CacheMasterSpecialAttack can be searched; a plain integer
    // comparison works only for the ids outside the _json members.
    std::string special_attack_id_json;
    int mode_of_bullet_time = 0;
    int skill_equip_number = 0;
    std::string skill_id_json;
    int character_pvp_role_id = 0;
    std::string illustrator;
    std::string voice_actor;
    int status = 0;
};

// One row for each level of a growth group, shared by the characters that name the group.
struct CacheMasterCharacterGrowth {
    int character_growth_id = 0;
    int growth_group_id = 0;
    int level = 0;
    // With level 2 at 100 and level 3 at 250, a character with 180 is level 2, and one with
    // exactly 250 is level 3. As these are totals, adding them up over the levels would count
    // experience twice.
    int required_exp = 0; // the total at which this level is reached
    int add_hp = 0;
    int add_attack = 0;
    int add_defense = 0;
    int add_speed = 0;
    int status = 0;
};

// Chosen by rarity, so one set of rows serves every character of that rarity.
struct CacheMasterCharacterLimitBreakDefault {
    int character_limit_break_default_id = 0;
    int rarity = 0;
    int material_id = 0;
    int number = 0;
    int status = 0;
};

// Has the shape of the default row, but names a single character in place of a rarity. As both are
// int, mixing up the two lookups would still compile.
struct CacheMasterCharacterLimitBreakExtra {
    int character_limit_break_extra_id = 0;
    int character_id = 0;
    int material_id = 0;
    int number = 0;
    int status = 0;
};

// Characters point here by character_pvp_role_id, so several can share a role, and a change to one
// row reaches them all.
struct CacheMasterCharacterPvpRole {
    int character_pvp_role_id = 0;
    int role = 0;
    int role_rate = 0;
    int special_attack_id = 0;
    int special_attack_rate = 0;
    int status = 0;
};

struct CacheMasterCharacterType {
    int character_type_id = 0;
    std::string defined_name;
    int no = 0;
    std::string name;
    std::string flavor_text;
    // Month and day without a year, as numbers that can be compared with a date; birthday_disp is
    // text and not fit for that.
    int birthday_month = 0;
    int birthday_day = 0;
    std::string birthday_disp;
    int status = 0;
};

// One line of speech of one character. A character has many rows, told apart by situation,
// condition and schedule.
struct CacheMasterCharacterVoice {
    int character_voice_id = 0;
    int character_id = 0;
    std::string defined_name;
    std::string voice_name; // the cue name
    int situation = 0;      // CHARACTER_VOICE_SITUATION
    std::string condition_json;
    // Any other value is the key of a CacheMasterCharacterVoiceSchedule row, which holds the times
    // in full.
    int character_voice_schedule_id = 0; // 0 = at any time
    std::string start_time;
    std::string end_time;
    int initial_flag = 0;
    int status = 0;
};

struct CacheMasterCharacterVoiceSchedule {
    int character_voice_schedule_id = 0;
    int character_voice_schedule_type = 0; // CHARACTER_VOICE_SCHEDULE_TYPE
    int situation = 0;                     // CHARACTER_VOICE_SITUATION
    int character_id = 0;
    // The pair of Unix times bounds the period as a whole, while the two texts below bound the
    // hours within a day. A moment can lie inside one and outside the other, so both have to be
    // checked.
    std::int64_t start_unixtime = 0;
    std::int64_t end_unixtime = 0;
    // A text that reads six in the morning on some date stands for six o'clock on whatever day is
    // being tested; comparing the whole text with the present date would give a wrong answer.
    std::string start_time; // a text of which the time of day counts
    std::string end_time;
    int day_of_week = 0; // WEEK
    int param1 = 0;
    int param2 = 0;
    int status = 0;
};

// SetComment names a row here by comment_id, so a player's slot stores the number and not the
// text.
struct CacheMasterComment {
    int comment_id = 0;
    std::string defined_name;
    int sort_order = 0;
    std::string comment;
    std::string phonetic;
    int initial_flag = 0;
    int status = 0;
};

// How an enemy acts lies in two other tables: enemy_number_pattern_id leads to
// CacheMasterEnemyActionNumber and enemy_action_pattern_id to CacheMasterEnemyAi.
struct CacheMasterEnemy {
    int enemy_id = 0;
    std::string defined_name;
    int no = 0;
    int enemy_type_id = 0;
    std::string resource_path;
    std::string name;
    std::string name_reading;
    std::string name_en;
    int world_id = 0;
    std::string flavor_text;
    int level = 0;
    // Names one row of the growth table, whereas a character names a whole group through
    // growth_group_id. Looking this number up as a group would find the wrong rows.
    int character_growth_id = 0;
    int attribute = 0; // ATTRIBUTE
    int attribute_sub = 0;
    int weapon_category = 0; // WEAPON_CATEGORY
    int hp = 0;
    int attack = 0;
    int defense = 0;
    int speed = 0;
    int enemy_number_pattern_id = 0;
    int enemy_action_pattern_id = 0;
    int status = 0;
};

// Enemies refer to the pattern id and not to this row's key. Several rows can share a pattern and
// differ in HP range, number and rate.
struct CacheMasterEnemyActionNumber {
    int enemy_action_number_id = 0;
    int enemy_number_pattern_id = 0;
    // The upper bound stands before the lower one, here and in CacheMasterEnemyAi. Both are int,
    // so a row filled by position must keep that order.
    int hp_upper = 0;
    int hp_lower = 0;
    int action_number = 0;
    int rate = 0;
    int status = 0;
};

// One possible action within a pattern; the rows of a pattern belong together and are numbered by
// no.
struct CacheMasterEnemyAi {
    // 64 bits wide, unlike most keys here, so an index over this table needs a 64-bit key type.
    std::int64_t enemy_ai_id = 0;
    int enemy_action_pattern_id = 0;
    int no = 0;
    std::string motion_path;
    int limit = 0;
    int hp_upper = 0;
    int hp_lower = 0;
    int rate = 0;
    int action_type = 0;
    int target_side = 0;
    int target_type = 0;
    int special_attack_id = 0;
    int condition_type = 0;
    int condition_value = 0;
    int status = 0;
};

// The same as MasterGoods, with defined_name and status added.
struct CacheMasterGoods {
    int goods_id = 0;
    std::string defined_name;
    std::string resource_path;
    int goods_type = 0;
    std::string name;
    std::string description;
    int effect_type = 0;
    int effect = 0;
    int status = 0;
};

// PvpDetail holds a grade and not a grade_pvp_id, so the row for a player is found by grade and
// not by the key.
struct CacheMasterGradePvp {
    int grade_pvp_id = 0;
    int grade = 0; // GRADE_PVP
    std::string name;
    std::int64_t grade_point = 0;
    int add_exp = 0;
    int sort_order = 0;
    int status = 0;
};

// Built like the character row, but with three ability ids in place of skills and attacks, and
// with hp as its only combat value that has a maximum.
struct CacheMasterGuardian {
    int guardian_id = 0;
    std::string defined_name;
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
    // Three fixed slots, each a guardian_ability_id. CacheMasterGuardianGrowth names abilities as
    // well, so code that gathers all abilities of a guardian has to look in both places.
    int shield_ability_id = 0;
    int charge_ability_id = 0;
    int accel_ability_id = 0;
    std::string illustrator;
    std::string voice_actor;
    int status = 0;
};

struct CacheMasterGuardianAbility {
    int guardian_ability_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string name;
    std::string flavor_text;
    int sort_order = 0;
    int mode = 0; // BATTLE_MODE
    int target_type = 0;
    int target_attribute = 0;
    int target_weapon_category = 0;
    int buff_group_id = 0;
    int status = 0;
};

// Shares the member name growth_group_id with the character growth table. Look a group up in the
// table of its own kind, since the same number can occur in both.
struct CacheMasterGuardianGrowth {
    int guardian_growth_id = 0;
    int growth_group_id = 0;
    int level = 0;
    int required_exp = 0;
    int add_hp = 0;
    int guardian_ability_id = 0;
    int status = 0;
};

// Unlike the two tables for characters, this one has upper_number and upper_level_max, so each
// step of one guardian can have its own material, cost and level cap.
struct CacheMasterGuardianLimitBreak {
    int guardian_limit_id = 0;
    int guardian_id = 0;
    int upper_number = 0;
    int material_id = 0;
    int material_number = 0;
    int upper_level_max = 0;
    int status = 0;
};

struct CacheMasterItem {
    int item_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string name;
    std::string description;
    int effect_type = 0;
    int effect = 0;
    int status = 0;
};

// Gives the target and the text; what the skill does is in the buffs of buff_group_id.
struct CacheMasterLeaderSkill {
    int leader_skill_id = 0;
    std::string defined_name;
    std::string resource_path;
    int sort_order = 0;
    std::string name;
    std::string flavor_text;
    int target_type = 0;
    int target_attribute = 0;
    int target_weapon_category = 0;
    int buff_group_id = 0;
    int status = 0;
};

// From the loading texts, not from the server.
struct CacheMasterLoadingSynopsis {
    // Numbered within the loading texts. MasterPack has no list for these rows, so its version
    // says nothing about them.
    int no = 0;
    std::string caption;
    std::string title;
    std::string text;
    int quest_id = 0;
    std::string resource_path;
    std::string resource_key;
};

// From the loading texts, not from the server.
struct CacheMasterLoadingTips {
    // Counted apart from the synopses, so the same number can occur in both, and there is no link
    // to a quest.
    int no = 0;
    std::string title;
    std::string text;
    std::string resource_path;
    std::string resource_key;
};

struct CacheMasterMapBg {
    int map_bg_id = 0;
    std::string name;
    std::string description;
    int attribute = 0; // ATTRIBUTE
    std::string file_name;
    std::string asset_path;
    int status = 0;
};

// Has the same columns as CacheMasterMapBg but a key of its own, so an id from one table must not
// be looked up in the other.
struct CacheMasterMapStageBg {
    int map_stage_bg_id = 0;
    std::string name;
    std::string description;
    int attribute = 0; // ATTRIBUTE
    std::string file_name;
    std::string asset_path;
    int status = 0;
};

struct CacheMasterMapVignette {
    int map_vignette_id = 0;
    std::string name;
    std::string description;
    int attribute = 0; // ATTRIBUTE
    std::string file_name;
    std::string asset_path;
    // A second id beside the row's own key; the two background tables have no such member.
    int stage_bg_id = 0;
    int status = 0;
};

// The limit-break and enhance tables name their costs by material_id, so removing a row here would
// leave those costs pointing at nothing.
struct CacheMasterMaterial {
    int material_id = 0;
    std::string defined_name;
    std::string resource_path;
    int rarity = 0;
    std::string name;
    std::string description;
    int effect_type = 0; // MATERIAL_EFFECT_TYPE
    int effect = 0;
    int status = 0;
};

struct CacheMasterMedal {
    int medal_id = 0;
    std::string defined_name;
    int sort_order = 0;
    std::string resource_path;
    std::string name;
    int status = 0;
};

struct CacheMasterMessageFormat {
    int message_format_id = 0;
    int category = 0;
    int type = 0;
    int talker = 0;
    std::string format;
    std::string resource_path;
    int status = 0;
};

// Offers the same pair of pattern ids that CacheMasterEnemy has, but chosen by the number of
// players.
struct CacheMasterMultiBattleEnemyAiPattern {
    int multi_battle_enemy_ai_pattern_id = 0;
    int enemy_ai_pattern_id = 0;
    // With limit_min 1 and limit_max 3 the row covers two or three players, but not one. A row
    // from 0 to 1 before it covers one player, so the two meet without a gap or an overlap.
    int limit_min = 0; // players; exclusive
    int limit_max = 0; // players; inclusive
    int enemy_number_pattern_id = 0;
    int enemy_action_pattern_id = 0;
    int status = 0;
};

// Rows of the same benefit_type can split the number of yells into ranges, so a lookup needs both
// the type and the number.
struct CacheMasterMultiBattleYellBenefit {
    int multi_battle_yell_benefit_id = 0;
    int benefit_type = 0; // MULTI_YELL_BENEFIT_TYPE
    int benefit = 0;
    int yell_number_min = 0;
    int yell_number_max = 0;
    int status = 0;
};

// Holds the columns of MasterNovel and adds the novel type, character and purchase flag.
struct CacheMasterNovel {
    int novel_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string volume_resource_path;
    int novel_type = 0;
    int character_id = 0;
    std::string novel_name;
    std::string chapter_name;
    std::string unlock_text;
    int quest_id = 0;
    int chapter = 0;
    int part = 0;
    int volume = 0;
    int purchase_flag = 0;
    int price = 0;
    int resource_type = 0; // RESOURCE_TYPE
    int resource_id = 0;
    int number = 0;
    // Called start and end here but start_time and end_time in MasterNovel, so code written for
    // one record does not compile for the other.
    std::int64_t start = 0;
    std::int64_t end = 0;
    int status = 0;
};

// Ties the parts of a quest together by id: its chapter, its map, and the quest named in
// pre_quest_id. Missions are not listed here but point back by quest_id.
struct CacheMasterQuest {
    int quest_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string file_name;
    int quest_type = 0; // QUEST_TYPE
    int sort_order = 0;
    int quest_chapter_id = 0;
    int map_id = 0;
    // A key of this same table, so the order of quests has to be followed row by row.
    int pre_quest_id = 0;
    int character_id = 0;
    int character_level = 0;
    int dayofweek = 0;
    std::string quest_header;
    std::string name;
    int attackable_party = 0;
    int stamina = 0;
    int difficulty = 0; // QUEST_DIFFICULTY
    // In the same unit as MapPlayer's invincible_time, so no conversion is needed between the two.
    int invincible_millisecond = 0;
    int treasure_flag = 0;
    int price = 0;
    // Not in the unit of invincible_millisecond: three seconds are 3 here and 3000 there.
    int seconds = 0;
    int reward_exp_character = 0;
    int reward_exp_user = 0;
    int mission_complete_gem_free = 0;
    std::int64_t start = 0;
    std::int64_t end = 0;
    int continue_flag = 0;
    int recovery_flag = 0;
    std::string mypage_resource_path;
    std::string mypage_coordinate;
    std::string mypage_place_name;
    int synopsis_id = 0;
    int add_party_max = 0;
    int status = 0;
};

struct CacheMasterQuestChapter {
    int quest_chapter_id = 0;
    std::string defined_name;
    std::string resource_path;
    int part = 0;
    int chapter = 0;
    std::string chapter_name;
    std::string stage_name;
    int status = 0;
};

// A quest can have several rows, and none of them is marked in the quest itself, so they are
// gathered by quest_id.
struct CacheMasterQuestMission {
    int quest_mission_id = 0;
    int quest_id = 0;
    int mission_branch = 0;
    int mission_type = 0;
    std::string name;
    int norm = 0;
    int status = 0;
};

// Found by yell_treasure_reward_group together with yell_treasure_rarity. The group alone would
// mix the rewards of all its rarities.
struct CacheMasterRewardYellTreasure {
    int yell_treasure_reward_id = 0;
    int yell_treasure_reward_group = 0;
    int yell_treasure_rarity = 0;
    int resource_type = 0; // RESOURCE_TYPE
    int resource_id = 0;
    int number = 0;
    std::string description;
    int status = 0;
};

// The part of a skill that is the same at every level; text and effect are in
// CacheMasterSkillDetail.
struct CacheMasterSkill {
    int skill_id = 0;
    std::string defined_name;
    std::string resource_path;
    int sort_order = 0;
    std::string name;
    int unique_flag = 0;
    int status = 0;
};

// One row for each level of a skill. Level can change the text and the buffs, so look it up by
// skill_id and level together.
struct CacheMasterSkillDetail {
    int skill_detail_id = 0;
    int skill_id = 0;
    int level = 0;
    std::string flavor_text;
    int buff_group_id = 0;
    int status = 0;
};

// One material of the cost for a skill and level. Several materials take several rows, so read
// them all before charging the player.
struct CacheMasterSkillEnhance {
    int skill_enhance_id = 0;
    int skill_id = 0;
    int level = 0;
    int material_id = 0;
    int number = 0;
    int status = 0;
};

// Keeps the motion and the gauge gain, while damage, cure and buffs are in
// CacheMasterSpecialAttackDetail and depend on the level.
struct CacheMasterSpecialAttack {
    int special_attack_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string motion;
    int sort_order = 0;
    int mode = 0; // BATTLE_MODE
    std::string name;
    int special_attack_type = 0;
    int wait_add_time = 0;
    // The only floating-point column in these tables; reading it as an integer would turn 0.5 into
    // 0.
    float add_gear_gauge = 0;
    int status = 0;
};

// Damage, cure, buffs and the removal of buffs stand side by side in one row, so a single attack
// can do several of these at once.
struct CacheMasterSpecialAttackDetail {
    // 64 bits wide like enemy_ai_id, although special_attack_id below is an int.
    std::int64_t special_attack_detail_id = 0;
    int special_attack_id = 0;
    int level = 0;
    std::string flavor_text;
    int target_side = 0;
    int target_type = 0;
    int target_attribute = 0;
    int attribute = 0; // ATTRIBUTE
    int accuracy = 0;
    int damage_type = 0;
    int damage_value = 0;
    int cure_type = 0;
    int cure_value = 0;
    int critical_rate = 0;
    int critiral_value = 0; // spelt so by the server
    int buff_group_id = 0;
    int delete_buff_number = 0;
    int delete_debuff_number = 0;
    int hate = 0;
    std::string hit_damage_json;
    int status = 0;
};

// Has the same layout as CacheMasterSkillEnhance, with special_attack_id in place of skill_id.
struct CacheMasterSpecialAttackEnhance {
    int special_attack_enhance_id = 0;
    int special_attack_id = 0;
    int level = 0;
    int material_id = 0;
    int number = 0;
    int status = 0;
};

struct CacheMasterStamp {
    int stamp_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string name;
    std::string description;
    int effect_type = 0;
    int effect = 0;
    int initial_flag = 0;
    int status = 0;
};

struct CacheMasterSupportAction {
    int support_action_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string motion;
    int sort_order = 0;
    std::string name;
    int support_action_type = 0;
    std::string flavor_text;
    int condition_type = 0;
    int condition_value = 0;
    int cooldown_count = 0;
    int status = 0;
};

// Close to CacheMasterSpecialAttackDetail but without level and hate, so the rows of an action are
// found by support_action_id alone.
struct CacheMasterSupportActionDetail {
    int support_action_detail_id = 0;
    int support_action_id = 0;
    int target_side = 0;
    int target_type = 0;
    int target_attribute = 0;
    int attribute = 0; // ATTRIBUTE
    int accuracy = 0;
    int damage_type = 0;
    int damage_value = 0;
    int cure_type = 0;
    int cure_value = 0;
    int critical_rate = 0;
    int critiral_value = 0; // spelt so by the server
    int buff_group_id = 0;
    int delete_buff_number = 0;
    int delete_debuff_number = 0;
    std::string hit_damage_json;
    int status = 0;
};

// RequestBase sends back tutorial ids with every call, so a key that changed its meaning here
// would also change what the player has cleared.
struct CacheMasterTutorial {
    int tutorial_id = 0;
    int tutorial_type = 0; // TUTORIAL_TYPE
    std::string name;
    std::string script_name;
    std::string script_option_json;
    int status = 0;
};

struct CacheMasterWeapon {
    int weapon_id = 0;
    std::string defined_name;
    std::string resource_path;
    int sort_order = 0;
    int weapon_category = 0; // WEAPON_CATEGORY
    int rarity = 0;
    std::string name;
    std::string flavor_text;
    int attack = 0;
    // JSON text, which has to be parsed to reach the weapon's skills. Searching
    // CacheMasterWeaponSkill by weapon_id is not possible, as that row does not name its weapon.
    std::string weapon_skill_id_json;
    int sale_amount = 0;
    int character_id = 0; // whose dedicated weapon it is; 0 = nobody's
    int skin_no = 0;
    int status = 0;
};

struct CacheMasterWeaponSkill {
    int weapon_skill_id = 0;
    std::string defined_name;
    std::string resource_path;
    std::string name;
    std::string flavor_text;
    int no_duplicate_flag = 0;
    int passive_skill_type = 0;
    int skill_type = 0;
    int status = 0;
};

// One row for each level of a weapon skill. It can name a buff group, a unique effect by type and
// id, or both.
struct CacheMasterWeaponSkillDetail {
    int weapon_skill_detail_id = 0;
    int weapon_skill_id = 0;
    int level = 0;
    int buff_group_id = 0;
    int unique_type = 0;
    int unique_id = 0;
    int status = 0;
};

// Characters, enemies, guardians and music all carry a world_id, so a row here is shared by four
// tables.
struct CacheMasterWorld {
    int world_id = 0;
    std::string name;
    std::string flavor_text;
    int status = 0;
};

// Has no rarity of its own. yell_treasure_growth_group leads to rows that give one, and that
// rarity together with yell_treasure_reward_group finds the rewards.
struct CacheMasterYellTreasure {
    int yell_treasure_id = 0;
    int yell_treasure_period_group = 0;
    int yell_treasure_reward_group = 0;
    int yell_treasure_growth_group = 0;
    std::string name;
    int type = 0;
    int rate = 0;
    int status = 0;
};

// With rows that ask 0 for rarity 1 and 50 for rarity 2, a power of 60 meets both, so the rows of
// a group have to be weighed against each other.
struct CacheMasterYellTreasureGrowth {
    int yell_treasure_growth_id = 0;
    int yell_treasure_growth_group = 0;
    int yell_treasure_rarity = 0;
    int required_growth_power = 0;
    std::string resource_path;
    int status = 0;
};

// All tables in one answer.
struct MasterPack {
    // One number for the whole pack. No table has its own, so it cannot tell which of them
    // changed.
    int version = 0;
    // Each list is named after its row type, without Cache and in lower case with underscores; a
    // new table needs both the row type and a list here.
    std::vector<CacheMasterBgm> master_bgm;
    std::vector<CacheMasterBuff> master_buff;
    std::vector<CacheMasterCharacter> master_character;
    std::vector<CacheMasterCharacterGrowth> master_character_growth;
    std::vector<CacheMasterCharacterLimitBreakDefault> master_character_limit_break_default;
    std::vector<CacheMasterCharacterLimitBreakExtra> master_character_limit_break_extra;
    std::vector<CacheMasterCharacterPvpRole> master_character_pvp_role;
    std::vector<CacheMasterCharacterType> master_character_type;
    std::vector<CacheMasterCharacterVoice> master_character_voice;
    std::vector<CacheMasterCharacterVoiceSchedule> master_character_voice_schedule;
    std::vector<CacheMasterComment> master_comment;
    std::vector<CacheMasterEnemy> master_enemy;
    std::vector<CacheMasterEnemyActionNumber> master_enemy_action_number;
    std::vector<CacheMasterEnemyAi> master_enemy_ai;
    std::vector<CacheMasterGoods> master_goods;
    std::vector<CacheMasterGradePvp> master_grade_pvp;
    std::vector<CacheMasterGuardian> master_guardian;
    std::vector<CacheMasterGuardianAbility> master_guardian_ability;
    std::vector<CacheMasterGuardianGrowth> master_guardian_growth;
    std::vector<CacheMasterGuardianLimitBreak> master_guardian_limit_break;
    std::vector<CacheMasterItem> master_item;
    std::vector<CacheMasterLeaderSkill> master_leader_skill;
    std::vector<CacheMasterMapBg> master_map_bg;
    std::vector<CacheMasterMapStageBg> master_map_stage_bg;
    std::vector<CacheMasterMapVignette> master_map_vignette;
    std::vector<CacheMasterMaterial> master_material;
    std::vector<CacheMasterMedal> master_medal;
    std::vector<CacheMasterMessageFormat> master_message_format;
    std::vector<CacheMasterMultiBattleEnemyAiPattern> master_multi_battle_enemy_ai_pattern;
    std::vector<CacheMasterMultiBattleYellBenefit> master_multi_battle_yell_benefit;
    std::vector<CacheMasterNovel> master_novel;
    std::vector<CacheMasterQuest> master_quest;
    std::vector<CacheMasterQuestChapter> master_quest_chapter;
    std::vector<CacheMasterQuestMission> master_quest_mission;
    std::vector<CacheMasterRewardYellTreasure> master_reward_yell_treasure;
    std::vector<CacheMasterSkill> master_skill;
    std::vector<CacheMasterSkillDetail> master_skill_detail;
    std::vector<CacheMasterSkillEnhance> master_skill_enhance;
    std::vector<CacheMasterSpecialAttack> master_special_attack;
    std::vector<CacheMasterSpecialAttackDetail> master_special_attack_detail;
    std::vector<CacheMasterSpecialAttackEnhance> master_special_attack_enhance;
    std::vector<CacheMasterStamp> master_stamp;
    std::vector<CacheMasterSupportAction> master_support_action;
    std::vector<CacheMasterSupportActionDetail> master_support_action_detail;
    std::vector<CacheMasterTutorial> master_tutorial;
    std::vector<CacheMasterWeapon> master_weapon;
    std::vector<CacheMasterWeaponSkill> master_weapon_skill;
    std::vector<CacheMasterWeaponSkillDetail> master_weapon_skill_detail;
    std::vector<CacheMasterWorld> master_world;
    std::vector<CacheMasterYellTreasure> master_yell_treasure;
    std::vector<CacheMasterYellTreasureGrowth> master_yell_treasure_growth;
};

} // namespace orvane::api
