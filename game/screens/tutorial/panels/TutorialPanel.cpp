/*
 * Builds the talk panel from its template and sets its first look: mask on, screen button hidden,
 * character 1 on the right and 2 on the left. The description and talk areas are components added
 * to nodes of the same template, and the panel passes their calls on.
 */
#include "game/screens/tutorial/panels/TutorialPanel.h"

#include "game/media/assets/Archives.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/screens/tutorial/panels/TutorialTemplate.h"

#include <fmt/format.h>

namespace orvane {

namespace {

constexpr char templateName[] = "TutorialPanel";
// The index is the face type; the plain face at 0 has no suffix.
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
    // Binding comes first, because the lines below reach through the parts.
    parts = BindParts<Parts>(GetNode());
    description = parts.description->Add<TutorialDescriptionPanel>();
    talk = parts.talk->Add<TutorialTalkPanel>();
    parts.screenButton->SetEnableButtonAnimation(false);
    parts.screenButton.SetActive(false);
    SetMaskVisible(true);
    SetCharacterImageForCharaId(-1, 1, 0);
    SetCharacterImageForCharaId(1, 2, 0);
}

void TutorialPanel::SetCharacterImageForCharaId(int direction, int characterId, int faceType) {
    const bool isKnown = faceType >= 0 && faceType < std::ssize(faceSuffixes);
    // Character 2 with face 1 gives "img_ch00002_joy"; with face 7 it gives "img_ch00002".
    Portrait(direction)->SetSprite(fmt::format("img_ch{:05}{}", characterId, faceSuffixes[isKnown ? faceType : 0]));
}

void TutorialPanel::SetCharacterVisible(int direction, bool isVisible) {
    // `Portrait` would take 0 for the right side.
    if (direction != 0) Portrait(direction).SetActive(isVisible);
}

} // namespace orvane
