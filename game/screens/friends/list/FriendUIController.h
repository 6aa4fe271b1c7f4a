#pragma once

#include "engine/base/Routine.h"
#include "game/screens/friends/list/FriendTabController.h"

#include <array>

namespace orvane {

class FriendBaseController;

// The tab bar and the three panels of the friends screen. It opens on the tab that was chosen last.
class FriendUIController : public Component {
public:
    FriendTabController& Tabs() const { return *tabs; }
    void ChangeTab(FriendTabType tab);
    void TabTweenIn();

    // Of the current tab's panel: show and fill it, let it come in, put it away.
    Task<> Create();
    void ContentTweenIn();
    void TweenOutFinish();

    void OnCreate() override;

private:
    FriendBaseController& Current() const;

    Handle<FriendTabController> tabs;
    std::array<Handle<FriendBaseController>, 3> panels;
};

} // namespace orvane
