/*
 * Sends the three requests of the yell treasure box and stores what comes back. Each call hands
 * `Send` a function that takes the answer apart, and reduces the result to whether it succeeded.
 */
#include "game/screens/coop/yell/YellRequests.h"

#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"

namespace orvane {
namespace {

using Container = MultiYellTreasureBoxContainer;

void StoreRequests(const api::MultiGetSupportRequestRequest::ResponseParam& answer) {
    // The answer replaces the whole list, so requests that are no longer in it must go first.
    Container::DeleteAllMultiSupportRequest();
    for (const api::MultiSupportRequest& request : answer.multi_support_request_list)
        Container::SetMultiSupportRequest(request);
}

// Generic because two requests with different answer types share it: both carry the user's update
// and the box, so sending a yell refreshes the box without another fetch.
constexpr auto storeTreasure = [](const auto& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    Container::SetMultiYellTreasure(answer.multi_yell_treasure);
};

} // namespace

Task<bool> FetchSupportRequests() {
    co_return bool(co_await Send(api::MultiGetSupportRequestRequest{}, StoreRequests));
}

Task<bool> FetchYellTreasure() {
    co_return bool(co_await Send(api::MultiGetYellTreasureRequest{}, storeTreasure));
}

Task<bool> SendYell(std::int64_t multiBattleResultId, int yellType) {
    co_return bool(co_await Send(api::MultiSendYellRequest{{multiBattleResultId, yellType}}, storeTreasure));
}

} // namespace orvane
