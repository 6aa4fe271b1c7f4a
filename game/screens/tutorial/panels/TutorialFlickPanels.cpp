/*
 * Builds and drives the two flick hints from their templates. `Create` instantiates a template,
 * adds the component and calls `Show`, which sets the caption and then lets the shared `Pointer`
 * turn the arrow and start the finger. The components keep no state of their own: `Show` binds the
 * parts anew and sets everything again, so it may follow `Hide` or change the direction.
 */
#include "game/screens/tutorial/panels/TutorialFlickPanels.h"

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/framework/tween/TweenBase.h"
#include "game/media/assets/Archives.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/screens/tutorial/panels/TutorialTemplate.h"

namespace orvane {

namespace {

// Used by both the parts check and `Create`, so the checked template is the one that is built.
constexpr char horizontalName[] = "TutorialFlickHorizontal";
constexpr char verticalName[] = "TutorialFlickVertical";

// The templates point left and up.
struct Pointer {
    Part<Node> arrow{"Arrow"};
    Part<TweenValue> finger{"Icon"};

    void Point(bool isAsDrawn) const {
        // A scale of -1 mirrors the arrow along its own x axis.
        arrow->SetScale({isAsDrawn ? 1.f : -1.f, 1});
        // The same tween played in reverse serves the opposite direction, so one template is
        // enough for both.
        isAsDrawn ? finger->StartTween() : finger->StartReverseTween();
    }
};

struct HorizontalParts : Pointer {
    Part<Node> leftText{"TxtLeft"};
    Part<Node> rightText{"TxtRight"};
};

struct VerticalParts : Pointer {
    Part<Image> caption{"direct"};
};

const PartsCheck tutorialFlickPanelsChecks[] = {PartsCheck::Of<HorizontalParts>(Archives::tutorial, horizontalName),
                                                PartsCheck::Of<VerticalParts>(Archives::tutorial, verticalName)};

} // namespace

TutorialFlickHorizontalPanel& TutorialFlickHorizontalPanel::Create(Direct direction) {
    auto& panel = InstantiateForTutorial(horizontalName).Add<TutorialFlickHorizontalPanel>();
    panel.Show(direction);
    return panel;
}

void TutorialFlickHorizontalPanel::Show(Direct direction) {
    GetNode().SetActive(true);
    const auto parts = BindParts<HorizontalParts>(GetNode());
    // Exactly one of the two texts is left active, whatever the previous call showed.
    parts.leftText.SetActive(direction == Direct::Left);
    parts.rightText.SetActive(direction == Direct::Right);
    parts.Point(direction == Direct::Left);
}

void TutorialFlickHorizontalPanel::Hide() {
    GetNode().SetActive(false);
}

TutorialFlickVerticalPanel& TutorialFlickVerticalPanel::Create(Direct direction) {
    auto& panel = InstantiateForTutorial(verticalName).Add<TutorialFlickVerticalPanel>();
    panel.Show(direction);
    return panel;
}

void TutorialFlickVerticalPanel::Show(Direct direction) {
    GetNode().SetActive(true);
    const auto parts = BindParts<VerticalParts>(GetNode());
    // One image serves both captions here, so its sprite is exchanged instead of switching nodes.
    parts.caption->SetSprite(direction == Direct::Up ? "Tutorial_txt_up" : "Tutorial_txt_down");
    parts.Point(direction == Direct::Up);
}

void TutorialFlickVerticalPanel::Hide() {
    GetNode().SetActive(false);
}

} // namespace orvane
