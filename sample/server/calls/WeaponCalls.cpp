/*
 * Lets players list, lock and sell their weapons, clear the marks of new ones and buy room for
 * more. The handlers work directly on `call.player`, and a single weapon is looked up among the
 * player's own, so an id that the player does not hold is refused. Money and Quartz go through
 * `call.Owned()`.
 */
#include "game/server/requests/WeaponRequests.h"
#include "sample/server/Amount.h"
#include "sample/server/Call.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::WEAPON_POSSESSION_ADD_NUMBER;

constexpr int highestLimit = 500;

UserWeapon& OwnWeapon(Call& call, std::int64_t id) {
    return RequireRow(call.player.weapons, &UserWeapon::user_weapon_id, id);
}

Reply<WeaponGetRequest> GetWeapons(Call& call, const WeaponGetRequest&) {
    return {.upper_limit = call.player.weaponLimit,
            .user_weapon = call.player.weapons,
            .master_weapon = Abridged{call.master.master_weapon},
            .master_weapon_skill = Abridged{call.master.master_weapon_skill}};
}

Reply<WeaponLockRequest> ToggleLock(Call& call, const WeaponLockRequest& request) {
    UserWeapon& weapon = OwnWeapon(call, request.param.user_weapon_id);
    // The request does not say which state is wanted, so sending it twice restores the first one.
    weapon.lock_flag = !weapon.lock_flag;
    return {.user_weapon = weapon};
}

Reply<WeaponSaleRequest> Sell(Call& call, const WeaponSaleRequest& request) {
    RequireSense(!request.param.user_weapon_id.empty());
    int price = 0;
    for (const std::int64_t id : request.param.user_weapon_id) {
        // An id listed twice is refused the second time, as the first round has already erased its
        // weapon.
        const UserWeapon& weapon = OwnWeapon(call, id);
        Require(!weapon.lock_flag && weapon.user_character_id == 0, ERROR_CODE::FAILED,
                "ロック中や装備中の武器は売却できません。");
        // Has to come before the erasing, since `weapon` refers to an element of that very vector.
        AddTo(price, weapon.sale_amount);
        std::erase_if(call.player.weapons, [id](const UserWeapon& held) { return held.user_weapon_id == id; });
    }
    if (price > 0) call.Owned().Receive({.type = RESOURCE_TYPE::MONEY, .number = price});
    return {.price = price, .coin = call.player.coin};
}

UpdateUserOnly RemoveWeaponMark(Call& call, const WeaponRemoveNewFlagRequest& request) {
    ClearNewMarks(call.player.weapons, &UserWeapon::user_weapon_id, request.param.user_weapon_id);
    return {};
}

Reply<WeaponBuyPossessionRequest> BuyRoom(Call& call, const WeaponBuyPossessionRequest&) {
    call.player.weaponLimit += WEAPON_POSSESSION_ADD_NUMBER;
    // Looks at the raised limit: one of exactly 500 passes, 501 is refused. Quartz is spent only
    // after that.
    Require(call.player.weaponLimit <= highestLimit, ERROR_CODE::WEAPON_POSSESSION_UPPER_LIMIT,
            "これ以上拡張できません。");
    call.Owned().SpendQuartz(CommonConstant::WEAPON_POSSESSION_ADD_PRICE);
    return {.upper_limit = call.player.weaponLimit,
            .upper_limit_max = highestLimit,
            .add_possession = WEAPON_POSSESSION_ADD_NUMBER,
            .currency_list = call.Owned().QuartzBalances()};
}

const Routes weaponRoutes{Reads(GetWeapons), ToggleLock, Sell, RemoveWeaponMark, BuyRoom};

} // namespace
} // namespace orvane::sample
