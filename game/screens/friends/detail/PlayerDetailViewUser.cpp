/*
 * Draws the follow and favourite state of another player and changes it on a tap. The tap starts
 * Run, which awaits the chosen change and redraws everything from the shared record. A change asks
 * the server first and writes to the record only when that succeeds, so a refusal redraws the old
 * state.
 */
#include "game/screens/friends/detail/PlayerDetailViewUser.h"

#include "engine/base/Numbers.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/detail/PlayerStanding.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

using PathConstant::Common::Dialog::PlayerDetail;

static const auto playerDetailViewUserCheck =
    PartsCheck::Of<PlayerDetailViewUser::Parts>(PlayerDetail::Path, PlayerDetail::AssetDialog, "UserInfo");

void PlayerDetailViewUser::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.own.SetActive(false);
    parts.other.SetActive(true);
    parts.impossible.SetActive(false);
    parts.follow->SetLabelText("フォローする");
    parts.unfollow->SetLabelText("フォロー解除");
    Bind(*parts.follow, &PlayerDetailViewUser::Follow);
    Bind(*parts.unfollow, &PlayerDetailViewUser::Unfollow);
    Bind(*parts.favorite, &PlayerDetailViewUser::ToggleFavorite);
    // This comes last because it draws into the parts bound above. It also reads the record, which
    // must therefore be there from the start.
    Show();
}

void PlayerDetailViewUser::Bind(Button& button, Change change) {
    button.SetOnClickEvent(this, [this, change] {
        // The dialog is looked up at the tap, not when the button is bound. Without a dialog above
        // it the button works as well.
        const Handle<CommonDialogBase> dialog = GetNode().GetAbove<CommonDialogBase>();
        if (!dialog || dialog->IsRun()) Start(Run(change)); // One that is closing would take the routine with it.
    });
}

Routine PlayerDetailViewUser::Run(Change change) {
    // Held until the routine ends, so it covers both the wait for the server and the redrawing of
    // the buttons.
    const InputHold hold;
    co_await (this->*change)();
    Show();
}

Task<> PlayerDetailViewUser::Follow() {
    if (!co_await FriendRequestController::FollowAdd(player->player_information.user_id)) co_return;
    CommonPlayerInfo::AddFollow(*player);
    CountFollower(+1);
}

Task<> PlayerDetailViewUser::Unfollow() {
    if (!co_await FriendRequestController::FollowCancel(player->player_information.user_id)) co_return;
    CommonPlayerInfo::RemoveFollow(*player);
    CountFollower(-1);
}

Task<> PlayerDetailViewUser::ToggleFavorite() {
    const std::int64_t id = player->player_information.user_id;
    if (CommonPlayerInfo::IsFavorite(*player)) {
        if (co_await FriendRequestController::FavoriteRemove(id)) CommonPlayerInfo::RemoveFavorite(*player);
    } else {
        if (co_await FriendRequestController::FavoriteAdd(id)) CommonPlayerInfo::AddFavorite(*player);
    }
}

// The viewer is one of them; the server is not asked again.
void PlayerDetailViewUser::CountFollower(int change) {
    int& count = player->player_information.follower_count;
    // Adding in 64 bits keeps +1 at the largest int from overflowing, and the clamp brings it back
    // to that int. Going down from 0 gives -1, which becomes 0.
    count = std::max(ClampToInt(std::int64_t{count} + change), 0);
}

void PlayerDetailViewUser::Show() const {
    BindParts<PlayerStanding>(GetNode()).Show(player->player_information);
    const bool isFollowed = CommonPlayerInfo::IsFollow(*player);
    const bool isFavorite = CommonPlayerInfo::IsFavorite(*player);
    parts.follow.SetActive(!isFollowed);
    parts.unfollow.SetActive(isFollowed);
    // The favourite button is offered for a followed player alone, so it appears and goes with the
    // unfollow button.
    parts.favorite.SetActive(isFollowed);
    parts.favoriteAddFace.SetActive(!isFavorite);
    parts.favoriteRemoveFace.SetActive(isFavorite);
}

} // namespace orvane
