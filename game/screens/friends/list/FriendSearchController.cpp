/*
 * Finds a player by the id typed in and shows them as one row with follow and favourite buttons. A
 * press on the search button checks the text, requests the player, turns the answer into the
 * record type that the row data is loaded from, and hands the loaded row to the result panel. That
 * panel sends the follow and favourite requests itself and sets its buttons by the row's status.
 * Form and result take turns: the back button and each opening of the tab lead to an empty form.
 */
#include "game/screens/friends/list/FriendSearchController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/list/FriendContent.h"
#include "game/ui/Clipboard.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::FOLLOW_STATUS;

constexpr char instruction[] = "フォームをタップして、探したいユーザーIDを入れて検索してください。";

const auto friendSearchCheck =
    PartsCheck::Of<FriendSearchController::Parts>(Archives::friends, friendTemplate, "Search");

// Returns a reference into the global player data, so each call reads the key that is there at
// that moment.
const std::string& OwnKey() {
    return GlobalMemoryData::Player().header.user_key;
}

api::UserFriend AsListed(const PlayerRecord& found) {
    const api::PlayerInformation& player = found.player_information;
    // The level comes from the favourite entry with the player's character id. For character 7 and
    // entries 3 at level 20 and 7 at level 40, the result is 40; without an entry for 7 it is 1.
    const auto favorite =
        std::ranges::find(found.favorite_character, player.character_id, &api::FavoriteCharacter::character_id);
    return {.user_id = player.user_id,
            .follow_condition = player.follow_condition,
            .favorite_flag = player.favorite_flag,
            .user_name = player.user_name,
            .rank = player.rank,
            .comment_id1 = player.comment_id1,
            .comment_id2 = player.comment_id2,
            .comment_id3 = player.comment_id3,
            .last_login_time = player.last_login_time,
            .character_id = player.character_id,
            .level = favorite == found.favorite_character.end() ? 1 : favorite->level};
}

} // namespace

// The player whom a search has found, with the buttons to follow them and to make them a favourite.
class FriendSearchResultController : public Component {
public:
    Signal<> BackPressed;

    void Show(const Shared<FriendContentData>& found) {
        GetNode().SetActive(true);
        // The row needs its data first, because ShowButtons reads the status from the row.
        row->UpdateContent(found);
        ShowButtons();
    }

    void OnCreate() override {
        using Requests = FriendRequestController;
        parts = BindParts<Parts>(GetNode());
        row = FriendContent::Create(*parts.rowPlace);
        row->RelationChanged.Connect(this, [this] { ShowButtons(); });

        parts.back->SetLabelText("戻る");
        parts.back->Clicked.Connect(this, [this] { BackPressed.Fire(); });
        Bind(*parts.follow, "フォローする", {.request = Requests::FollowAdd, .isFollowed = true});
        // Both flags stay false, so ending the follow also clears the favourite in the row.
        Bind(*parts.unfollow, "フォロー解除", {.request = Requests::FollowCancel});
        Bind(*parts.addFavorite, "お気に入り",
             {.request = Requests::FavoriteAdd, .isFollowed = true, .isFavorite = true});
        Bind(*parts.removeFavorite, "お気に入り解除", {.request = Requests::FavoriteRemove, .isFollowed = true});
    }

    struct Parts {
        Part<Node> rowPlace{"ContentPanel"};
        Part<Button> back{"BackButton"};
        Part<Button> follow{"FollowAddButton"};
        Part<Button> unfollow{"FollowRemoveButton"};
        Part<Button> addFavorite{"FavoriteAddButton"};
        Part<Button> removeFavorite{"FavoriteRemoveButton"};
    };

private:
    // A request, and how things stand when it has succeeded.
    struct Change {
        // A plain function pointer: it can hold a static function, but no lambda with captures.
        Task<bool> (*request)(std::int64_t playerId);
        bool isFollowed = false;
        bool isFavorite = false;
    };

    void Bind(Button& button, std::string_view label, Change change) {
        button.SetLabelText(label);
        // The change is captured by value, since the parameter is gone by the time of a click.
        button.Clicked.Connect(this, [this, change] { Start(Run(change)); });
    }

    Routine Run(Change change) {
        const InputHold hold;
        // Held across the wait, so that the id sent and the status read afterwards come from the
        // same data.
        const Shared<FriendContentData> found = row->ContentData();
        if (co_await change.request(found->playerId)) {
            // Keeps the FOLLOWER bit and sets the FOLLOW bit anew. With FOLLOWER alone, a
            // successful FollowAdd gives both bits, and a later FollowCancel leaves FOLLOWER.
            // After a failed request the row is not touched.
            const int theirSide = found->player.follow_condition & FOLLOW_STATUS::FOLLOWER;
            row->UpdateInfo(theirSide | (change.isFollowed ? FOLLOW_STATUS::FOLLOW : 0), change.isFavorite);
        }
    }

    void ShowButtons() {
        const api::UserFriend& player = row->ContentData()->player;
        const bool isFollowed = (player.follow_condition & FOLLOW_STATUS::FOLLOW) != 0;
        const bool isFavorite = player.favorite_flag > 0;
        parts.follow.SetActive(!isFollowed);
        parts.unfollow.SetActive(isFollowed);
        parts.addFavorite.SetActive(!isFavorite);
        parts.removeFavorite.SetActive(isFavorite);
        // A favourite can be changed only while the player is followed; otherwise the button shows
        // but does not react.
        parts.addFavorite->SetInteractable(isFollowed);
        parts.removeFavorite->SetInteractable(isFollowed);
    }

    Parts parts;
    Handle<FriendContent> row;
};

static const auto friendSearchResultCheck =
    PartsCheck::Of<FriendSearchResultController::Parts>(Archives::friends, friendTemplate, "SearchResult");

void FriendSearchController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.instruction->SetText(instruction);
    parts.matchFail->SetText(instruction);
    parts.input->SetPlaceholder("ユーザーID入力");
    parts.search->SetLabelText("検索実行");
    parts.search->Clicked.Connect(this, [this] { OnClickSearch(); });
    parts.ownKeyLabel->SetText("あなたのユーザーID");
    parts.ownKey->SetText(OwnKey());
    parts.copy->SetLabelText("IDをコピー");
    parts.copy->Clicked.Connect(this, [] { Clipboard::SetText(OwnKey()); });

    result = parts.result->Add<FriendSearchResultController>();
    result->BackPressed.Connect(this, [this] { ShowEmptyForm(); });
}

Task<> FriendSearchController::Create() {
    GetNode().SetActive(true);
    // Runs at each opening of the tab, so an earlier result or typed id does not come back.
    ShowEmptyForm();
    co_return;
}

void FriendSearchController::ShowEmptyForm() {
    parts.result.SetActive(false);
    parts.form.SetActive(true);
    parts.matchFail.SetActive(false);
    parts.input->SetText("");
}

void FriendSearchController::OnClickSearch() {
    const std::string key = parts.input->GetText();
    // An empty field does nothing. The player's own id sends no request either; it only clears the
    // form.
    if (key.empty()) return;
    if (key == OwnKey()) return ShowEmptyForm();
    Start(Search(key));
}

// The key is taken by value, because the routine suspends and the caller's local string does not
// live that long.
Routine FriendSearchController::Search(std::string key) {
    const InputHold hold;
    // Removes the message of an earlier failure before the new request starts.
    parts.matchFail.SetActive(false);
    const Shared<PlayerRecord> found = co_await ShowWaitingFor(FriendRequestController::PlayerGet(key));

    // No record, or a record whose id is 0 or below, counts as not found.
    if (found && found->player_information.user_id > 0) {
        const std::vector<api::UserFriend> players(1, AsListed(*found));
        // Load takes a list, so the player goes in as a list of one, and front() relies on a row
        // coming back. The form stays up until then.
        const auto rows = co_await FriendContentData::Load(players, &api::UserFriend::user_id);
        parts.form.SetActive(false);
        result->Show(rows.front());
    } else {
        parts.matchFail.SetActive(true);
    }
}

} // namespace orvane
