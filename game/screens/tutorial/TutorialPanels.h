#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/ui/Button.h"

#include <string_view>

namespace orvane {

// Builds a template of the open archives, without a parent. A missing one throws, and so ends the script that asked:
// it would otherwise wait for an answer to something that the player has never seen.
Node& InstantiateForTutorial(std::string_view templateName);

// The area of a `TutorialPanel` that shows a picture of what is being explained. Its frame and title start hidden.
class TutorialDescriptionPanel : public Component {
public:
    void SetDescriptionImage(SpritePtr sprite) { parts.picture->SetSprite(std::move(sprite)); }

    // No caller yet.
    void SetDescriptionTitle(std::string_view title) { parts.title->SetText(title); }
    void Show() { PlayNamed(GetNode(), "Begin", nullptr, TweenScope::Node); }
    void Hide() { PlayNamed(GetNode(), "End", nullptr, TweenScope::Node); }

    void OnCreate() override {
        parts = BindParts<Parts>(GetNode());
        parts.header.SetActive(false);
        parts.background.SetActive(false);
    }

    struct Parts {
        Part<Node> background{"Bg"};
        Part<Image> picture{"DescriptionImage"};
        Part<Node> header{"HeaderPanel"};
        Part<Text> title{"HeaderText"};
    };

private:
    Parts parts;
};

// The window of a `TutorialPanel` in which somebody speaks.
class TutorialTalkPanel : public Component {
public:
    void SetTalkName(std::string_view name) { parts.name->SetText(name); }
    void SetTalkMainText(Markup text) { parts.text->SetText(std::move(text)); }

    // No caller yet.
    void Show() { PlayNamed(GetNode(), "Begin", nullptr, TweenScope::Node); }
    void Hide() { PlayNamed(GetNode(), "End", nullptr, TweenScope::Node); }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> text{"MainText"};
        Part<Text> name{"NamePanel/NameText"};
    };

private:
    Parts parts;
};

// The heroes talk to the player: a portrait at either side, a talk window and a picture, over a mask that dims the
// screen. Where a function takes a direction, a negative one is the left portrait.
class TutorialPanel : public Component {
public:
    // It is on no layer yet.
    static TutorialPanel& Create();

    void SetDescriptionImage(SpritePtr sprite) { description->SetDescriptionImage(std::move(sprite)); }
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

    void SetMaskVisible(bool isVisible) { parts.mask.SetActive(isVisible); }

    // Both start their tweens at once; await the result for their end.
    TweensEnded Show() { return PlayNamed(GetNode(), "Begin"); }
    TweensEnded Hide() { return PlayNamed(GetNode(), "End"); }

    // No caller yet.
    void SetDescriptionTitle(std::string_view title) { description->SetDescriptionTitle(title); }
    void SetLeftCharacterImage(SpritePtr sprite) { parts.left->SetSprite(std::move(sprite)); }
    void SetRightCharacterImage(SpritePtr sprite) { parts.right->SetSprite(std::move(sprite)); }
    // For the button that covers the screen, which starts hidden.
    void SetClickEvent(Button::ClickCallBack callback) { parts.screenButton->SetOnClickEvent(std::move(callback)); }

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

// These two hints ask for a flick: an arrow, a caption, and a finger that goes the way. Touches pass through them.
class TutorialFlickHorizontalPanel : public Component {
public:
    enum class Direct { Left, Right };

    // It is on no layer yet.
    static TutorialFlickHorizontalPanel& Create(Direct direction);
    void Show(Direct direction);
    void Hide(); // No caller yet.
};

class TutorialFlickVerticalPanel : public Component {
public:
    enum class Direct { Up, Down };

    static TutorialFlickVerticalPanel& Create(Direct direction);
    void Show(Direct direction);
    void Hide(); // No caller yet.
};

} // namespace orvane
