#pragma once

#include "engine/scene/Part.h"
#include "game/battle/hud/BuffIcons.h"
#include "game/ui/view/DigitRow.h"

#include <span>

namespace orvane {

namespace api {
struct StageBuff;
struct TreasureBox;
} // namespace api

// What a run has gathered so far: its treasure, and the gauges of its battle items, which the template keeps hidden.
class QuestMapStatusInfo : public Component {
public:
    // Items of other types are passed over.
    void SetMapInfoBuffItem(std::span<const api::StageBuff> items);
    // Shows the first box, and beside a heap of wooden ones their number. Without a box it shows nothing.
    void SetTreasure(std::span<const api::TreasureBox> boxes);

    void OnCreate() override;

    struct Parts {
        Part<CommonBattleBuffItem> attack{"Attack"};
        Part<CommonBattleBuffItem> speed{"Speed"};
        Part<CommonBattleBuffItem> hp{"HP"};
        Part<Node> treasure{"Treasure"};
        Part<Image> box{"Treasure/BoxImage"};
        Part<Node> count{"Treasure/BoxNumSign"};
        Part<DigitRow> number{"Treasure/BoxNum"};
    };

private:
    Parts parts;
};

} // namespace orvane
