#pragma once

#include "game/screens/rewards/lists/RowList.h"
#include "game/screens/rewards/presents/PresentBoxListItem.h"

namespace orvane {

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

    // Without the server: takes the first ten presents, or the whole history, off the list and says so.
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

} // namespace orvane
