#include "engine/scene/ElementType.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/debug/OnTap.h"
#include "game/shell/flow/SceneFlow.h"

namespace orvane {

namespace {

// Begins the sound test in silence, and leaves it for home without a fade.
class SoundTestSceneController : public Component {
    void OnCreate() override {
        AppSound::StopAll();
        OnTap(*this, "Quit", [] {
            AppSound::StopAll();
            AppSound::Initialize(); // The player's own volumes.
            SceneSwitcher::ChangeScene(std::string(SceneFlow::Scene::MyPageScene));
        });
    }
};

const auto soundTestSceneElement = ElementType::Behaviour<SoundTestSceneController>("SoundTestSceneController");

} // namespace

} // namespace orvane
