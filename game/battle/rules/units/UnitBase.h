#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "game/battle/rules/actions/ActionData.h"
#include "game/battle/rules/units/CharacterStatus.h"
#include "game/battle/rules/units/Enhance.h"
#include "game/battle/rules/units/UnitMotion.h"

namespace orvane {

class BattleContainer;

// One fighter or support member. The outcome of its action is settled when the action begins; it carries the hits, and
// lands a share of each at every "attack" event of its motion.
class UnitBase : private UnitMotion::Listener {
public:
    UnitBase(BattleContainer& battle, CharacterStatus status, MotionSet motions);
    virtual ~UnitBase() = default;
    UnitBase(const UnitBase&) = delete;
    UnitBase& operator=(const UnitBase&) = delete;

    int MemberId() const { return status.memberId; }
    const CharacterData& Character() const { return *status.character; }
    BattleElement Element() const { return status.element; }
    // Where it stands; and `Player` or `Enemy`, whether it fights or supports.
    BattleSide Side() const { return status.side; }
    BattleSide OwnSide() const { return IsEnemy() ? BattleSide::Enemy : BattleSide::Player; }
    BattleSide HostileSide() const { return IsEnemy() ? BattleSide::Player : BattleSide::Enemy; }
    bool IsEnemy() const { return Side() == BattleSide::Enemy || Side() == BattleSide::EnemySupport; }
    bool IsSupport() const { return Side() == BattleSide::Support || Side() == BattleSide::EnemySupport; }
    // Its character belongs to the player, and not to a helper or an opponent.
    bool IsOwn() const;
    // Whether a skill for that element and weapon reaches it; 0 stands for any.
    bool CheckTarget(int attribute, int weaponCategory) const;

    // `HpCal` answers whether it stands; `PredictionExist`, whether it will outlive this frame's hits.
    virtual bool HpCal(int damage);
    virtual void HpCure(int cure);
    virtual bool PredictionExist() const { return true; }

    // The hits of the coming motion, and what the first of its strikes gives to the guardian gauge.
    void AddActionData(ActionData action) { actionDatas.push_back(std::move(action)); }
    const std::vector<ActionData>& ActionDatas() const { return actionDatas; }
    void SetGuardianGain(int base) { guardianGain = base; }
    // Another motion takes over in mid-action, and lands what is left of the hits.
    void CarryOver(std::string_view motionName);
    // Drops the action under way with all that it was still to do.
    virtual void CancelAction();

    // Once a frame while the battle is fought.
    virtual void Update(float delta);
    // It is about to attack with that motion.
    virtual void ActionSignPreparation(std::string_view /*motionName*/) {}
    // It leaves the field, beaten.
    virtual void Delete();

    CharacterStatus status;
    EnhanceList enhances;
    UnitMotion motion;
    BattleObservation observation;

protected:
    virtual void RemoveSign() {}

    BattleContainer& battle;

private:
    void OnMotionStarted() override;
    void OnMotionEvent(const MotionEvent& event) override;
    void OnOneShotEnded() override { actionDatas.clear(); }

    std::vector<ActionData> actionDatas;
    int guardianGain = 0;
};

} // namespace orvane
