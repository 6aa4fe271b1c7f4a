#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

struct DefenseResultData {
    bool operator==(const DefenseResultData&) const = default;

    int successNum = 0;
    int getPoint = 0;
    int niceYells = 0;
    int strongYells = 0;
};

// Tells how often the player's map has held, what that earned, and which yells came.
class PvpTopDefenseResultDialog : public CommonDialogBase {
public:
    static PvpTopDefenseResultDialog& Open(const DefenseResultData& report, bool isLegend);

private:
    void SetContent(const DefenseResultData& report, bool isLegend);
};

} // namespace orvane
