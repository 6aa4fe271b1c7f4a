/*
 * Draws an enemy's number of actions and each single action by weight from its master rows. Rows
 * that do not fit the HP band or their condition weigh 0, so they stay in the list but cannot be
 * drawn. `GetNextAction` also remembers what it drew, because use limits and follow-on conditions
 * of later draws depend on it.
 */
#include "game/battle/rules/actions/EnemyActionAI.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/battle/rules/BattleRule.h"
#include "game/server/records/MasterTables.h"

namespace orvane {
namespace {

// The order gives the numbers 0, 1 and 2 that `condition_type` is compared with.
enum ConditionType { None, MyAction, CharacterAction };

bool FitsBand(const auto& row, int hpPercent) {
    // The lower end is open: a band from 50 to 100 takes 51 but not 50, so bands that meet at 50
    // do not overlap.
    return row.hp_lower < hpPercent && hpPercent <= row.hp_upper;
}

// Each candidate's chance is its share of the weights; null when there are none.
auto* DrawByWeight(auto& candidates, auto weightOf) {
    double sum = 0;
    // Negative weights count as 0, just as in `PickByWeight`; the sum has to match what is added
    // up there.
    for (const auto& candidate : candidates) sum += std::max<int>(weightOf(candidate), 0);
    return PickByWeight(candidates, Random::Range(0, BattleRule::ToInt(sum)), weightOf);
}

} // namespace

EnemyActionAI::EnemyActionAI(const ActionRows& rows, NumberRows numbers) : numbers(std::move(numbers)) {
    for (const auto& row : rows) actions.push_back({row});
}

int EnemyActionAI::GetActionNumber(int hpPercent) const {
    const auto* drawn =
        DrawByWeight(numbers, [&](const auto& row) { return FitsBand(*row, hpPercent) ? row->rate : 0; });
    return drawn ? (*drawn)->action_number : 0;
}

std::optional<EnemyAction> EnemyActionAI::GetNextAction(int hpPercent) {
    // A row whose condition is met puts those without any out of the draw.
    const bool isConditionMet = std::ranges::any_of(actions, [&](const Action& action) {
        const int condition = action.row->condition_type;
        return (condition == MyAction || condition == CharacterAction) && IsCandidate(action, hpPercent);
    });
    Action* const drawn = DrawByWeight(actions, [&](const Action& action) {
        const bool isOut = isConditionMet && action.row->condition_type == None;
        return !isOut && IsCandidate(action, hpPercent) ? action.row->rate : 0;
    });
    if (!drawn) {
        Log::ErrorOnce("EnemyActionAI:GetNextAction() - 条件に合う行動がありませんでした。");
        return std::nullopt;
    }

    // State changes only after a successful draw. Clearing the list limits `CharacterAction`
    // conditions to what was added since the last choice.
    ++drawn->uses;
    prevActionNo = drawn->row->no;
    characterActionTypes.clear();
    return EnemyAction{drawn->row->special_attack_id, drawn->row->motion_path};
}

bool EnemyActionAI::IsCandidate(const Action& action, int hpPercent) const {
    const api::CacheMasterEnemyAi& row = *action.row;
    // A limit of 0 or less means no limit.
    if ((row.limit > 0 && action.uses >= row.limit) || !FitsBand(row, hpPercent)) return false;
    if (row.condition_type == MyAction) return row.condition_value == prevActionNo;
    if (row.condition_type == CharacterAction)
        return std::ranges::count(characterActionTypes, static_cast<CharacterActionType>(row.condition_value)) > 0;
    return true;
}

} // namespace orvane
