#pragma once

#include "game/server/records/MapRecords.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// Shows the six words of a map's comment. It gives the slot that the player wants to change, from 1, or `confirmed`.
class PvpMapMakeAnnounceCommentDialog : public ChoiceDialog<int> {
public:
    static constexpr int confirmed = 0;

    static PvpMapMakeAnnounceCommentDialog& Create(const std::vector<api::SetComment>& slots);

private:
    void SetContent(const std::vector<api::SetComment>& slots);
};

} // namespace orvane
