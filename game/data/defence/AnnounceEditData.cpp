#include "game/data/defence/AnnounceEditData.h"

#include "game/server/CommonConstant.h"

namespace orvane {

void AnnounceEditData::MakeCommentSelectData() {
    commentSelectSlotList.clear();
    for (int slot = 1; slot <= CommonConstant::PVP_MAP_COMMENT_SLOT_MAX; ++slot)
        commentSelectSlotList.push_back({slot});
    for (const api::SetComment& word : commentSlotList) SetCommentSelect(word.slot_no, word.comment_id);
}

void AnnounceEditData::SetCommentSelect(int slotNo, int commentId) {
    for (api::SetComment& slot : commentSelectSlotList)
        if (slot.slot_no == slotNo) slot.comment_id = commentId;
}

} // namespace orvane
