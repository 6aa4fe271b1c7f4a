#pragma once

#include "engine/base/Shared.h"
#include "game/battle/rules/BattleTypes.h"

#include <vector>

namespace orvane {

class BattleContainer;
class CharacterData;
class GuardianData;
class LeaderSkillData;

// One side's members with the HP that they share and their guardian's shield. Damage is gathered during a frame and
// taken off at its end; healing counts at once.
class BattleParty {
public:
    explicit BattleParty(BattleContainer& battle) : battle(battle) {}

    // Absent when there is no such member, or it has none.
    Shared<const LeaderSkillData> GetLeaderSkill() const;
    Shared<const LeaderSkillData> GetHelperSkill() const;
    bool HasGuardian() const;

    // Also fills the shield, so the guardian must be known.
    void InitHp(int hp, int max);

    int TotalHp() const { return totalHp; }
    int MaxTotalHp() const { return maxTotalHp; }
    bool IsAlive() const { return totalHp > 0; }
    int PoolDamage() const { return poolDamage; }
    // Answers whether the party will outlive what has been gathered.
    bool EntryDamage(int damage);
    // Takes the gathered damage off, unless the battle is decided. Answers whether the party stands.
    bool ExecuteHp(bool isConclusion);
    void Cure(int hp);

    int NowShield() const { return nowShield; }
    int MaxShield() const { return maxShield; }
    float ShieldRatio() const; // 0 without a shield.
    // Answers how much of the damage the shield took.
    int Absorb(int damage);

    std::vector<Shared<CharacterData>> mainMembers;
    std::vector<Shared<CharacterData>> supportMembers;
    Shared<CharacterData> helper;
    Shared<GuardianData> guardian;
    BattleObservation observation; // Of its Clock Breaks.
    bool isAbrogation = false;     // It is out of the fight.

private:
    BattleContainer& battle;
    int maxTotalHp = 0;
    int totalHp = 0;
    int maxShield = 0;
    int nowShield = 0;
    int poolDamage = 0;
};

} // namespace orvane
