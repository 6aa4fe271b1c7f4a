/*
 * Turns the server's list of players into row records in the same order: it first loads the icon
 * archives together, then builds the rows with the last login already put into words and the face
 * icon taken from its archive.
 */
#include "game/screens/friends/list/FriendContentData.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/server/AppTime.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {
namespace {

// Empty for a character that this client does not know.
std::string IconArchiveOf(const api::UserFriend& player) {
    const int id = player.character_id;
    return MasterContainer::GetCharacterMaster(id) ? UserContainer::GetCharacterKeyIcon(id) : "";
}

} // namespace

Task<std::vector<Shared<FriendContentData>>> FriendContentData::Load(std::vector<api::UserFriend> players,
                                                                     std::int64_t api::UserFriend::* idOfOther) {
    std::vector<std::string> paths;
    std::ranges::transform(players, std::back_inserter(paths), IconArchiveOf);
    const LoadedAssets icons = co_await AppAssetManager::Load(std::move(paths)); // The sprites outlive them.

    std::vector<Shared<FriendContentData>> rows;
    for (const api::UserFriend& player : players) {
        // Which id names the other player depends on the list, so the caller passes the member to
        // read: follow_user_id for followed players, user_id for followers.
        FriendContentData row{player.*idOfOther, player, AppTime::GetBeforeTimeString(player.last_login_time)};
        // A character without a master row has no archive, so its icon stays unset and the row is
        // still delivered.
        if (const std::string archive = IconArchiveOf(player); !archive.empty())
            row.faceIcon = AppAssetManager::GetAsset<Sprite>(archive, SpriteConstant::CharIcon::Square);
        rows.push_back(MakeShared<FriendContentData>(std::move(row)));
    }
    co_return rows;
}

} // namespace orvane
