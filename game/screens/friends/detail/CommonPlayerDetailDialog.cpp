/*
 * Shows another player's detail from one shared record and lets the viewer follow, unfollow or
 * favourite that player. The archives from `ArchivesFor` have to be loaded before `Open`.
 * `Initialize` fills the header and the party once, while the user part stays on as a component
 * that serves the buttons. A tap goes to the server first, then changes the record, then redraws.
 * As the record is shared, whoever opened the dialog can read the changes from it afterwards.
 */
#include "game/screens/friends/detail/CommonPlayerDetailDialog.h"

#include "engine/base/Numbers.h"
#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/screens/friends/detail/PlayerDetailViewParty.h"
#include "game/screens/friends/detail/PlayerStanding.h"
#include "game/server/records/AccountRecords.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using PathConstant::Common::Dialog::PlayerDetail;

// The head of another player's detail: the medal, the name and the comment. It is bound to the part "HeaderInfo".
struct PlayerDetailViewHeader {
    // The panel has one block for the viewer and one for other players; only the second is used
    // here.
    void Show(const api::PlayerInformation& player) const {
        own.SetActive(false);
        other.SetActive(true);
        name->SetText(player.user_name);
        comment->SetText(MakeUserComment::Create(player.comment_id1, player.comment_id2, player.comment_id3, ""));
        ShowSprite(medal, SpriteConstant::GetMedalResourcePath(player.medal_id));
    }

    Part<Image> medal{"CoatImage"};
    Part<Node> own{"MyInfo"};
    Part<Node> other{"OtherInfo"};
    Part<Text> name{"OtherInfo/UserNameText"};
    Part<Text> comment{"OtherInfo/CommentText"};
};

const auto playerDetailViewHeaderCheck =
    PartsCheck::Of<PlayerDetailViewHeader>(PlayerDetail::Path, PlayerDetail::AssetDialog, "HeaderInfo");

// Another player's standing, and the buttons to follow that player and to make a followed one a favourite. It writes
// what they change into the record.
class PlayerDetailViewUser : public Component {
public:
    explicit PlayerDetailViewUser(Shared<PlayerRecord> player) : player(std::move(player)) {}

    void OnCreate() override {
        parts = BindParts<Parts>(GetNode());
        parts.own.SetActive(false);
        parts.other.SetActive(true);
        parts.impossible.SetActive(false);
        parts.follow->SetLabelText("フォローする");
        parts.unfollow->SetLabelText("フォロー解除");
        Bind(*parts.follow, &PlayerDetailViewUser::Follow);
        Bind(*parts.unfollow, &PlayerDetailViewUser::Unfollow);
        Bind(*parts.favorite, &PlayerDetailViewUser::ToggleFavorite);
        // Draws the first state from the record; later ones are drawn by `Run`.
        Show();
    }

    struct Parts {
        Part<Node> own{"MyFollowInfo"};
        Part<Node> other{"OtherFollowInfo"};
        Part<Button> follow{"OtherFollowInfo/FollowAddButton"};
        Part<Button> unfollow{"OtherFollowInfo/FollowRemoveButton"};
        Part<Node> impossible{"OtherFollowInfo/FollowImpossible"};
        Part<Button> favorite{"Favorite"};
        Part<Node> favoriteAddFace{"FavoriteAddButton"};
        Part<Node> favoriteRemoveFace{"FavoriteRemoveButton"};
    };

private:
    using Change = Task<> (PlayerDetailViewUser::*)();

    // Takes the change as a pointer to a method, so that the three buttons share one check of the
    // dialog, one hold on the input and one redraw.
    void Bind(Button& button, Change change) {
        button.Clicked.Connect(this, [this, change] {
            // Looked up at each tap. Where no such dialog is above this node, the tap is let
            // through.
            const Handle<CommonDialogBase> dialog = GetNode().GetAbove<CommonDialogBase>();
            if (!dialog || dialog->IsRun()) Start(Run(change)); // One that is closing would take the routine with it.
        });
    }

    Routine Run(Change change) {
        // `FriendRequestController` leaves the input to its callers. The hold lasts until the
        // routine ends, so no second tap can start a change while one waits for the server.
        const InputHold hold;
        co_await (this->*change)();
        // Redrawn after a refusal too; the record is then unchanged and the buttons stay as they
        // were.
        Show();
    }

    Task<> Follow() {
        // After a refusal nothing may be written: the record and the count must keep matching what
        // the server holds.
        if (!co_await FriendRequestController::FollowAdd(player->player_information.user_id)) co_return;
        CommonPlayerInfo::AddFollow(*player);
        CountFollower(+1);
    }

    Task<> Unfollow() {
        if (!co_await FriendRequestController::FollowCancel(player->player_information.user_id)) co_return;
        // This clears the favourite as well, so a later follow starts without one.
        CommonPlayerInfo::RemoveFollow(*player);
        CountFollower(-1);
    }

    Task<> ToggleFavorite() {
        const std::int64_t id = player->player_information.user_id;
        // One button serves both directions, and the record decides which. `Show` offers the
        // button only for a followed player.
        if (CommonPlayerInfo::IsFavorite(*player)) {
            if (co_await FriendRequestController::FavoriteRemove(id)) CommonPlayerInfo::RemoveFavorite(*player);
        } else {
            if (co_await FriendRequestController::FavoriteAdd(id)) CommonPlayerInfo::AddFavorite(*player);
        }
    }

    // The viewer is one of them; the server is not asked again.
    void CountFollower(int change) {
        int& count = player->player_information.follower_count;
        // The sum is made in 64 bits, so adding 1 to the largest int cannot overflow before it is
        // clamped. A count of 0 stays 0 after an unfollow instead of becoming -1.
        count = std::max(ClampToInt(std::int64_t{count} + change), 0);
    }

    void Show() const {
        // The standing is filled again on each redraw, because `CountFollower` may have changed
        // the record.
        BindParts<PlayerStanding>(GetNode()).Show(player->player_information);
        const bool isFollowed = CommonPlayerInfo::IsFollow(*player);
        const bool isFavorite = CommonPlayerInfo::IsFavorite(*player);
        // Exactly one of the two follow buttons shows at a time. The favourite faces are switched
        // in the same way by their own flag.
        parts.follow.SetActive(!isFollowed);
        parts.unfollow.SetActive(isFollowed);
        parts.favorite.SetActive(isFollowed);
        parts.favoriteAddFace.SetActive(!isFavorite);
        parts.favoriteRemoveFace.SetActive(isFavorite);
    }

    Shared<PlayerRecord> player;
    Parts parts;
};

const auto playerDetailViewUserCheck =
    PartsCheck::Of<PlayerDetailViewUser::Parts>(PlayerDetail::Path, PlayerDetail::AssetDialog, "UserInfo");

// The three sections of the dialog. Each is in turn the root from which its own parts are bound.
struct PlayerDetailView {
    Part<Node> user{"UserInfo"};
    Part<Node> header{"HeaderInfo"};
    Part<Node> party{"PartyInfo"};
};

const auto commonPlayerDetailDialogCheck =
    PartsCheck::Of<PlayerDetailView>(PlayerDetail::Path, PlayerDetail::AssetDialog);

} // namespace

std::vector<std::string> CommonPlayerDetailDialog::ArchivesFor(const PlayerRecord& player) {
    // These two are needed whatever the party holds; the rest depends on its members.
    std::vector<std::string> paths{PlayerDetail::Path, PathConstant::Common::UI::IconFrame::Path};
    const api::PlayerParty& party = player.player_party;
    for (const auto* members : {&party.main_character_list, &party.support_character_list})
        for (const api::PlayerPartyCharacter& member : *members) {
            // Ids missing from the master data add no path. The character and the weapon are
            // checked apart, so a member with an unknown weapon still gets its character's icon.
            if (MasterContainer::GetCharacterMaster(member.character_id))
                paths.push_back(UserContainer::GetCharacterKeyIcon(member.character_id));
            if (const auto weapon = MasterContainer::GetWeaponMaster(member.weapon_id))
                paths.push_back(weapon->resource_path);
        }
    // A party may have no guardian, and then nothing is added.
    if (const auto guardian = PlayerDetailViewParty::GuardianOf(party)) paths.push_back(guardian->resource_path);
    return paths;
}

CommonPlayerDetailDialog& CommonPlayerDetailDialog::Open(Shared<PlayerRecord> player) {
    return OpenDialog<CommonPlayerDetailDialog>(PlayerDetail::AssetDialog, DialogSizeType::LARGE, std::move(player));
}

void CommonPlayerDetailDialog::Initialize() {
    GetNode().SetName("FriendDetailDialog");
    SetVisibleHeaderTextArea(false);
    const auto view = BindParts<PlayerDetailView>(Front());
    // This one is a component because it has to live on and run routines for its buttons. The two
    // below are only bound to be filled once.
    view.user->Add<PlayerDetailViewUser>(player);
    BindParts<PlayerDetailViewHeader>(*view.header).Show(player->player_information);
    BindParts<PlayerDetailViewParty>(*view.party).Show(player->player_party);
}

} // namespace orvane
