#pragma once

#include "engine/ui/Toggle.h"
#include "game/screens/rewards/presents/UserPresentTabController.h"

namespace orvane {

// The present box's screen: the tab of the presents that wait, and that of the history. It knows no server.
class PresentBoxController : public Component {
public:
    // Both newest first; equal ones keep their order.
    void UpdateScrollViewParam(std::vector<api::UserPresent> presents, std::vector<api::UserPresentHistory> history);
    void ChangeTab(bool isPresentTab);

    UserPresentTabController& PresentTab() const { return *presentTab; }
    UserPresentTabController& HistoryTab() const { return *historyTab; }

    void OnCreate() override;

    struct Parts {
        Part<Toggle> presentToggle{"TabArea/Tab/PresentTab"};
        Part<Text> presentLabel{"TabArea/Tab/PresentTab/Back/Text"};
        Part<Node> badge{"TabArea/Tab/PresentTab/Badge"};
        Part<Toggle> historyToggle{"TabArea/Tab/HistoryTab"};
        Part<Text> historyLabel{"TabArea/Tab/HistoryTab/Back/Text"};
        Part<Node> presentArea{"MainArea/PresentArea"};
        Part<Node> historyArea{"MainArea/HistoryArea"};
    };

private:
    void OnToggle(bool isPresentTab);

    Parts parts;
    Handle<UserPresentTabController> presentTab;
    Handle<UserPresentTabController> historyTab;
};

} // namespace orvane
