#pragma once

#include "game/framework/list/ScrollView.h"
#include "game/screens/friends/list/FriendContentData.h"

namespace orvane {

// A list with a row for every player, of which only one page holds data; the rest are placeholders. It must be less
// than four rows high: a page that is reached from below shows its last four rows, and nothing of the next.
class FriendScrollView : public ScrollView<Shared<FriendContentData>> {
public:
    enum class ScrollDir { Prev = -1, Next = 1 };

    // One page of a list. The numbers are the server's, and are not trusted.
    struct Page {
        std::vector<Shared<FriendContentData>> rows;
        int number = 0; // From 0.
        int countPerPage = 0;
        int total = 0;
    };

    // Rows of another page have come into view, while the list moved in that direction.
    Signal<ScrollDir> PageLeft;

    // A page that is reached from above begins at the top.
    void Show(const Page& page, ScrollDir direction);
    int CurrentPage() const { return currentPage; }
    int PageCount() const;

    void OnCreate() override;

private:
    Node& CreateCellObject() override;
    float GetScrollCellHeightAtIndex(int) const override { return rowHeight; }
    void RefreshPage(int firstIndex, int lastIndex, int direction) override;

    float rowHeight = 1;
    int countPerPage = 1;
    int currentPage = 0;
};

} // namespace orvane
