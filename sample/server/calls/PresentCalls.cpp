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

void DropExpired(Call& call) {
    std::erase_if(call.player.presents, [&](const UserPresent& present) { return call.Owned().HasExpired(present); });
}

void MoveToHistory(Call& call, UserPresent present) {
    std::erase_if(call.player.presents,
                  [&](const UserPresent& held) { return held.user_present_id == present.user_present_id; });
    present.received_flag = 1;
    present.received_time = call.now;
    auto& history = call.player.Area<PresentHistory>().entries;
    history.push_back(std::move(present));
    if (history.size() > CommonConstant::PRESENT_BOX_LIMIT::HISTORY) history.erase(history.begin());
}

Reply<PresentGetRequest> GetPresents(Call& call, const PresentGetRequest&) {
    DropExpired(call);
    return {.user_present = call.player.presents, .user_present_history = call.player.Area<PresentHistory>().entries};
}

// A present for which there is no room stays in the box; the others are handed over.
Reply<PresentReceiveRequest> ReceivePresents(Call& call, const PresentReceiveRequest& request) {
    DropExpired(call);
    const Player before = call.player;
    const std::int64_t wanted = request.param.user_present_id;
    Possessions owned = call.Owned();
    Reply<PresentReceiveRequest> reply;
    for (const UserPresent& present : before.presents) {
        if (wanted != 0 && present.user_present_id != wanted) continue;
        const Gift gift{present.resource_type, present.resource_id, present.number};
        if (const int obstacle = owned.ObstacleTo(gift)) {
            reply.receive_error_code = std::max(reply.receive_error_code, obstacle);
            continue;
        }
        owned.Receive(gift);
        MoveToHistory(call, present);
        ++reply.receive_count;
    }
    Require(reply.receive_count > 0 || reply.receive_error_code != 0, ERROR_CODE::FAILED,
            "このプレゼントは受け取り済みか、\n受け取り期限を過ぎています。");

    reply.update_user = owned.GainsSince(before);
    reply.user_present = call.player.presents;
    reply.user_present_history = call.player.Area<PresentHistory>().entries;
    reply.quartz = {call.player.paidQuartz, call.player.freeQuartz};
    reply.coin = call.player.coin;
    reply.present_count = static_cast<int>(reply.user_present.size());
    return reply;
}

const Routes presentRoutes{GetPresents, ReceivePresents};

} // namespace
} // namespace orvane::sample
