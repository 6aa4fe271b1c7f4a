#include "game/screens/friends/list/FriendSearchController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/list/FriendContentData.h"
#include "game/screens/friends/list/FriendSearchResultController.h"
#include "game/screens/friends/list/FriendTabType.h"
#include "game/ui/Clipboard.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

constexpr char instruction[] = "フォームをタップして、探したいユーザーIDを入れて検索してください。";

const auto friendSearchCheck =
    PartsCheck::Of<FriendSearchController::Parts>(Archives::friends, friendTemplate, "Search");

const std::string& OwnKey() {
    return GlobalMemoryData::Player().header.user_key;
}

api::UserFriend AsListed(const PlayerRecord& found) {
    const api::PlayerInformation& player = found.player_information;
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

void FriendSearchController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.instruction->SetText(instruction);
    parts.matchFail->SetText(instruction);
    parts.input->SetPlaceholder("ユーザーID入力");
    parts.search->SetLabelText("検索実行");
    parts.search->SetOnClickEvent(this, [this] { OnClickSearch(); });
    parts.ownKeyLabel->SetText("あなたのユーザーID");
    parts.ownKey->SetText(OwnKey());
    parts.copy->SetLabelText("IDをコピー");
    parts.copy->SetOnClickEvent(this, [] { Clipboard::SetText(OwnKey()); });

    result = parts.result->Add<FriendSearchResultController>();
    result->BackPressed.Connect(this, [this] { ShowEmptyForm(); });
}

Task<> FriendSearchController::Create() {
    GetNode().SetActive(true);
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
    if (key.empty()) return;
    if (key == OwnKey()) return ShowEmptyForm();
    Start(Search(key));
}

Routine FriendSearchController::Search(std::string key) {
    const InputHold hold;
    LayerController::ShowWaiting();
    parts.matchFail.SetActive(false);
    const Shared<PlayerRecord> found = co_await FriendRequestController::PlayerGet(key);
    LayerController::HideWaiting();

    if (found && found->player_information.user_id > 0) {
        const std::vector<api::UserFriend> players(1, AsListed(*found));
        const auto rows = co_await FriendContentData::Load(players, &api::UserFriend::user_id);
        parts.form.SetActive(false);
        result->Show(rows.front());
    } else {
        parts.matchFail.SetActive(true);
    }
}

} // namespace orvane
