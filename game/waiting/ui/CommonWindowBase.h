#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"
#include "game/ui/SlidingPanel.h"

namespace orvane {

class SceneBaseController;

// A window that slides up over its scene and back down, with a title and a back button. It begins closed, and can be
// opened again.
class CommonWindowBase : public SlidingPanel {
public:
    bool Open() override;
    void SetTitleText(const Caption& title) { header.title->SetText(title); }
    void SetSceneController(const Handle<SceneBaseController>& scene) { sceneController = scene; }

    void OnCreate() final;

    struct HeaderParts {
        Part<Button> back{"Base/HeaderArea/BackButton"};
        Part<Text> title{"Base/HeaderArea/TitleText"};
    };

protected:
    // The header is wired; the window hides right afterwards.
    virtual void Initialize() {}
    // The place to ask the server for what the window shows; it is sliding in.
    virtual void HttpConnectionOnce() {}

    Handle<SceneBaseController> sceneController;

private:
    // Gives the window the tweens of a slide up from one height below its place, and back, at its present height.
    void SlideFromBelow();

    HeaderParts header;
};

} // namespace orvane
