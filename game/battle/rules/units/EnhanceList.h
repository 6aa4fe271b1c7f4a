#pragma once

#include "game/battle/rules/units/Enhance.h"

#include <initializer_list>

namespace orvane {

// The enhances that one unit holds, with the clock by which the timed ones run out.
class EnhanceList {
public:
    using ParameterType = EnhanceParameter::ParameterType;
    using SourceType = Enhance::SourceType;

    // A timed one of a type that is held already refreshes that one and raises its values.
    void Add(Enhance enhance);
    void Update(float delta);
    // The first `count` buffs, or debuffs, of special attacks and support actions.
    void RemoveBattleBuffs(bool debuffs, int count);
    void RemoveSource(SourceType source);

    // Sums: over all but those sources, and over one alone. Timed buffs change attack, defence and speed by half at
    // most.
    float GetValue(ParameterType type, std::initializer_list<SourceType> exclusion = {}) const;
    float GetValueRefine(ParameterType type, SourceType source) const;

    const std::vector<Enhance>& All() const { return enhances; }
    // What a player is shown: those of special attacks and support actions, and their distinct types.
    std::vector<Enhance> GetBattleBuff() const;
    std::vector<int> GetBattleBuffType() const;
    // Grows whenever one comes or goes, so that a panel knows when to look again.
    int Revision() const { return revision; }

private:
    std::vector<Enhance> enhances;
    double time = 0;
    int revision = 0;
};

} // namespace orvane
