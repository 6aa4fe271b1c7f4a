#pragma once

#include "engine/base/Routine.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

#include <span>

namespace orvane {

// Offers to go on after the last party has fallen, until the player accepts and can pay (true), or gives up (false).
// The map and a battle have words of their own for what else there is to say: `confirmRetiring` asks whether to give
// up indeed, and `offerQuartz` is for those who cannot pay.
Task<bool> AskToContinue(std::vector<api::TreasureBox> boxes, Task<bool> (*confirmRetiring)(), Task<> (*offerQuartz)());

// Says that every party has fallen and offers a full recovery for one Quartz, beside the Quartz that the player holds
// and the treasure that is at stake. Its answer is `Yes` for the recovery.
class BattleContinueDialog : public CommonDialogBase {
public:
    // Its template lies in `Archives::battleUi`. `boxes` is the `treasure_box_list` of the map or the stage.
    static BattleContinueDialog& Create(std::span<const api::TreasureBox> boxes);

    void SetQuartzNum(int held);
    // By `TREASURE_BOX_TYPE` and `TREASURE_BOX_RARITY`. Only normal boxes are counted.
    void SetTreasureBoxInfo(int type, int rarity, int number);

private:
    void Initialize() override;
};

} // namespace orvane
