#include "game/screens/rewards/loginbonus/LoginBonusSceneController.h"

#include "engine/base/DateTime.h"
#include "engine/scene/ElementType.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/rewards/loginbonus/LoginBonusStates.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {

namespace {
const auto element = ElementType::Behaviour<LoginBonusSceneController>("LoginBonusSceneController");
} // namespace

std::string LoginBonusSceneController::GetDateTimeString(std::int64_t serverTime, std::string_view format) {
    return DateTime::FromUnixSeconds(serverTime).ToString(format);
}

void LoginBonusSceneController::SceneStart() {
    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    auto& request = machine.Add<LoginBonusRequestState>();
    auto& load = machine.Add<LoginBonusResourceLoadState>();
    auto& fadeOut = machine.Add<CommonSceneFadeOutState>(SceneFlow::Trigger::LeaveBonus);

    machine.Chain({&start, &request});
    machine.Register(request, {{"Next", load}, {"Skip", fadeOut}});
    machine.Chain({
        &load,
        &machine.Add<LoginBonusFadeInState>(),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Regular),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Beginners),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Comeback),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::LimitedComeback),
        &fadeOut,
        &machine.Add<CommonSceneFinishState>(),
    });
    machine.SetDefaultState(start);
}

void LoginBonusSceneController::SceneDestroy() {
    if (!voiceSheet.empty()) AppSound::RemoveSound(voiceSheet);
}

} // namespace orvane
