/*
 * Loads the records of other players and draws one of them in a cell that can be given another
 * later. Load turns the server's players into shared records with their face icons; UpdateContent
 * takes such a record, or null, and draws it. A tap opens the player's detail, whose result comes
 * back through UpdateInfo into the record and the marks, and then to the listeners of
 * RelationChanged.
 */
#include "game/screens/friends/list/FriendContent.h"

#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/screens/friends/detail/CommonPlayerDetailManager.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {
namespace {

using CommonConstant::FOLLOW_STATUS;

// Empty for a character that this client does not know.
std::string IconArchiveOf(const api::UserFriend& player) {
    const int id = player.character_id;
    return MasterContainer::GetCharacterMaster(id) ? UserContainer::GetCharacterKeyIcon(id) : "";
}

constexpr char templateName[] = "FriendContent";

const auto friendContentCheck = PartsCheck::Of<FriendContent::Parts>(Archives::friends, templateName);

} // namespace

Task<std::vector<Shared<FriendContentData>>> FriendContentData::Load(std::vector<api::UserFriend> players,
                                                                     std::int64_t api::UserFriend::* idOfOther) {
    std::vector<std::string> paths;
    std::ranges::transform(players, std::back_inserter(paths), IconArchiveOf);
    // This stays alive to the end of the function, so the archives are still held while the loop
    // takes sprites from them.
    const LoadedAssets icons = co_await AppAssetManager::Load(std::move(paths)); // The sprites outlive them.

    std::vector<Shared<FriendContentData>> rows;
    for (const api::UserFriend& player : players) {
        FriendContentData row{player.*idOfOther, player, AppTime::GetBeforeTimeString(player.last_login_time)};
        if (const std::string archive = IconArchiveOf(player); !archive.empty())
            row.faceIcon = AppAssetManager::GetAsset<Sprite>(archive, SpriteConstant::CharIcon::Square);
        rows.push_back(MakeShared<FriendContentData>(std::move(row)));
    }
    co_return rows;
}

FriendContent& FriendContent::Create(Node& parent) {
    return Instantiate(templateName, parent).Add<FriendContent>();
}

void FriendContent::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    frame = CommonIconFrameCharacter::Create(*parts.icon);
    parts.button->Clicked.Connect(this, [this] { ShowDetail(); });
}

void FriendContent::UpdateContent(const Shared<FriendContentData>& item) {
    data = item;
    // Null data and a character without a master row end the same way, with the waiting sign and
    // an empty frame.
    const auto master = data ? MasterContainer::GetCharacterMaster(data->player.character_id) : nullptr;
    parts.loadWait.SetActive(!master);
    if (!master) return frame->SetEmpty();

    const api::UserFriend& player = data->player;
    frame->SetDefault(*master, data->faceIcon);
    parts.level->SetText(std::to_string(player.level));
    parts.name->SetText(player.user_name);
    parts.rank->SetText(std::to_string(player.rank));
    parts.comment->SetText(MakeUserComment::Create(player.comment_id1, player.comment_id2, player.comment_id3));
    parts.lastLogin->SetText(data->lastLogin);
    ShowMarks();
}

void FriendContent::UpdateInfo(int followCondition, int favoriteFlag) {
    if (!data) return;
    data->player.follow_condition = followCondition;
    data->player.favorite_flag = favoriteFlag;
    ShowMarks();
    // Fired last, so that a listener reading ContentData finds the new values.
    RelationChanged.Fire();
}

// Needs data, which both callers have checked before they get here.
void FriendContent::ShowMarks() {
    const int condition = data->player.follow_condition;
    // The condition is used as a set of bits. With both set it equals neither single status, so
    // the mutual case has to be let through for each of the two marks.
    const bool isMutual = condition == (FOLLOW_STATUS::FOLLOW | FOLLOW_STATUS::FOLLOWER);
    parts.followMark.SetActive(isMutual || condition == FOLLOW_STATUS::FOLLOW);
    parts.followerMark.SetActive(isMutual || condition == FOLLOW_STATUS::FOLLOWER);
    parts.favoriteMark.SetActive(data->player.favorite_flag == 1);
}

void FriendContent::ShowDetail() {
    if (!data || data->playerId == 0) return;
    // A list that is still coasting may give this row to another player meanwhile.
    const auto update = [this, shown = data](int followCondition, int favoriteFlag) {
        // The captured record is written in any case, while the cell is redrawn only if it still
        // shows that player. After a reload the same player may sit here in a new record, which
        // UpdateInfo then changes too.
        shown->player.follow_condition = followCondition;
        shown->player.favorite_flag = favoriteFlag;
        if (data && data->playerId == shown->playerId) UpdateInfo(followCondition, favoriteFlag);
    };
    CommonPlayerDetailManager::ShowOther(data->playerId, {this, update});
}

} // namespace orvane
