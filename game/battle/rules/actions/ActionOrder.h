#pragma once

#include <string_view>

namespace orvane {

class BattleContainer;
class EnemyUnit;
class UnitBase;
struct EnemyAction;

// One fighter's round of turns: it gathers action value, decides, plays its motion, and begins again.
class ActionOrder {
public:
    enum class ActionStatus { ActionWait, InputWait, Action };
    enum class ActionType { Attack, ExAttack };

    static constexpr float actionIntervalValue = 100; // At which a fighter acts.
    static constexpr float inputWaitTime = 1.5f;      // Seconds for which a member waits for a tap.

    ActionOrder(BattleContainer& battle, UnitBase& unit) : battle(battle), unit(unit) {}

    UnitBase& Unit() const { return unit; }
    ActionStatus Status() const { return status; }

    // Drops whatever it was doing and draws the value that it starts from.
    void BattleStart();
    // One tick's gain. Answers whether its turn has come.
    bool Gain();
    // Begins the turn: an enemy acts at once, and a member stands by for `SetAction`.
    void Action();
    void SetAction(ActionType type);

    float actionOrderValue = 0;
    // Of the wait for a tap.
    double waitedFor = 0;
    bool isAutoJudged = false;

private:
    int GetSpecialAttackWait() const;
    void EnemyTurn(EnemyUnit& enemy);
    void SpecialAttack();
    void EnemySpecialAttack(const EnemyAction& action);
    void NormalAttack(bool isSmash);
    void ChargeGear(float gain);
    void Perform(std::string_view motion, bool isSpecial);
    void ActionEnd();

    BattleContainer& battle;
    UnitBase& unit;
    ActionStatus status = ActionStatus::ActionWait;
    int actionCount = 0; // Left in an enemy's turn.
};

} // namespace orvane
