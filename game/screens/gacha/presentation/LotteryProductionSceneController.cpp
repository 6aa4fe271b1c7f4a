/*
 * Runs the presentation as a chain of states and leads to the result screen even when a step
 * fails. SceneStart builds the stage before the states that use it, then watches for failures;
 * OnUpdate watches the movie players. Both end in SkipToResult, which sends the machine straight
 * to the fade-out. The controller also remembers whether it has changed the volumes, so that they
 * are given back once.
 */
#include "game/screens/gacha/presentation/LotteryProductionSceneController.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "game/data/settings/OptionSetting.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/gacha/presentation/LotteryProductionResultState.h"
#include "game/screens/gacha/presentation/LotteryProductionStates.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {

namespace {

const auto lotteryProductionSceneElement =
    ElementType::Behaviour<LotteryProductionSceneController>("LotteryProductionSceneController");

constexpr float effectsShare = 0.2f;
constexpr float musicFadeSeconds = 1;

// The setting is a percentage: 80 gives 0.8, which TurnEffectsDown lowers to 0.16.
float EffectsOption() {
    return OptionSetting::GetVolume().se / 100.0f;
}

} // namespace

void LotteryProductionSceneController::SceneStart() {
    container.BuildStage(GetNode());
    BuildStateMachine();

    Guard::Failed().Connect(this, [this](const Life& failed) {
        const SceneProcState* state = StateMachine().CurrentState();
        // Only a failure of the state now running ends the show. A failure elsewhere, or one while
        // no state runs, is left alone here.
        if (state && &failed == state->GetLife().get()) SkipToResult("a step of it failed");
    });
}

void LotteryProductionSceneController::BuildStateMachine() {
    auto& machine = StateMachine();
    // Made before the others because each step of the show needs it as the target of "Skip".
    auto& fadeOut = machine.Add<LotteryProductionFadeOutState>();
    const std::array<SceneProcState*, 9> show{&machine.Add<CommonSceneEmptyState>(),
                                              &machine.Add<LotteryProductionSoundState>(),
                                              &machine.Add<LotteryProductionLoadState>(),
                                              &machine.Add<LotteryProductionFadeInState>(),
                                              &machine.Add<LotteryProductionInitializeState>(),
                                              &machine.Add<LotteryProductionTapState>(),
                                              &machine.Add<LotteryProductionRunState>(),
                                              &machine.Add<LotteryProductionResultState>(),
                                              &fadeOut};
    // Stops before the last entry: the fade-out has no "Skip" and leads only to the finish, by the
    // chain below. For the result state "Next" and "Skip" both lead to the fade-out.
    for (std::size_t index = 0; index + 1 < show.size(); ++index)
        machine.Register(*show[index], {{"Next", *show[index + 1]}, {"Skip", fadeOut}});
    machine.Chain({&fadeOut, &machine.Add<LotteryProductionFinishState>()});
    machine.SetDefaultState(*show.front());
}

void LotteryProductionSceneController::OnUpdate() {
    SceneBaseController::OnUpdate();
    const auto hasFailed = [](const auto& player) { return player->GetStatus() == MoviePlayer::Status::Error; };
    if (std::ranges::any_of(container.AllPlayers(), hasFailed)) SkipToResult("a movie cannot be played");
}

void LotteryProductionSceneController::SkipToResult(std::string_view reason) {
    // The fade-out state sets the next scene as it begins. From then on further reports do
    // nothing, such as those of a player found in error frame after frame.
    if (NextSceneState()) return;
    Log::Warn("The presentation is skipped: {}", reason);
    StateMachine().Report("Skip");
}

void LotteryProductionSceneController::TurnEffectsDown() {
    holdsVolumes = true;
    AppSound::SetVolume(AppSound::Sound::se, EffectsOption() * effectsShare);
}

void LotteryProductionSceneController::SilenceMusic() {
    holdsVolumes = true;
    kernel::Sound::Channel("bgm")->SetFade(musicFadeSeconds, 0);
}

void LotteryProductionSceneController::GiveVolumesBack() {
    // Both the finish state and SceneDestroy call this. The flag lets the first call through, and
    // leaves the volumes alone if they were not changed.
    if (!std::exchange(holdsVolumes, false)) return;
    // The show's cues are made for the fifth, so none may sound on; and the one that waits for the tap never ends.
    AppSound::Stop(AppSound::Sound::se);
    // The option is read again here, not remembered from the start, so the value given back is the
    // present one.
    AppSound::SetVolume(AppSound::Sound::se, EffectsOption());
    // A fade is a factor on the channel's volume, which is the player's setting already.
    kernel::Sound::Channel("bgm")->SetFade(musicFadeSeconds, 1);
}

} // namespace orvane
