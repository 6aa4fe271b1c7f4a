#pragma once

#include "game/data/master/MasterRow.h"

namespace orvane {

// What a character does from a support slot, and when. With an id that the master data lacks it has no details, and
// its other accessors throw.
class SupportActionData {
public:
    explicit SupportActionData(int supportActionId);

    const MasterRow<api::CacheMasterSupportAction>& MasterData() const { return master; }
    int SupportActionId() const { return master->support_action_id; }
    int SortOrder() const { return master->sort_order; }
    const std::string& Name() const { return master->name; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int ConditionType() const { return master->condition_type; }
    int ConditionValue() const { return master->condition_value; }
    int CooldownCount() const { return master->cooldown_count; }
    int ActionType() const { return master->support_action_type; } // A `CommonConstant::SUPPORT_ACTION_TYPE`.

    const MasterRows<api::CacheMasterSupportActionDetail>& Details() const { return details; }
    int DetailCount() const { return static_cast<int>(details.size()); }

private:
    MasterRow<api::CacheMasterSupportAction> master;
    MasterRows<api::CacheMasterSupportActionDetail> details;
};

} // namespace orvane
