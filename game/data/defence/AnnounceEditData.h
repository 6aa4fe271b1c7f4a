#pragma once

#include "game/server/records/PvpRecords.h"

namespace orvane {

// A defence map's name and comment while the player is changing them.
struct AnnounceEditData {
    static constexpr std::string_view defaultName = "オリジナルマップ";

    // Empty for a vacant slot, and for a word that the master data does not know.
    static std::string WordIn(const std::vector<api::SetComment>& slots, int slotNo);

    // The choice of words works on six slots of its own, so that it can be cancelled alone.
    void MakeCommentSelectData();
    void SetCommentSelect(int slotNo, int commentId);
    void SaveCommentSelectData() { commentSlotList = commentSelectSlotList; }

    std::string mapName;
    std::vector<api::UserComment> commentList; // The words that the player owns.
    std::vector<api::SetComment> commentSlotList;
    std::vector<api::SetComment> commentSelectSlotList;
};

} // namespace orvane
