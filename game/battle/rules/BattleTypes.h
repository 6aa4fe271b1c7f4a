#pragma once

// The small codes that the rules of a battle and all that shows it have in common.
namespace orvane {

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

} // namespace orvane
