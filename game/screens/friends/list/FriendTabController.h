#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Node.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// The tabs of the friends screen. The first two are also the `mode` of a list's request.
enum class FriendTabType { Follow, Follower, Search };

inline constexpr char friendTemplate[] = "Friend";

// The panel of one tab of the friends screen. Its tweens "TweenIn" fade it in once it is filled.
class FriendBaseController : public Component {
public:
    // Shows and fills it.
    virtual Task<> Create() = 0;

    // Hides it, ready to come in again.
    void TweenOutFinish() {
        GetNode().SetActive(false);
        GetNode().SetOpacity(0);
    }
};

// The tab bar of the friends screen. It only reports presses, also those on the current tab.
class FriendTabController : public Component {
public:
    Signal<FriendTabType> Pressed;

    void SetCurrent(FriendTabType current);

    // No caller yet. A count below 1 hides it.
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
