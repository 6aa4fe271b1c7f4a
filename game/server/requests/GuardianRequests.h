/*
 * Defines the messages for fetching guardians, raising them and equipping their abilities. As with
 * characters, the raising calls name a user-owned guardian and the materials to spend, and their
 * replies return the changed record with its master data and the user's materials. Growth data and
 * abilities are separate records beside the guardian, so a caller has to store those parts of a
 * reply as well.
 */
#pragma once

#include "game/server/records/MasterRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Reading and raising guardians.
namespace orvane::api {

struct GuardianGetRequest {
    static constexpr std::string_view path = "guardian/get";
    struct RequestParam {
        // Each of the three flags has a master list of the same name in the reply. The two user
        // lists have no flag, so they cannot be declined.
        int ignore_master_guardian = 0;
        int ignore_master_guardian_ability = 0;
        int ignore_master_guardian_growth = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserGuardian> user_guardian;
        std::vector<UserGuardianAbility> user_guardian_ability;
        std::vector<MasterGuardian> master_guardian;
        std::vector<MasterGuardianAbility> master_guardian_ability;
        std::vector<MasterGuardianGrowth> master_guardian_growth;
    };
    RequestParam param;
};

// The reply includes abilities and a list of growth records as well as the guardian, so a caller
// that stores only `user_guardian` would keep stale data for the rest.
struct GuardianAddExpRequest {
    static constexpr std::string_view path = "guardian/add_exp";
    struct RequestParam {
        std::int64_t user_guardian_id = 0;
        std::vector<RequestParamMaterial> materials;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserGuardian user_guardian;
        MasterGuardian master_guardian;
        std::vector<MasterGuardianGrowth> master_guardian_growth;
        std::vector<UserGuardianAbility> user_guardian_ability;
        std::vector<MasterGuardianAbility> master_guardian_ability;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// Takes one kind of material and a count, and returns a single growth record where
// GuardianAddExpRequest returns a list.
struct GuardianLimitBreakRequest {
    static constexpr std::string_view path = "guardian/limit_break";
    struct RequestParam {
        std::int64_t user_guardian_id = 0;
        int material_id = 0;
        int number = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserGuardian user_guardian;
        MasterGuardian master_guardian;
        MasterGuardianGrowth master_guardian_growth;
        std::vector<UserMaterial> user_material;
    };
    RequestParam param;
};

// Takes `guardian_id` and `guardian_ability_id`, not the 64-bit `user_guardian_id` that the other
// changing calls here use. Passing the user-owned id would name the wrong thing.
struct GuardianEquipAbilityRequest {
    static constexpr std::string_view path = "guardian/equip_ability";
    struct RequestParam {
        int guardian_id = 0;
        int guardian_ability_id = 0;
        int equip_type = 0; // GUARDIAN_ABILITY_EQUIP_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserGuardian user_guardian;
        MasterGuardian master_guardian;
        UserGuardianAbility user_guardian_ability;
        MasterGuardianGrowth master_guardian_growth;
    };
    RequestParam param;
};

// Returns no guardian, so the caller updates the flag in its own copy.
struct GuardianRemoveNewFlagRequest {
    static constexpr std::string_view path = "guardian/remove_new_flag";
    struct RequestParam {
        std::int64_t user_guardian_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

} // namespace orvane::api
