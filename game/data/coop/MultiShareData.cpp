/*
 * Copies the per-player values of a room into a list of members, beside a copy of the whole room.
 */
#include "game/data/coop/MultiShareData.h"

namespace orvane {

MultiRoomProperty::MultiRoomProperty(const RelayRoomData& room) : room(room) {
    for (int slot = 1; slot <= RelayRoomData::SlotCount; ++slot) {
        // Slots count from 1 and those without a positive user id are skipped, so an index is not
        // a slot number: with slots 1 and 3 taken, slot 3 lands at index 1.
        if (room.GetUserId(slot) <= 0) continue;
        multiMembers.push_back({.userId = room.GetUserId(slot),
                                .name = room.GetUserName(slot),
                                .totalDamage = {room.GetUserTotalDamage(slot, 0), room.GetUserTotalDamage(slot, 1),
                                                room.GetUserTotalDamage(slot, 2)},
                                .retriesLeft = room.GetUserRetryCount(slot),
                                .debuffCount = room.GetUserDebuffCount(slot),
                                .deleteBuffCount = room.GetUserDeleteBuff(slot),
                                .supportCount = room.GetUserSupportCount(slot),
                                .userStatus = room.GetUserStatus(slot),
                                .partyHp = room.GetUserPartyHp(slot)});
    }
}

} // namespace orvane
