/*
 * Sends the requests that fetch another player's record or change a follow or a favourite. The
 * four changes go through one helper that waits for the answer, shows a refusal and turns the
 * outcome into a bool. They leave the local record alone, so a caller that holds one has to update
 * it after true.
 */
#include "game/screens/friends/FriendRequestController.h"

#include "game/server/Send.h"
#include "game/server/requests/FriendRequests.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

// The title of the refusal comes from the caller, its text from the error in the answer.
template <class Request> Task<bool> Change(Request request, std::string refusalTitle) {
    const auto answer = co_await ShowWaitingFor(Send(request, {.handlesRefusals = true}));
    if (!answer) co_await Tell({.title = refusalTitle, .text = answer.error().message});
    co_return bool(answer);
}

} // namespace

Task<Shared<PlayerRecord>> FriendRequestController::PlayerGet(std::string key) {
    // The player is looked up by key here; `CommonPlayerDetailManager` sends the same request with
    // a user id instead.
    const api::PlayerGetRequest request{{.party_no = 1, .unique_key = std::move(key)}};
    const auto answer = co_await Send(request, {.handlesRefusals = true});
    co_return answer.Share();
}

Task<bool> FriendRequestController::FollowAdd(std::int64_t id) {
    return Change(api::FriendAddFollowRequest{{id}}, "フォローできません");
}

Task<bool> FriendRequestController::FollowCancel(std::int64_t id) {
    return Change(api::FriendRemoveFollowRequest{{id}}, "フォロー解除失敗");
}

Task<bool> FriendRequestController::FavoriteAdd(std::int64_t id) {
    return Change(api::FriendAddFavoriteRequest{{id}}, "お気に入り追加できません");
}

Task<bool> FriendRequestController::FavoriteRemove(std::int64_t id) {
    return Change(api::FriendRemoveFavoriteRequest{{id}}, "お気に入り解除できません");
}

} // namespace orvane
