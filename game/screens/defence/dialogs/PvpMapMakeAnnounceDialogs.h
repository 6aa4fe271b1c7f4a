#pragma once

#include "game/server/records/MapRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

struct AnnounceEditData;

enum class PvpMapMakeAnnounceChoice { Confirm, EditMapName, EditMapComment };

// Shows a map's name and comment as they are being edited, and asks what to do next.
class PvpMapMakeAnnounceDialog : public ChoiceDialog<PvpMapMakeAnnounceChoice> {
public:
    static PvpMapMakeAnnounceDialog& Create(const AnnounceEditData& data);

private:
    void SetContent(const AnnounceEditData& data);
};

// Asks for a map's name, and gives it cleaned of tags and pictographs. A blank one is the default name.
class PvpMapMakeAnnounceNameDialog : public ChoiceDialog<std::string> {
public:
    // `wasRefused` adds the caution that the server would not take the last one.
    static PvpMapMakeAnnounceNameDialog& Create(std::string_view oldName, bool wasRefused);

private:
    void SetContent(std::string_view oldName, bool wasRefused);
};

// Shows the six words of a map's comment. It gives the slot that the player wants to change, from 1, or `confirmed`.
class PvpMapMakeAnnounceCommentDialog : public ChoiceDialog<int> {
public:
    static constexpr int confirmed = 0;

    static PvpMapMakeAnnounceCommentDialog& Create(const std::vector<api::SetComment>& slots);

private:
    void SetContent(const std::vector<api::SetComment>& slots);
};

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
