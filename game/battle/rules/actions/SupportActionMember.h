#pragma once

#include <functional>
#include <string_view>

namespace orvane {

class BattleContainer;
class UnitBase;
struct ActionObserve;
namespace api {
struct CacheMasterSupportAction;
}

// A support member's action: it cools down by one with each turn of its side, and is then ready for the player's tap.
class SupportActionMember {
public:
    SupportActionMember(BattleContainer& battle, UnitBase& unit);

    UnitBase& Unit() const { return unit; }
    int MemberId() const;
    int ActionType() const { return actionType; } // A `CommonConstant::SUPPORT_ACTION_TYPE`.
    // It stays so while its action runs.
    bool IsReady() const { return isReady; }
    bool IsActing() const { return isActing; }
    int CoolDownCount() const { return coolCount; }
    int MaxCoolDownCount() const { return cooldownCount; }

    void CountDown();
    void SetCooldownCount(int count);
    void ForcedCooling() { SetCooldownCount(cooldownCount); }

    // The first that its figure has of "support1", "support" and "attack"; or empty.
    std::string_view MotionName() const;
    // Plays its motion with the hits that its unit carries, and cools down from then on.
    void StartAction(std::function<void()> ended = nullptr);
    // For `UnitManager::AddOtherPlayerSupport`: it is discarded when its action has ended.
    void ReservationDestroy() { isDestroyReserved = true; }

    // No caller yet. Whether an action meets the condition in the master row: support actions start only by a tap,
    // whatever it says.
    static bool SupportTriggerCheck(const api::CacheMasterSupportAction& row, const ActionObserve& action);

    int slotNo = 0; // In its party; the server keeps the count under it.

private:
    void EndAction();

    BattleContainer& battle;
    UnitBase& unit;
    int actionType = 0;
    int cooldownCount = 0;
    int coolCount = 0;
    bool hasAction = false;
    bool isReady = false;
    bool isActing = false;
    bool isDestroyReserved = false;
};

} // namespace orvane
