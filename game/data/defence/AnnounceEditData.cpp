#include "game/data/defence/AnnounceEditData.h"

#include "game/data/master/MasterContainer.h"
#include "game/server/CommonConstant.h"

namespace orvane {

std::string AnnounceEditData::WordIn(const std::vector<api::SetComment>& slots, int slotNo) {
    const auto slot = std::ranges::find(slots, slotNo, &api::SetComment::slot_no);
    const auto word = slot == slots.end() ? nullptr : MasterContainer::GetCommentMaster(slot->comment_id);
    return word ? word->comment : std::string();
}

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
