#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

#include <span>

namespace orvane {

namespace api {
struct TreasureBox;
}

// Says that every party has fallen and offers a full recovery for one Quartz, beside the Quartz that the player holds
// and the treasure that is at stake. Its answer is `Yes` for the recovery; the caller checks the price.
//
//     if (co_await BattleContinueDialog::Create(boxes).Answer() == DialogAnswer::Yes) ...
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
