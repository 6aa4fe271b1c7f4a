/*
 * Declares the calls under `weapon/`, each a `path` with its `param` and the type of its answer.
 * Weapons are named by 64-bit user ids, and the master records in the answer of `weapon/get` come
 * along with the player's own weapons.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/MasterRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Reading, locking and selling weapons.
namespace orvane::api {

struct WeaponGetRequest {
    static constexpr std::string_view path = "weapon/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        int upper_limit = 0;
        std::vector<UserWeapon> user_weapon;
        std::vector<MasterWeapon> master_weapon;
        std::vector<MasterWeaponSkill> master_weapon_skill;
    };
    RequestParam param;
};

struct WeaponLockRequest {
    static constexpr std::string_view path = "weapon/lock";
    struct RequestParam {
        // The request names the weapon but not the state wanted. The caller should therefore take
        // the outcome from the `user_weapon` in the answer and not assume it.
        std::int64_t user_weapon_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserWeapon user_weapon;
    };
    RequestParam param;
};

struct WeaponSaleRequest {
    static constexpr std::string_view path = "weapon/sale";
    struct RequestParam {
        // Holds several ids in spite of its singular name, which is the JSON key and has to stay.
        // One sale of weapons 4 and 9 is `{{.user_weapon_id = {4, 9}}}`, and even a single weapon
        // goes as a list.
        std::vector<std::int64_t> user_weapon_id;
    };
    struct ResponseParam {
        UpdateUser update_user;
        int price = 0;
        int coin = 0;
    };
    RequestParam param;
};

struct WeaponRemoveNewFlagRequest {
    static constexpr std::string_view path = "weapon/remove_new_flag";
    struct RequestParam {
        std::int64_t user_weapon_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct WeaponBuyPossessionRequest {
    static constexpr std::string_view path = "weapon/buy_possession";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        int upper_limit = 0;
        int upper_limit_max = 0;
        int add_possession = 0;
        std::vector<Currency> currency_list;
    };
    RequestParam param;
};

} // namespace orvane::api
