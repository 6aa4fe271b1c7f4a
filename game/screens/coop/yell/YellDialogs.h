#pragma once

// The dialogs of the yell treasure box. They only show something, and any of their buttons closes them.

#include "game/screens/coop/yell/YellTreasure.h"

namespace orvane {

class CommonDialogBase;

// These two need the box's `PresentGrowth`: how many yells have come, and that the box has grown.
CommonDialogBase& OpenMultiYellCheckDialog(const YellTreasure& treasure);
CommonDialogBase& OpenMultiYellTreasureBoxGrowthDialog(const YellTreasure& treasure);
// What last week's box held.
CommonDialogBase& OpenMultiYellRewardDialog(const api::MultiYellTreasure& treasure);
// What this week's would hold at each rarity.
CommonDialogBase& OpenMultiYellRewardCheckDialog(const YellTreasure& treasure);

} // namespace orvane
