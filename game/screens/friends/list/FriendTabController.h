#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/friends/list/FriendTabType.h"
#include "game/ui/Button.h"

namespace orvane {

// The tab bar of the friends screen. It only reports presses, also those on the current tab.
class FriendTabController : public Component {
public:
    Signal<FriendTabType> Pressed;

    void SetCurrent(FriendTabType current);
    // A count below 1 hides it.
    void SetBadge(FriendTabType tab, int count);

    void OnCreate() override;

    struct FriendTab {
        Part<Button> selected{"OnButton"};
        Part<Button> unselected{"OffButton"};
        Part<Node> badge{"Badge"};
        Part<Text> badgeText{"BadgeText"};
    };

private:
    void AddTab(FriendTabType type, const std::string& partName, std::string_view label);

    std::array<FriendTab, 3> tabs;
};

} // namespace orvane
