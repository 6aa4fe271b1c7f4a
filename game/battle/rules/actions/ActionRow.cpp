/*
 * Turns a detail row of either master table into the `ActionRow` that the attack code works with.
 * Both `Of` overloads take the shared columns through `Common`, which casts side and type as they
 * come, so `TargetChoice` has to cope with numbers outside the enums. Nothing is kept between
 * calls.
 */
#include "game/battle/rules/actions/ActionRow.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "game/server/records/MasterTables.h"

namespace orvane {
namespace {

// From "[2,1,1]".
std::vector<int> ParseWeights(std::string_view text) {
    if (text.empty()) return {};
    std::vector<int> weights;
    // The first and last characters are dropped as the brackets, which leaves "2,1,1" to split.
    // One piece that is negative or no number voids the whole list, and the strikes then count as
    // equal.
    for (const auto piece : SplitAt(text.substr(1, text.size() - 2), ',')) {
        const auto weight = ParseNumber<int>(Trimmed(piece));
        if (weight.value_or(-1) < 0) {
            Log::ErrorOnce(fmt::format("The hit list \"{}\" is broken.", text));
            return {};
        }
        weights.push_back(*weight);
    }
    return weights;
}

// The two tables have the same columns.
ActionRow Common(const auto& row) {
    // A number outside the enum's range becomes `None`, not an element that does not exist.
    const bool isElement = row.attribute >= 0 && row.attribute < static_cast<int>(BattleElement::Num);
    return {
        .targetSide = static_cast<ActionRow::TargetSide>(row.target_side),
        .targetType = static_cast<ActionRow::TargetType>(row.target_type),
        .targetAttribute = row.target_attribute,
        .element = isElement ? static_cast<BattleElement>(row.attribute) : BattleElement::None,
        .dealsDamage = row.damage_type > 0,
        .cureType = row.cure_type,
        .cureValue = row.cure_value,
        .buffGroupId = row.buff_group_id,
        .deleteBuffNumber = row.delete_buff_number,
        .deleteDebuffNumber = row.delete_debuff_number,
        .weights = ParseWeights(row.hit_damage_json),
    };
}

} // namespace

ActionRow ActionRow::Of(const api::CacheMasterSpecialAttackDetail& row) {
    ActionRow action = Common(row);
    action.hitRate = static_cast<float>(row.accuracy);
    action.criticalRate = row.critical_rate;
    action.criticalValue = row.critiral_value;
    return action;
}

// A support row keeps the struct's defaults for the hit rate and both critical percents.
ActionRow ActionRow::Of(const api::CacheMasterSupportActionDetail& row) {
    ActionRow action = Common(row);
    action.isSupport = true;
    return action;
}

} // namespace orvane
