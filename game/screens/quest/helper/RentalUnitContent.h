#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "game/server/records/PartyRecords.h"

namespace orvane {

// One helper of the list, with marks for who follows whom.
class RentalUnitContent : public Component {
public:
    explicit RentalUnitContent(api::HelperUserCharacter helper) : info(std::move(helper)) {}

    Signal<> Clicked;
    Signal<> DetailClicked;

    const api::HelperUserCharacter& Info() const { return info; }
    // A `FOLLOW_STATUS`; any other value leaves the marks as they are.
    void UpdateInfo(int followCondition);

    void OnCreate() override;

private:
    api::HelperUserCharacter info;
};

} // namespace orvane
