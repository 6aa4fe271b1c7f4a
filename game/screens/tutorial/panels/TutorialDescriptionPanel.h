#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"

namespace orvane {

// The area of a `TutorialPanel` that shows a picture of what is being explained. Its frame and title start hidden.
class TutorialDescriptionPanel : public Component {
public:
    void SetDescriptionImage(SpritePtr sprite) { parts.picture->SetSprite(std::move(sprite)); }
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

} // namespace orvane
