#pragma once

#include "game/screens/tutorial/panels/TutorialDescriptionPanel.h"
#include "game/screens/tutorial/panels/TutorialTalkPanel.h"
#include "game/ui/Button.h"

namespace orvane {

// The heroes talk to the player: a portrait at either side, a talk window and a picture, over a mask that dims the
// screen. Where a function takes a direction, a negative one is the left portrait.
class TutorialPanel : public Component {
public:
    // It is on no layer yet.
    static TutorialPanel& Create();

    void SetDescriptionImage(SpritePtr sprite) { description->SetDescriptionImage(std::move(sprite)); }
    void SetDescriptionTitle(std::string_view title) { description->SetDescriptionTitle(title); }
    bool IsDescriptionVisible() const { return parts.description->IsActiveInTree(); }
    void ShowDescriptionArea() { parts.description.SetActive(true); }
    void HideDescriptionArea() { parts.description.SetActive(false); }

    void SetTalkName(std::string_view name) { talk->SetTalkName(name); }
    void SetTalkMainText(Markup text) { talk->SetTalkMainText(std::move(text)); }
    bool IsTalkAreaVisible() const { return parts.talk->IsActiveInTree(); }
    void ShowTalkArea() { parts.talk.SetActive(true); }
    void HideTalkArea() { parts.talk.SetActive(false); }

    // These two do nothing for the direction 0.
    void ShowCharacter(int direction) { SetCharacterVisible(direction, true); }
    void HideCharacter(int direction) { SetCharacterVisible(direction, false); }
    // Faces: 1 joy, 2 anger, 3 sorrow, 4 smile; any other is the plain one.
    void SetCharacterImageForCharaId(int direction, int characterId, int faceType);
    void SetLeftCharacterImage(SpritePtr sprite) { parts.left->SetSprite(std::move(sprite)); }
    void SetRightCharacterImage(SpritePtr sprite) { parts.right->SetSprite(std::move(sprite)); }

    void SetMaskVisible(bool isVisible) { parts.mask.SetActive(isVisible); }
    // For the button that covers the screen, which starts hidden.
    void SetClickEvent(Button::ClickCallBack callback) { parts.screenButton->SetOnClickEvent(std::move(callback)); }

    // Both start their tweens at once; await the result for their end.
    TweensEnded Show() { return PlayNamed(GetNode(), "Begin"); }
    TweensEnded Hide() { return PlayNamed(GetNode(), "End"); }

    void OnCreate() override;

    struct Parts {
        Part<Node> description{"DescriptionArea"};
        Part<Node> talk{"TalkWindow"};
        Part<Image> left{"CharacterLeftImage"};
        Part<Image> right{"CharacterRightImage"};
        Part<Button> screenButton{"ScreenButton"};
        Part<Node> mask{"Mask"};
    };

private:
    const Part<Image>& Portrait(int direction) const { return direction < 0 ? parts.left : parts.right; }
    void SetCharacterVisible(int direction, bool isVisible);

    Parts parts;
    Handle<TutorialDescriptionPanel> description;
    Handle<TutorialTalkPanel> talk;
};

} // namespace orvane
