#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"

namespace orvane {

// The number bubble on a button or an icon.
class CommonBadgeBase : public Component {
public:
    static constexpr std::string_view BADGE_TEMPLATE_PATH = Archives::badge;
    static constexpr std::string_view BADGE_TEMPLATE_NAME = "CommonBadgeBase";

    // Loads the badge's look for the rest of the run.
    static Task<> LoadResource();
    // Makes `target` a badge, unless it is one, and sets its text. Empty, and logged, before the look is loaded.
    static Handle<CommonBadgeBase> Create(Node& target, std::string_view text);
    // How a count reads on a menu's badge: nothing below 1, "99+" above 99.
    static std::string CountText(int count);

    // The empty text hides the bubble. One of three or four characters widens it for good.
    void SetBadgeText(std::string_view text);

    void OnCreate() override;

    struct Parts {
        Part<Node> bubble{"Bg"};
        Part<Text> text{"Text"};
    };

private:
    Parts parts;
};

// Puts the "NEW" mark under its node, with which it shows and hides.
class CommonNewIcon : public Component {
public:
    // Loads the mark's look for the rest of the run.
    static Task<> LoadResource();

    void OnCreate() override;
};

} // namespace orvane
