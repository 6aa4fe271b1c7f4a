#pragma once

#include "game/battle/rules/actions/EnemyActionAI.h"
#include "game/battle/rules/units/UnitBase.h"

namespace orvane {

// An enemy. In a quest it has HP of its own and acts by its tables; in PvP it is a defender and shares its party's HP.
// A sign warns of its attacks. Co-op derives its enemy from it.
class EnemyUnit : public UnitBase {
public:
    static constexpr float actionPreparationTime = 1.3f; // Seconds by which the sign precedes the attack.

    // As the stage record gives it.
    struct Placement {
        int enemyNo = 0;
        float x = 0;
        float y = 0;
        float scale = 1;
    };

    EnemyUnit(BattleContainer& battle, CharacterStatus status, MotionSet motions);

    int EnemyNo() const { return placement.enemyNo; }
    // What its bar shows, out of `status.characterHp`.
    virtual int ShownHp() const { return status.nowHp; }
    int HpPercent() const;

    bool HpCal(int damage) override;
    void HpCure(int cure) override;
    bool PredictionExist() const override;
    // Takes the frame's damage off, unless the battle is decided. Answers whether it stands.
    bool ExecuteHp(bool isConclusion);
    bool IsDead() const { return isDead; }
    void SetDie(bool value) { isDead = value; }

    // How often it acts in this turn, and what it does next; none is a normal attack.
    virtual int GetActionNum();
    virtual std::optional<EnemyAction> GetNextAction();

    bool IsSignVisible() const { return hasSign && isSignViewed && !isDead; }
    void ViewSign(bool isView) { isSignViewed = isView; }
    void ActionSignPreparation(std::string_view motionName) override;

    void Update(float delta) override;
    void CancelAction() override;
    void Delete() override;

    Placement placement;

private:
    void RemoveSign() override { hasSign = false; }

    EnemyActionAI ai;
    int poolDamage = 0;
    bool isDead = false;
    std::optional<float> timeToAttack; // Until the sign is due.
    bool hasSign = false;
    bool isSignViewed = true;
};

} // namespace orvane
