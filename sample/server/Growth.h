#pragma once

// What the growth of characters and of guardians has in common.

#include "sample/server/Call.h"
#include "sample/server/Masters.h"

namespace orvane::sample {

struct Meal {
    std::int64_t exp = 0;
    std::vector<api::UserMaterial> left;
};

// Spends materials of that `MATERIAL_EFFECT_TYPE`. Entries with the number 0 are passed over.
Meal SpendOnExperience(Call& call, const std::vector<api::Material>& materials, int effectType);

// With what its limit breaks have added.
int LevelMaxOf(const api::UserGuardian& guardian, const api::MasterPack& master);

// Adds experience to a character or guardian; what lies beyond the highest level is lost.
template <class Unit, class Row>
void GainExperience(Unit& unit, std::int64_t exp, const std::vector<Row>& growth, int levelMax) {
    Require(unit.level < levelMax, ERROR_CODE::FAILED, "すでに最大レベルです。");
    const std::int64_t most = RowAtLevel(growth, &Row::level, levelMax).required_exp;
    unit.exp = std::max(unit.exp, static_cast<int>(std::min(unit.exp + exp, most))); // The row may be gone.
    for (const Row& row : growth)
        if (row.required_exp <= unit.exp) unit.level = std::max(unit.level, row.level);
}

} // namespace orvane::sample
