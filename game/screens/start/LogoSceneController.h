#pragma once

#include "engine/ui/Image.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The first screen of a run: logos, one after another, and then the title. Once the first has fully appeared, a tap
// anywhere skips the rest.
class LogoSceneController final : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    Routine ProcLogo();
    Routine ShowImage(SpritePtr picture);
    // Ends early when the player skips.
    Routine Fade(float fromAlpha, float toAlpha, int milliseconds);

    Handle<Image> logoImage;
    std::vector<SpritePtr> images;
    int fadeMSec = 500;
    int waitMSec = 1000;
    bool isSkipEnable = false;
    bool isSkip = false;
};

} // namespace orvane
