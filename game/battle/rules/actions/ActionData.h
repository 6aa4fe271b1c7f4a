#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "game/battle/rules/units/Enhance.h"

#include <span>

namespace orvane {

// What an action comes to, in short.
struct ActionObserve {
    enum class ActionType { Normal, Special, ClockBreak, Support };

    // Adds what a further row of the same action does.
    void Merge(const ActionObserve& other) {
        isCritical |= other.isCritical;
        isBuff |= other.isBuff;
        isDebuff |= other.isDebuff;
        isDamage |= other.isDamage;
        isCure |= other.isCure;
    }

    ActionType actionType = ActionType::Normal;
    BattleElement element = BattleElement::None;
    BattleSide side = BattleSide::ALL; // The performer's.
    bool isCritical = false;
    bool isBuff = false;
    bool isDebuff = false;
    bool isDamage = false;
    bool isCure = false;
    bool isKilled = false;
};

// One thing that an action will do to one target.
struct ActionData {
    enum class ActionCategory { Damage, Repair, Buff, RemovalBuff, RemovalDebuff, Miss };

    static ElementRelation RelationOf(int elementComp);

    // Shares the value out over a motion's strikes. Too few weights are filled up in front with the first one.
    void ValueSeparate(int strikes, std::span<const int> weights = {});
    // Shares out anew what has not landed yet, because another motion takes over. False when nothing is left.
    bool CarryOver(int strikes);
    // The next share; 0 when all are taken. A value that was not shared out is given whole each time.
    int TakeValue();

    int target = 0; // A member id.
    ActionCategory category = ActionCategory::Damage;
    int value = 0; // Damage, healing, or how many buffs go.
    BattleElement element = BattleElement::None;
    ElementRelation relation = ElementRelation::Normal;
    bool isCritical = false;
    bool isSmash = false; // A normal attack in the place of a special one.
    Enhance enhance;      // Of a `Buff`.

    std::vector<int> shares;
    std::size_t taken = 0;
};

} // namespace orvane
