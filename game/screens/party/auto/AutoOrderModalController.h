#pragma once

#include "game/data/party/PartyData.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

struct AutoOrderPolicy {
    PartyData::OrderType order = PartyData::OrderType::Total;
    PartyData::Attribute attribute = PartyData::Attribute::All;
};

// The dialog in which the player says what the automatic order shall go by.
class AutoOrderModalController : public ChoiceDialog<AutoOrderPolicy> {
public:
    static AutoOrderModalController& Create();

private:
    void Initialize() override;
    void ShowPolicy();

    AutoOrderPolicy policy;
};

} // namespace orvane
