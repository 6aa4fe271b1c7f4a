/*
 * Shows one found player and lets the user follow them or make them a favourite. Each of the four
 * buttons is bound to a request and the status that holds after it; a click runs the request, and
 * success writes that status into the row. The row's signal then serves to set the buttons again,
 * so Show must fill the row before they are first set.
 */
#include "game/screens/friends/list/FriendSearchResultController.h"

#include "game/media/assets/Archives.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/list/FriendTabType.h"
#include "game/ui/InputLock.h"

namespace orvane {

using CommonConstant::FOLLOW_STATUS;

static const auto friendSearchResultCheck =
    PartsCheck::Of<FriendSearchResultController::Parts>(Archives::friends, friendTemplate, "SearchResult");

void FriendSearchResultController::OnCreate() {
    using Requests = FriendRequestController;
    parts = BindParts<Parts>(GetNode());
    row = FriendContent::Create(*parts.rowPlace);
    row->RelationChanged.Connect(this, [this] { ShowButtons(); });

    parts.back->SetLabelText("戻る");
    parts.back->SetOnClickEvent(this, [this] { BackPressed.Fire(); });
    Bind(*parts.follow, "フォローする", {.request = Requests::FollowAdd, .isFollowed = true});
    // With both flags false, a successful cancel also clears the favourite.
    Bind(*parts.unfollow, "フォロー解除", {.request = Requests::FollowCancel});
    Bind(*parts.addFavorite, "お気に入り", {.request = Requests::FavoriteAdd, .isFollowed = true, .isFavorite = true});
    Bind(*parts.removeFavorite, "お気に入り解除", {.request = Requests::FavoriteRemove, .isFollowed = true});
}

void FriendSearchResultController::Show(const Shared<FriendContentData>& found) {
    GetNode().SetActive(true);
    row->UpdateContent(found);
    ShowButtons();
}

void FriendSearchResultController::Bind(Button& button, std::string_view label, Change change) {
    button.SetLabelText(label);
    button.SetOnClickEvent(this, [this, change] { Start(Run(change)); });
}

Routine FriendSearchResultController::Run(Change change) {
    const InputHold hold;
    // Taken before the wait, so that the whole change works on one player's data.
    const Shared<FriendContentData> found = row->ContentData();
    if (co_await change.request(found->playerId)) {
        // Only the FOLLOWER bit is carried over; FOLLOW comes from the change. FOLLOWER plus
        // FollowAdd gives both bits.
        const int theirSide = found->player.follow_condition & FOLLOW_STATUS::FOLLOWER;
        row->UpdateInfo(theirSide | (change.isFollowed ? FOLLOW_STATUS::FOLLOW : 0), change.isFavorite);
    }
}

void FriendSearchResultController::ShowButtons() {
    const api::UserFriend& player = row->ContentData()->player;
    const bool isFollowed = (player.follow_condition & FOLLOW_STATUS::FOLLOW) != 0;
    const bool isFavorite = player.favorite_flag > 0;
    parts.follow.SetActive(!isFollowed);
    parts.unfollow.SetActive(isFollowed);
    parts.addFavorite.SetActive(!isFavorite);
    parts.removeFavorite.SetActive(isFavorite);
    // Both favourite buttons depend on following, whichever of them is visible.
    parts.addFavorite->SetInteractable(isFollowed);
    parts.removeFavorite->SetInteractable(isFollowed);
}

} // namespace orvane
