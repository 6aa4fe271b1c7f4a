#pragma once

#include "game/battle/rules/actions/EnemyActionAI.h"

namespace orvane {

class BattleContainer;
class SpecialAttackData;
class UnitBase;

// Chooses for another player's character who defends a PvP map, and has no enemy's tables to go by. It takes the role
// that its special attacks suggest, and gives most of a hundred shares to those that fit the role or hit hardest. What
// is left over is the chance of a normal attack.
class DefenderAI {
public:
    enum class AiPattern { Attacker, Debuffer, Buffer, Healer };
    struct Share {
        Shared<const SpecialAttackData> attack;
        int weight = 0;
    };

    DefenderAI(BattleContainer& battle, UnitBase& defender);

    static AiPattern GetSpecialAttackPattern(const SpecialAttackData& attack);
    std::vector<Share> Shares() const;
    EnemyAction Choose() const;

private:
    std::vector<Share> AttackerShares() const;
    std::vector<Share> HealerShares() const;
    std::vector<Share> BufferShares(int buffKind) const;
    Shared<const SpecialAttackData> Strongest() const;
    void AddOthers(std::vector<Share>& shares, int weight) const;
    int Count() const { return static_cast<int>(candidates.size()); }

    BattleContainer& battle;
    UnitBase& defender;
    std::vector<Shared<const SpecialAttackData>> candidates;
};

} // namespace orvane
