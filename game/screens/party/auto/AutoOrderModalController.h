#pragma once

#include "game/data/party/PartyData.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The dialog in which the player says what the automatic order shall go by.
class AutoOrderModalController : public CommonDialogBase {
public:
    struct Policy {
        PartyData::OrderType order = PartyData::OrderType::Total;
        PartyData::Attribute attribute = PartyData::Attribute::All;
    };

    // Nothing when it is closed.
    static Task<std::optional<Policy>> Ask();

private:
    void Initialize() override;
    void ShowPolicy();

    Policy policy;
    Pending<Policy> decided;
};

} // namespace orvane
