#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <vector>

namespace orvane {

namespace api {
struct CacheMasterSpecialAttackDetail;
struct CacheMasterSupportActionDetail;
} // namespace api

// One detail row of a special attack or a support action: whom it reaches, and what it does to each of them.
struct ActionRow {
    enum class TargetSide { All, Own, Opposing, Self };
    enum class TargetType { Single, Tapped, All };

    static ActionRow Of(const api::CacheMasterSpecialAttackDetail& row);
    static ActionRow Of(const api::CacheMasterSupportActionDetail& row);

    bool isSupport = false;
    TargetSide targetSide = TargetSide::Opposing;
    TargetType targetType = TargetType::Single;
    int targetAttribute = 0; // 0 stands for any.
    BattleElement element = BattleElement::None;

    bool dealsDamage = false;
    float hitRate = 1;
    // Percents, where 100 changes nothing. Only a special attack has them.
    int criticalRate = 100;
    int criticalValue = 100;

    int cureType = 0; // 0 none, 1 so much HP, above that a percentage.
    int cureValue = 0;
    int buffGroupId = 0;
    int deleteBuffNumber = 0;
    int deleteDebuffNumber = 0;
    std::vector<int> weights; // Of its strikes; empty for equal ones.
};

} // namespace orvane
