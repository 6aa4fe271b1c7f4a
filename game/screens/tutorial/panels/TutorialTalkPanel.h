/*
 * Fills the speaker's name and text into the talk window and plays its opening and closing tweens,
 * which are started without waiting for their end.
 */
#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"

namespace orvane {

// The window of a `TutorialPanel` in which somebody speaks.
class TutorialTalkPanel : public Component {
public:
    void SetTalkName(std::string_view name) { parts.name->SetText(name); }
    void SetTalkMainText(Markup text) { parts.text->SetText(std::move(text)); }
    void Show() { PlayNamed(GetNode(), "Begin", nullptr, TweenScope::Node); }
    void Hide() { PlayNamed(GetNode(), "End", nullptr, TweenScope::Node); }

    // The setters reach through these parts, so they must be bound first.
    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> text{"MainText"};
        Part<Text> name{"NamePanel/NameText"};
    };

private:
    Parts parts;
};

} // namespace orvane
