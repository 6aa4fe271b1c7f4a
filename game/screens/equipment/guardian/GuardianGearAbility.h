#pragma once

#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace orvane {

class GuardianData;

// The detail's tab with a guardian's four slots: one gear ability for each gear mode, and one for the defence in PvP.
// A tap on a slot offers the abilities that fit it.
class GuardianGearAbility : public Component {
public:
    // The server has set an ability, and the stored guardian is a new one.
    Signal<> Equipped;

    void Show(Shared<GuardianData> shown);

    void OnCreate() override;

private:
    Routine Change(int mode);

    Shared<GuardianData> guardian;
};

} // namespace orvane
