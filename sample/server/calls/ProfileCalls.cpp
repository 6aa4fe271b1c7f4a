#include "engine/base/Utf8.h"
#include "game/server/requests/PlayerRequests.h"
#include "sample/server/Call.h"
#include "sample/server/Wording.h"
#include "sample/server/arena/Career.h"
#include "sample/server/friends/Friendships.h"
#include "sample/server/friends/ProfileParty.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::SETTING_TYPE;

constexpr std::size_t longestName = 15; // UTF-16 units.

PlayerInformation InformationOf(const Player& player, const Player& viewer, const HeaderUi& header) {
    return {.user_id = player.id,
            .user_name = player.name,
            .rank = player.rank,
            .exp = player.exp,
            .exp_max = header.exp_max,
            .medal_id = player.medalId,
            .character_id = player.favoriteCharacterId,
            .comment_id1 = player.commentIds[0],
            .comment_id2 = player.commentIds[1],
            .comment_id3 = player.commentIds[2],
            .last_login_time = player.lastLoginTime,
            .follower_count = player.followerCount,
            .follow_condition = FollowCondition(viewer, player),
            .favorite_flag = IsFavorite(viewer, player)};
}

Reply<PlayerGetRequest> GetProfile(Call& call, const PlayerGetRequest& request) {
    const auto& asked = request.param;
    Player player = asked.user_id != 0          ? Existing(call.accounts.Find(asked.user_id))
                    : !asked.unique_key.empty() ? Existing(call.accounts.FindByKey(asked.unique_key))
                                                : call.player;
    const Possessions owned(player, call.tables, call.now);
    Reply<PlayerGetRequest> reply{.player_information = InformationOf(player, call.player, owned.Header()),
                                  .player_party = ProfilePartyOf(player, owned, call.master, asked.party_no),
                                  .user_comment = WordsOf(player, call.master),
                                  .user_medal = player.medals};
    DescribeCareer(call, player, reply.player_information);
    for (const UserCharacter& character : player.characters) {
        reply.characters.push_back(owned.Equipped(character));
        reply.favorite_character.push_back({character.character_id, character.level, character.get_time});
    }
    return reply;
}

// The client has turned tags and pictographs into "*", which nobody means to be called.
void CheckName(const std::string& name) {
    const std::u32string letters = utf8::Decode(name);
    const bool isBlank = letters.find_first_not_of(U" \u3000") == std::u32string::npos;
    Require(!isBlank && utf8::Utf16Length(name) <= longestName, ERROR_CODE::INPUT_USERNAME,
            "名前は1～15文字で入力してください。");
    const auto isForbidden = [](char32_t letter) {
        return letter < U' ' || letter == U'<' || letter == U'>' || letter == U'*';
    };
    Require(std::ranges::none_of(letters, isForbidden), ERROR_CODE::INPUT_TAGS, "使用できない文字が含まれています。");
}

UpdateUserOnly ChangeName(Call& call, const PlayerChangeNameRequest& request) {
    Player& player = call.player;
    if (!request.param.user_name.empty()) {
        CheckName(request.param.user_name);
        RequireDecent(call.tables, request.param.user_name);
        player.name = request.param.user_name;
    }
    for (const Setting& setting : request.param.setting_list) {
        RequireSense(setting.setting_type >= SETTING_TYPE::NOTICE_INFORMATION &&
                     setting.setting_type <= SETTING_TYPE::NOTICE_MULTI_SUPPORT_REQUEST);
        Setting* kept = FindRow(player.settings, &Setting::setting_type, setting.setting_type);
        (kept ? *kept : player.settings.emplace_back()) = setting;
    }
    return {};
}

UpdateUserOnly ChangeComment(Call& call, const PlayerChangeCommentRequest& request) {
    call.player.commentIds = {request.param.comment_id1, request.param.comment_id2, request.param.comment_id3};
    const std::vector<UserComment> words = WordsOf(call.player, call.master);
    for (const int id : call.player.commentIds) RequireSense(id == 0 || FindRow(words, &UserComment::comment_id, id));
    return {};
}

UpdateUserOnly ChangeFavorite(Call& call, const PlayerChangeFavoriteCharacterRequest& request) {
    Player& player = call.player;
    player.favoriteCharacterId =
        RowWith(player.characters, &UserCharacter::character_id, request.param.character_id).character_id;
    return {};
}

UpdateUserOnly ChangeMedal(Call& call, const PlayerChangeMedalRequest& request) {
    call.player.medalId = RowWith(call.player.medals, &UserMedal::medal_id, request.param.medal_id).medal_id;
    return {};
}

const Routes profileRoutes{GetProfile, ChangeName, ChangeComment, ChangeFavorite, ChangeMedal};

} // namespace
} // namespace orvane::sample
