#pragma once

#include "engine/ui/Toggle.h"
#include "game/screens/rewards/lists/RewardListItem.h"
#include "game/screens/rewards/lists/RowList.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

// A row of the present box: a present that waits, with its time left and its button, or one of the history with the
// date on which it was received.
class PresentBoxListItem : public RewardListItem {
public:
    using Data = api::UserPresent;

    static constexpr char templateName[] = "PresentBoxListItem";

    void ChangeItemType(bool isPresent);
    void Show(const Data& present);
    std::int64_t UserPresentId() const { return userPresentId; }

private:
    std::int64_t userPresentId = 0;
    bool isPresentTab = true;
};

// One of the present box's two tabs: the count and a note on the left, the list on the right. The tab of the waiting
// presents also has the buttons that ask for them.
class UserPresentTabController : public Component {
public:
    enum class Kind { Presents, History };

    explicit UserPresentTabController(Kind kind) : kind(kind) {}

    // With the id of one present, or 0 for all.
    Signal<std::int64_t> ReceivePressed;

    // The list stays where it was scrolled to.
    void SetScrollViewParam(std::vector<api::UserPresent> presents);
    const std::vector<api::UserPresent>& DataList() const { return list->Rows(); }

    // No caller yet but `PresentBoxWindow`, which waits for one. Without the server: takes the first ten presents, or
    // the whole history, off the list and says so.
    void CompleteLocally();

    void OnCreate() override;

    struct Parts {
        Part<Button> all{"LeftArea/AllButton"};
        Part<Text> number{"LeftArea/NumberArea/NumberText"};
        Part<Text> note{"LeftArea/DescriptionText"};
        Part<Node> listArea{"RightArea"};
    };

private:
    void SetUpRow(PresentBoxListItem& row);

    Kind kind;
    Parts parts;
    Handle<RowList<PresentBoxListItem>> list;
};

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
