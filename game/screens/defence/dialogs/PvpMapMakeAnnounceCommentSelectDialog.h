#pragma once

#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// Lists the words that the player owns, after a blank one, and gives the chosen word's id; 0 for the blank. It opens
// in the order in which it was last left.
class PvpMapMakeAnnounceCommentSelectDialog : public ChoiceDialog<int> {
public:
    static PvpMapMakeAnnounceCommentSelectDialog& Create(const std::vector<api::UserComment>& owned);

    struct Parts {
        Part<Button> blank{"CommentButton"};
        Part<Button> sort{"SortButton"};
        Part<Button> order{"OrderButton"};
        Part<Button> no{"NoButton"};
    };

private:
    struct Entry {
        std::int64_t dictionaryPlace;
        api::UserComment word;
        Handle<Node> node;
    };

    void SetContent(const std::vector<api::UserComment>& owned);
    void RedrawButtons();

    Parts parts;
    std::vector<Entry> entries;
};

} // namespace orvane
