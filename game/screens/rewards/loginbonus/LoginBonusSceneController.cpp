#include "game/screens/rewards/loginbonus/LoginBonusSceneController.h"

#include "engine/base/DateTime.h"
#include "engine/scene/ElementType.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/rewards/loginbonus/LoginBonusStates.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {

namespace {

const auto loginBonusSceneElement = ElementType::Behaviour<LoginBonusSceneController>("LoginBonusSceneController");

class LoginBonusFinishState final : public SceneProcState {
public:
    void OnStart() override { SceneController().ChangeScene(SceneFlow::Trigger::LeaveBonus); }
};

} // namespace

std::string LoginBonusSceneController::GetDateTimeString(std::int64_t serverTime, std::string_view format) {
    return DateTime::FromUnixSeconds(serverTime).ToString(format);
}

void LoginBonusSceneController::SceneStart() {
    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    auto& request = machine.Add<LoginBonusRequestState>();
    auto& load = machine.Add<LoginBonusResourceLoadState>();
    auto& finish = machine.Add<LoginBonusFinishState>();

    machine.Chain({&start, &request});
    machine.Register(request, {{"Next", load}, {"Skip", finish}});
    machine.Chain({
        &load,
        &machine.Add<LoginBonusFadeInState>(),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Regular),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Beginners),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::Comeback),
        &machine.Add<LoginBonusPanelState>(LoginBonusType::LimitedComeback),
        &finish,
    });
    machine.SetDefaultState(start);
}

void LoginBonusSceneController::SceneDestroy() {
    if (!voiceSheet.empty()) AppSound::RemoveSound(voiceSheet);
}

} // namespace orvane
