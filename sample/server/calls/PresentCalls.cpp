/*
 * Shows the present box and hands presents over to the player. ReceivePresents tests each present
 * for obstacles, receives what fits and has NoteReceived move that amount from the box to the
 * history. The history lives in an area of the player and is cut to a fixed length as it grows.
 */
#include "engine/data/Record.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct PresentHistory {
    static constexpr std::string_view area = "presentHistory";

    std::vector<api::UserPresentHistory> entries; // Oldest first.
};

namespace {

using namespace api;

// That many of what the present holds. The rest stays in the box.
void NoteReceived(Call& call, UserPresent present, int number) {
    // The present comes by value, because it turns into the history entry while the row in the box
    // may be erased.
    UserPresent& held = RequireRow(call.player.presents, &UserPresent::user_present_id, present.user_present_id);
    held.number -= number;
    // After this the reference held must no longer be used, since erasing may have removed or
    // moved its row.
    if (held.number == 0) std::erase_if(call.player.presents, [](const UserPresent& left) { return left.number == 0; });
    // The entry shows what was received, not what the present held: taking 2 of 5 writes 2 here
    // and leaves 3 in the box.
    present.number = number;
    present.received_flag = 1;
    present.received_time = call.now;
    auto& history = call.player.Area<PresentHistory>().entries;
    history.push_back(std::move(present));
    // One entry is added per call, so removing the oldest one is enough to keep the limit.
    if (history.size() > CommonConstant::PRESENT_BOX_LIMIT::HISTORY) history.erase(history.begin());
}

Reply<PresentGetRequest> GetPresents(Call& call, const PresentGetRequest&) {
    return {.user_present = call.Owned().Presents(),
            .user_present_history = call.player.Area<PresentHistory>().entries};
}

// A present for which there is no room stays in the box; the others are handed over. Of several weapons in one present,
// as many come as there is room for.
Reply<PresentReceiveRequest> ReceivePresents(Call& call, const PresentReceiveRequest& request) {
    // A copy of the whole player, against which the gains are measured at the end.
    const Player before = call.player;
    const std::int64_t wanted = request.param.user_present_id;
    Possessions owned = call.Owned();
    Reply<PresentReceiveRequest> reply;
    for (const UserPresent& present : owned.Presents()) {
        // An id of 0 asks for everything in the box.
        if (wanted != 0 && present.user_present_id != wanted) continue;
        Gift gift{.type = present.resource_type, .id = present.resource_id, .number = present.number};
        if (const int obstacle = owned.ObstacleTo(gift)) {
            // The reply has room for one code, so with several obstacles the highest is reported,
            // even if other presents were received.
            reply.receive_error_code = std::max(reply.receive_error_code, obstacle);
            // With a limit of 100 and 98 weapons held, a present of 5 weapons gives room for 2,
            // and the other 3 stay in the box. The sizes are signed so that a player above the
            // limit gets a negative room, which the next line turns away.
            const std::ptrdiff_t room = call.player.weaponLimit - std::ssize(call.player.weapons);
            if (obstacle != ERROR_CODE::WEAPON_POSSESSION_LIMIT || room <= 0) continue;
            gift.number = static_cast<int>(room);
        }
        owned.Receive(gift);
        NoteReceived(call, present, gift.number);
        ++reply.receive_count;
    }
    // Nothing received and no obstacle means that no present matched, which is refused. If there
    // was an obstacle, the reply goes out normally and carries its code.
    Require(reply.receive_count > 0 || reply.receive_error_code != 0, ERROR_CODE::FAILED,
            "このプレゼントは受け取り済みか、\n受け取り期限を過ぎています。");

    reply.update_user = owned.GainsSince(before);
    reply.user_present = owned.Presents();
    reply.user_present_history = call.player.Area<PresentHistory>().entries;
    reply.quartz = {call.player.paidQuartz, call.player.freeQuartz};
    reply.coin = call.player.coin;
    reply.present_count = static_cast<int>(reply.user_present.size());
    return reply;
}

const Routes presentRoutes{Reads(GetPresents), ReceivePresents};

} // namespace
} // namespace orvane::sample
