#pragma once

#include <cstdint>
#include <map>

namespace orvane {

// The small codes and records that the rules of a battle and all that shows it have in common.

// The first seven are the codes of `CommonConstant::ATTRIBUTE`.
enum class BattleElement { None, Fire, Water, Wind, NAZO, Light, Dark, Cure, Invin, ALL, Num };

// Where a unit stands, and whom a search is for.
enum class BattleSide { ALL, Player, Enemy, Support, EnemySupport };

// How an attacker's element fares against its target's.
enum class ElementRelation { Normal, Resist, Weak };

enum class GearMode { Accel, Charge, Shield, BulletTime };

enum class ClockBreakStatus { None, StartEffect, Input, InputEndEffect, Wait, Action, Finish };

// What makes a unit speak.
enum class VoiceSituation {
    BattleStart,
    InvincibleEnd,
    NormalAttack,
    Special,
    Support,
    EnemySign, // Said by a party member, as a warning of an enemy's special attack.
    Win,
    Damage,
    Dead,
    Finish,
};

namespace BattleDefine {

// How long timed enhances last, in seconds.
inline constexpr float EnhanceDefaultTime = 15;
inline constexpr float StampEnhanceTime = 60;

// What an enemy's attack gives to the guardian gauge when it hits and when it misses, before the gear's factor.
inline constexpr int AddGuardianGaugeDamage = 400;
inline constexpr int AddGuardianGaugeAvoid = 300;

} // namespace BattleDefine

// What one unit, or a party as a whole, has done and suffered in a battle.
struct BattleObservation {
    std::int64_t totalDamage = 0;
    std::int64_t receivedDamage = 0;
    std::int64_t totalCureValue = 0;
    int inflictBuffNum = 0;
    int inflictDebuffNum = 0;
    int removalBuffNum = 0;
    int removalDebuffNum = 0;
    int specialAttackNum = 0;
    int inflictHealNum = 0;
    int actionCount = 0;
    int clockBreakCount = 0;
};

// How a battle stood when it ended.
struct BattleResult {
    enum class EndState { Win, Lose, Escape };

    EndState endState = EndState::Win;
    float invincibleTime = 0; // Seconds left.
    int partyHp = 0;
    std::map<int, int> enemyHps; // By slot number, the fallen too.
};

} // namespace orvane
