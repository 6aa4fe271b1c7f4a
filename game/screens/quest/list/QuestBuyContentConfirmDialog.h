#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

namespace api {
struct CacheMasterQuest;
}

// Asks whether to buy a time-limited quest: its name, the coins held, its price, and how long it then stays open.
class QuestBuyContentConfirmDialog : public CommonDialogYesNo {
public:
    // The quest screen's archive must be loaded.
    static QuestBuyContentConfirmDialog& Open(const api::CacheMasterQuest& quest, int coins);
};

} // namespace orvane
