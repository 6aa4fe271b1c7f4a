/*
 * Shows the logos one at a time, fading each in, holding it and fading it out, then changes to the
 * title. Two flags join the tap handler to the running routine: ShowImage sets isSkipEnable once a
 * logo has faded in, and a tap then sets isSkip, which ends the current Fade and the loop in
 * ProcLogo.
 */
#include "game/screens/start/LogoSceneController.h"

#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/scene/GameTimer.h"
#include "game/shell/push/NotificationManager.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

const auto logoSceneElement = ElementType::Behaviour<LogoSceneController>("LogoSceneController");

}

void LogoSceneController::Read(const Attributes& attributes) {
    logoImage = attributes.Part<Image>("logoImage");
    fadeMSec = attributes.Int("fadeMSec", fadeMSec);
    waitMSec = attributes.Int("waitMSec", waitMSec);
    const std::string names = attributes.String("images");
    // The string is kept in a variable because views into it are valid only as long as it lives.
    for (const std::string_view name : SplitWords(names)) images.push_back(Sprite::Named(name));
}

void LogoSceneController::SceneStart() {
    LayerController::SceneFadeIn(true);
    LayerController::IsSceneFadeInFinish();

    auto& gesture = GetNode().AddChild("GestureObject").Add<Gesture>();
    // A tap during the first fade-in copies false and so has no effect.
    gesture.AddEventListener(nullptr, GestureEvent::OnClick,
                             {this, [this](const TouchStatus&) { isSkip = isSkipEnable; }});

    NotificationManager::CancelLocalPush(NotificationManager::RECOVER_PLAYERS_STAMINA);
    Start(ProcLogo());
}

Routine LogoSceneController::ProcLogo() {
    for (const SpritePtr& picture : images) {
        co_await ShowImage(picture);
        if (isSkip) break;
    }
    ChangeScene(SceneFlow::Trigger::Title);
}

Routine LogoSceneController::ShowImage(SpritePtr picture) {
    logoImage->SetSprite(std::move(picture));
    logoImage->SetNativeSize();
    logoImage->SetEnabled(true);

    co_await Fade(0, 1, fadeMSec);
    isSkipEnable = true;
    // Equal alphas make this a plain wait that a skip can cut short.
    co_await Fade(1, 1, waitMSec);
    co_await Fade(1, 0, fadeMSec);
}

Routine LogoSceneController::Fade(float fromAlpha, float toAlpha, int milliseconds) {
    const GameTimer timer;
    // Starting at -1 gives one pass even for 0 milliseconds, so toAlpha is still set.
    for (int passed = -1; passed < milliseconds && !isSkip;) {
        // The cap makes the last step land on toAlpha: of 500 ms, 250 is half way, and 516 counts
        // as 500.
        passed = std::min(static_cast<int>(timer.Now() * 1000), milliseconds);
        logoImage->SetAlpha(milliseconds > 0 ? Lerp(fromAlpha, toAlpha, float(passed) / milliseconds) : toAlpha);
        co_await NextFrame();
    }
}

} // namespace orvane
