#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "game/battle/rules/actions/ActionOrder.h"
#include "game/battle/rules/actions/SupportActionMember.h"

#include <list>
#include <optional>

namespace orvane {

// Decides who acts when. At each tick every waiting fighter gains action value, and those who have enough act in the
// order of their member ids. What a member of the party then does depends on the gear: its special attack in Accel,
// a normal one in Shield, and in Charge whichever the player's tap, or the lack of one, decides.
class ActionManager {
public:
    // A tick comes with the first frame that is more than a tenth of a second after the last one: of thirty frames a
    // second the fourth, since the third comes exactly then. Counted in whole frames, because the sum of three frames'
    // times comes out above or below a tenth of a second as each is rounded, and with it the tempo of every battle.
    static constexpr int framesPerTick = 4;
    static constexpr int allMembers = -1;

    explicit ActionManager(BattleContainer& battle) : battle(battle) {}

    // `UnitManager` calls these.
    void AddMember(UnitBase& unit);
    void AddOtherSupport(UnitBase& unit);

    // At the start and after a continue.
    void BattleStart();
    void Update(float delta);

    // The player's taps. One on a member goes to `ClockBreakDaemon::SelectMember`, which passes it on to here.
    void InputAttack(int memberId);
    void OnOperationSupport(int memberId);
    bool IsWaitingForInput(int memberId) const;

    // For the tutorial: of one member, or of the whole party. `ActNow` makes it their turn, even in a pause.
    void SetMemberActionOrderValue(int memberId, float value);
    void ActNow(int memberId);
    // Null when it is no fighter.
    const ActionOrder* GetOrder(int memberId) const;

    // The player's, in the order added; and one of them by its id, or null.
    const std::list<SupportActionMember>& GetSupportActionMembers() const { return supportMembers; }
    SupportActionMember* FindSupport(int memberId);
    const SupportActionMember* CurrentSupport() const { return currentSupport; } // Whose action runs.
    SupportActionMember* OtherSupport() { return otherSupports.empty() ? nullptr : &otherSupports.back(); }
    // A turn of that side has ended.
    void SupportMemberCooldown(BattleSide side);
    // Makes all of the player's ready.
    void SupportMemberAllCooling();

private:
    void Tick();
    void BeginTurn(ActionOrder& order);
    std::optional<ActionOrder::ActionType> ChoiceOfGear(const ActionOrder& order) const;
    std::optional<ActionOrder::ActionType> ChoiceWhileWaiting(ActionOrder& order) const;

    BattleContainer& battle;
    std::list<ActionOrder> orders; // By member id.
    std::list<SupportActionMember> supportMembers;
    std::list<SupportActionMember> enemySupportMembers;
    std::list<SupportActionMember> otherSupports; // The last is the present one.
    SupportActionMember* currentSupport = nullptr;
    int framesToTick = 0;
};

} // namespace orvane
