/*
 * Defines the messages for fetching characters and for changing their level, skills, special
 * attacks and weapon. The raising calls share one pattern: the request names the target by its
 * user-owned id together with the materials to spend, and the reply returns the changed record,
 * its master record and the user's materials. A caller can therefore refresh both the target and
 * the stock from one reply. The 64-bit ids with a `user_` prefix name something a user owns, and
 * must not be swapped with plain ids such as `material_id`.
 */
#pragma once

#include "game/server/records/MasterRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Reading and raising characters.
namespace orvane::api {

// Returns lists throughout, so one reply can describe several characters along with the master
// data they refer to.
struct CharacterGetRequest {
    static constexpr std::string_view path = "character/get";
    struct RequestParam {
        std::int64_t user_id = 0;
        std::int64_t user_character_id = 0;
        // The two ignore flags are ints that start at 0, so an untouched request asks for nothing
        // to be left out. The reply declares its lists whatever the flags say, so a reader must
        // accept an empty one.
        int ignore_master_character = 0;
        int ignore_master_skill = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserCharacter> characters;
        std::vector<MasterCharacter> master_characters;
        std::vector<MasterSkill> master_skills;
        std::vector<MasterSupportAction> master_support_actions;
        std::vector<MasterLeaderSkill> master_leader_skills;
        std::vector<MasterSpecialAttack> master_special_attacks;
    };
    RequestParam param;
};

// Describes a single character, unlike CharacterGetRequest. Skills and special attacks are still
// lists, but the support action and the leader skill are single records.
struct CharacterGetOtherUsersRequest {
    static constexpr std::string_view path = "character/get_other_users";
    struct RequestParam {
        int user_id = 0;
        int user_character_id = 0;
        int ignore_master_character = 0;
        int ignore_master_skill = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserCharacter character;
        MasterCharacter master_character;
        std::vector<MasterSkill> master_skills;
        MasterSupportAction master_support_action;
        MasterLeaderSkill master_leader_skill;
        std::vector<MasterSpecialAttack> master_special_attacks;
    };
    RequestParam param;
};

// Takes a list of materials, so different kinds can be spent in one call.
struct CharacterAddExpRequest {
    static constexpr std::string_view path = "character/add_exp";
    struct RequestParam {
        std::int64_t user_character_id = 0;
        std::vector<RequestParamMaterial> materials;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserCharacter character;
        MasterCharacter master_character;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// Changes one slot with one material. There is no count to send, unlike in
// CharacterLimitBreakRequest.
struct CharacterEditSkillRequest {
    static constexpr std::string_view path = "character/edit_skill";
    struct RequestParam {
        std::int64_t user_character_id = 0;
        int slot_number = 0;
        int material_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserCharacter character;
        MasterCharacter master_character;
        MasterSkill master_skill;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// The target is the skill, not the character that has it. The reply holds no UserCharacter either,
// so a caller that shows the character has to apply `user_skill` to it.
struct CharacterEnhanceSkillRequest {
    static constexpr std::string_view path = "character/enhance_skill";
    struct RequestParam {
        std::int64_t user_skill_id = 0;
        std::vector<RequestParamMaterial> materials;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserSkill user_skill;
        MasterSkill master_skill;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// Has the same shape as CharacterEnhanceSkillRequest, but is keyed by the special attack's own id.
struct CharacterEnhanceSpecialAttackRequest {
    static constexpr std::string_view path = "character/enhance_special_attack";
    struct RequestParam {
        std::int64_t user_special_attack_id = 0;
        std::vector<RequestParamMaterial> materials;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserSpecialAttack user_special_attack;
        MasterSpecialAttack master_special_attack;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// Spends one kind of material: `material_id` 12 with `number` 3 means three of material 12. Mixed
// kinds, as in CharacterAddExpRequest, cannot be expressed here.
struct CharacterLimitBreakRequest {
    static constexpr std::string_view path = "character/limit_break";
    struct RequestParam {
        std::int64_t user_character_id = 0;
        int material_id = 0;
        int number = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserCharacter character;
        MasterCharacter master_character;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// `user_weapon_id` 0 takes the weapon off.
struct CharacterEquipWeaponRequest {
    static constexpr std::string_view path = "character/equip_weapon";
    struct RequestParam {
        std::int64_t user_character_id = 0;
        // Because the default is 0, a request in which only the character is set is a request to
        // unequip. Set this field whenever a weapon is to be put on.
        std::int64_t user_weapon_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserCharacter user_character;
        UserWeapon user_weapon;
        // The detached pair is held by value, so both members exist in the reply even when nothing
        // was detached. A reader has to tell from their contents whether they mean anything.
        UserCharacter detached_user_character;
        UserWeapon detached_user_weapon;
    };
    RequestParam param;
};

// The reply has no character record, so the caller has to update its own copy of the flag.
struct CharacterRemoveNewFlagRequest {
    static constexpr std::string_view path = "character/remove_new_flag";
    struct RequestParam {
        std::int64_t user_character_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

} // namespace orvane::api
