#pragma once

#include "game/battle/hud/Gauges.h"
#include "game/server/records/MapRecords.h"

#include <map>

namespace orvane {

class BattleContainer;
class Button;

// The item bar: attack, speed and healing. A quest's battle only takes note of the stage's items and offers none; in
// co-op, yells fill the bar, and the player may use the healing.
class MapStatusView : public Component {
public:
    enum class Item { Attack, Speed, Cure };

    explicit MapStatusView(BattleContainer& battle) : battle(battle) {}

    // Nothing happens without such an item, in a pause, or with healing for a party that is unhurt.
    void Use(Item item);
    void SetMultiBuff(int yellType, int count);
    std::vector<api::RequestParamSetBuffItem> GetUseItem() const;

    void SetInteractable(bool value);
    void OnCreate() override;

private:
    struct Slot {
        Part<Button> button;
        Part<CommonBattleBuffItem> gauge;
        int left = 0;
        int used = 0;
    };

    BattleContainer& battle;
    std::map<Item, Slot> slots;
};

} // namespace orvane
