/*
 * Builds the tutorial's panels from templates and sets what they show. Each Create instantiates a
 * template and adds the panel's component to its root. The main panel sets up its parts in
 * OnCreate, while the flick panels are arranged by Show, which can be called again with another
 * direction after Hide.
 */
#include "game/screens/tutorial/TutorialPanels.h"

#include "engine/scene/Template.h"
#include "game/framework/tween/TweenBase.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"

#include <fmt/format.h>

namespace orvane {

Node& InstantiateForTutorial(std::string_view templateName) {
    const auto look = AppAssetManager::GetAsset<Template>(templateName);
    // Throws instead of returning null, because callers add a component to the result at once.
    if (!look) throw std::runtime_error("there is no template " + std::string(templateName));
    return look->Instantiate();
}

namespace {

constexpr char templateName[] = "TutorialPanel";
// Indexed by face type. The empty suffix at 0 is also the fallback for unknown types.
constexpr std::string_view faceSuffixes[] = {"", "_joy", "_anger", "_sorrow", "_smile"};

const PartsCheck tutorialPanelChecks[] = {
    PartsCheck::Of<TutorialPanel::Parts>(Archives::tutorial, templateName),
    PartsCheck::Of<TutorialTalkPanel::Parts>(Archives::tutorial, templateName, "TalkWindow"),
    PartsCheck::Of<TutorialDescriptionPanel::Parts>(Archives::tutorial, templateName, "DescriptionArea"),
};

} // namespace

TutorialPanel& TutorialPanel::Create() {
    return InstantiateForTutorial(templateName).Add<TutorialPanel>();
}

void TutorialPanel::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // The description and the talk window are children of this same template, and each gets a
    // component of its own.
    description = parts.description->Add<TutorialDescriptionPanel>();
    talk = parts.talk->Add<TutorialTalkPanel>();
    parts.screenButton->SetEnableButtonAnimation(false);
    parts.screenButton.SetActive(false);
    SetMaskVisible(true);
    // Both sides get a portrait from the start: character 1 at -1 and character 2 at 1, each with
    // face 0.
    SetCharacterImageForCharaId(-1, 1, 0);
    SetCharacterImageForCharaId(1, 2, 0);
}

void TutorialPanel::SetCharacterImageForCharaId(int direction, int characterId, int faceType) {
    const bool isKnown = faceType >= 0 && faceType < std::ssize(faceSuffixes);
    // Character 12 with face 2 gives "img_ch00012_anger"; with face 5, which has no suffix, it
    // gives "img_ch00012".
    Portrait(direction)->SetSprite(fmt::format("img_ch{:05}{}", characterId, faceSuffixes[isKnown ? faceType : 0]));
}

void TutorialPanel::SetCharacterVisible(int direction, bool isVisible) {
    // Direction 0 stands for no portrait here, so it changes nothing.
    if (direction != 0) Portrait(direction).SetActive(isVisible);
}

namespace {

constexpr char horizontalName[] = "TutorialFlickHorizontal";
constexpr char verticalName[] = "TutorialFlickVertical";

// The templates point left and up.
struct Pointer {
    Part<Node> arrow{"Arrow"};
    Part<TweenValue> finger{"Icon"};

    // One template serves both directions: for the opposite one the arrow is mirrored by a
    // negative scale and the finger's tween runs backwards.
    void Point(bool isAsDrawn) const {
        arrow->SetScale({isAsDrawn ? 1.f : -1.f, 1});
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
    // A new panel goes through the same Show as one that is used again, so both end up in the same
    // state.
    panel.Show(direction);
    return panel;
}

void TutorialFlickHorizontalPanel::Show(Direct direction) {
    // Hide has switched the node off, so it is switched on again before its parts are set and the
    // tween starts.
    GetNode().SetActive(true);
    // Bound anew at each call; the panel keeps no parts between calls.
    const auto parts = BindParts<HorizontalParts>(GetNode());
    // Both texts are set each time, so the one from an earlier direction does not stay visible.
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
    // Here one image changes its sprite, where the horizontal panel switches between two nodes.
    parts.caption->SetSprite(direction == Direct::Up ? "Tutorial_txt_up" : "Tutorial_txt_down");
    parts.Point(direction == Direct::Up);
}

void TutorialFlickVerticalPanel::Hide() {
    // The node is kept, so a later Show can bring the same panel back.
    GetNode().SetActive(false);
}

} // namespace orvane
