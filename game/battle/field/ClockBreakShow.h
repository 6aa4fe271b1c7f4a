#pragma once

#include "engine/base/Shared.h"
#include "game/battle/field/FieldShow.h"
#include "game/battle/rules/BattleTypes.h"

#include <map>

namespace orvane {

class GuardianGauge;
class UnitBase;
namespace kernel {
class SoundHandle;
}

// The Clock Break as it is seen: the guardian's gauge that offers it, and then each phase of `ClockBreakDaemon`, whose
// end it reports. A phase whose template is missing or lacks its end signal is over at once.
class ClockBreakShow : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;
    void Follow() override;

private:
    Routine Play(ClockBreakStatus phase);
    Task<> Open();
    Task<> CountDown();
    Task<> CloseInput();
    Task<> Attack();
    void Clear();

    void SetDimmed(bool isDimmed);
    void ShowSelection(bool wasChosen);
    void ShowCard(int place, const UnitBase* member);
    void ShowAura(const UnitBase& hero, std::string_view kind);
    void ShowAttackName(std::string_view word, std::string_view key);
    void LandBlow(std::string_view event);

    Handle<GuardianGauge> gauge;
    RunningRoutine phaseShow;
    Shared<kernel::SoundHandle> ticking;

    Handle<Node> attacks;
    Handle<Node> cards;
    Handle<Node> count;
    std::map<const UnitBase*, Handle<Node>> auras; // Each hero's set.
    std::vector<Handle<Node>> props;               // All that goes when it is over.
};

} // namespace orvane
