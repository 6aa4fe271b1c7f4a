/*
 * Shows a player's guardians, feeds them experience, breaks their limits and equips their
 * abilities. Most calls wrap the guardian in a Guardian, which ties the player's own row to its
 * master, growth and limit break rows; changing its user member changes the player directly. The
 * replies carry the changed row along with the table rows that belong to it.
 */
#include "game/server/requests/GuardianRequests.h"
#include "sample/server/Growth.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::BATTLE_MODE;

// One of the player's guardians with its rows of the tables.
struct Guardian {
    // Refers to the player's row instead of copying it, so it must not outlive the call or a
    // change that moves the player's guardians.
    Guardian(Call& call, UserGuardian& user)
        : user(user),
          master(MasterOf(call.master, user)),
          growth(RowsWith(call.master.master_guardian_growth, &CacheMasterGuardianGrowth::growth_group_id,
                          master.growth_group_id)),
          breaks(RowsWith(call.master.master_guardian_limit_break, &CacheMasterGuardianLimitBreak::guardian_id,
                          user.guardian_id)) {}
    Guardian(Call& call, std::int64_t id)
        : Guardian(call, RequireRow(call.player.guardians, &UserGuardian::user_guardian_id, id)) {}

    // Looks at the level at the time of asking, so it should be called after any change of level.
    const CacheMasterGuardianGrowth& LevelRow() const {
        return RowAtLevel(growth, &CacheMasterGuardianGrowth::level, user.level);
    }

    // Through this reference even a const Guardian can change the player's row. The order of the
    // members matters: they are initialised as declared, and growth needs master.growth_group_id.
    UserGuardian& user;
    const CacheMasterGuardian& master;
    std::vector<CacheMasterGuardianGrowth> growth;
    std::vector<CacheMasterGuardianLimitBreak> breaks;
};

Reply<GuardianGetRequest> GetGuardians(Call& call, const GuardianGetRequest& request) {
    const auto& asked = request.param;
    // The player's own rows are sent each time, whereas each master table depends on its ignore
    // flag, which a client can set to go without it.
    return {
        .user_guardian = call.player.guardians,
        .user_guardian_ability = call.player.abilities,
        .master_guardian = Abridged{call.master.master_guardian, !asked.ignore_master_guardian},
        .master_guardian_ability = Abridged{call.master.master_guardian_ability, !asked.ignore_master_guardian_ability},
        .master_guardian_growth = Abridged{call.master.master_guardian_growth, !asked.ignore_master_guardian_growth}};
}

// The answer lists only the abilities learned just now: the client announces them all.
Reply<GuardianAddExpRequest> AddGuardianExperience(Call& call, const GuardianAddExpRequest& request) {
    const Guardian guardian(call, request.param.user_guardian_id);
    const Meal meal =
        SpendOnExperience(call, request.param.materials, CommonConstant::MATERIAL_EFFECT_TYPE::GUARDIAN_EXP);
    // Experience must come before ApplyLevel, which works from the guardian as it then stands.
    GainExperience(guardian.user, meal.exp, guardian.growth, LevelMaxOf(guardian.user, call.master));
    const auto& abilities = call.player.abilities;
    // Marks where the newly learned abilities begin, which relies on new ones being appended. If 3
    // were known and 2 are learned, the reply takes the rows from index 3 on. The reference above
    // sees the list after it has grown.
    const std::size_t knownBefore = abilities.size();
    call.Owned().ApplyLevel(guardian.user);
    return {.user_guardian = guardian.user,
            .master_guardian = Abridged{guardian.master},
            .master_guardian_growth = Abridged{guardian.growth},
            .user_guardian_ability = {abilities.begin() + knownBefore, abilities.end()},
            .master_guardian_ability = Abridged{call.master.master_guardian_ability},
            .user_material = meal.left};
}

// `number` pays for one or several breaks, exactly.
Reply<GuardianLimitBreakRequest> BreakGuardianLimit(Call& call, const GuardianLimitBreakRequest& request) {
    const Guardian guardian(call, request.param.user_guardian_id);
    const UserMaterial left = call.Owned().SpendMaterial(request.param.material_id, request.param.number);
    // If the next two breaks cost 10 and 20, a number of 30 leaves 20 after the first and 0 after
    // the second, and upper_count rises by 2. A number of 15 leaves 5, which does not cover the
    // second, so the call is refused. It is also refused when no further break exists or the next
    // one takes another material.
    for (int unspent = request.param.number; unspent != 0; ++guardian.user.upper_count) {
        const auto& next =
            RequireRow(guardian.breaks, &CacheMasterGuardianLimitBreak::upper_number, guardian.user.upper_count + 1);
        RequireSense(next.material_id == request.param.material_id && next.material_number <= unspent);
        unspent -= next.material_number;
    }
    return {.user_guardian = guardian.user,
            .master_guardian = Abridged{guardian.master},
            .master_guardian_growth = Abridged{guardian.LevelRow()},
            .user_material = {left}};
}

// Returns the slot itself, for the caller to assign to. A defense slot takes an ability of
// whatever mode; in battle the mode picks one of three slots, and another mode or equip type is
// refused.
int& SlotFor(UserGuardian& guardian, int equipType, int mode) {
    if (equipType == CommonConstant::GUARDIAN_ABILITY_EQUIP_TYPE::DEFENSE) return guardian.defense_ability_id;
    RequireSense(equipType == CommonConstant::GUARDIAN_ABILITY_EQUIP_TYPE::BATTLE);
    if (mode == BATTLE_MODE::ACCEL) return guardian.accel_ability_id;
    if (mode == BATTLE_MODE::CHARGE) return guardian.charge_ability_id;
    RequireSense(mode == BATTLE_MODE::SHIELD);
    return guardian.shield_ability_id;
}

Reply<GuardianEquipAbilityRequest> EquipAbility(Call& call, const GuardianEquipAbilityRequest& request) {
    const auto& asked = request.param;
    // Found by guardian_id, unlike the calls above, which go by user_guardian_id.
    const Guardian guardian(call, RequireRow(call.player.guardians, &UserGuardian::guardian_id, asked.guardian_id));
    // The ability must have been learned for this very guardian; being in the master table is not
    // enough.
    const auto* learned = FindAbility(call.player.abilities, asked.guardian_id, asked.guardian_ability_id);
    RequireSense(learned);
    const auto& ability = RequireRow(call.master.master_guardian_ability,
                                     &CacheMasterGuardianAbility::guardian_ability_id, asked.guardian_ability_id);
    // Replaces what the slot held. The mode comes from the master row, so the client cannot choose
    // a battle slot that does not match the ability.
    SlotFor(guardian.user, asked.equip_type, ability.mode) = asked.guardian_ability_id;
    return {.user_guardian = guardian.user,
            .master_guardian = Abridged{guardian.master},
            .user_guardian_ability = *learned,
            .master_guardian_growth = Abridged{guardian.LevelRow()}};
}

UpdateUserOnly RemoveGuardianMark(Call& call, const GuardianRemoveNewFlagRequest& request) {
    ClearNewMarks(call.player.guardians, &UserGuardian::user_guardian_id, request.param.user_guardian_id);
    return {};
}

// Only GetGuardians stands in Reads, as the others change the player.
const Routes guardianRoutes{Reads(GetGuardians), AddGuardianExperience, BreakGuardianLimit, EquipAbility,
                            RemoveGuardianMark};

} // namespace
} // namespace orvane::sample
