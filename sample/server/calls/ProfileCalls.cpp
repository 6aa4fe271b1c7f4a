/*
 * Builds the profile of any player and lets the caller change their own name, settings, comments,
 * favorite character and medal. GetProfile copies the player in question and assembles the reply
 * from that copy: general information, one quest party with its totals, characters and arena
 * career. Two players are in play there, the one shown and the caller, and only the follow and
 * favorite marks relate one to the other. The Change handlers write to the caller's player and
 * check the ids and names against what is allowed.
 */
#include "engine/base/Utf8.h"
#include "game/server/requests/PlayerRequests.h"
#include "sample/server/Call.h"
#include "sample/server/CharacterStats.h"
#include "sample/server/Friendships.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"
#include "sample/server/Wording.h"
#include "sample/server/arena/Attack.h"
#include "sample/server/arena/LegendRanking.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::SETTING_TYPE;

constexpr std::size_t longestName = 15; // UTF-16 units.

// Fills in what a player's profile says of the arena: the grade, attacks won and lost, and a legend's place.
void DescribeCareer(const Call& call, const Player& player, PlayerInformation& profile) {
    const Standing standing = StandingOf(call.tables, player);
    profile.pvp_grade = standing.grade;
    profile.pvp_win_count = CountDeeds(player, CHALLENGE_TYPE::PVP_WIN, 0);
    const bool isAttacking = player.Area<OpenAttack>().record.has_value(); // An attack counts from its start.
    // Losses are not counted themselves but follow from the rest. With 10 attacks counted, 6 won
    // and one still open, 10 - 6 - 1 leaves 3 lost.
    profile.pvp_lose_count = CountDeeds(player, CHALLENGE_TYPE::PVP_COUNT, 0) - profile.pvp_win_count - isAttacking;
    // Below legend the place keeps its default value.
    if (!standing.IsLegend()) return;
    // The ranking answers for the player of the call it is given, so it gets a copy of the call
    // with the shown player put in. Without that the profile would carry the caller's own place.
    Call theirs = call;
    theirs.player = player;
    profile.pvp_rank = LegendRanking(theirs, Period::At(call.now)).CallersPlace();
}

// Slots start at 1 and begin again after each full row of main characters: position 0 becomes slot
// 1, and so does the position equal to PARTY_MAIN_CHARACTER_MAX. The character must come with its
// weapon already filled in, as Equipped returns it.
PlayerPartyCharacter PartyCharacterOf(const UserCharacter& character, int position, const MasterPack& master) {
    const CharacterStats stats = StatsOf(master, character);
    PlayerPartyCharacter member{.slot_no = position % CommonConstant::PARTY_MAIN_CHARACTER_MAX + 1,
                                .character_id = character.character_id,
                                .character_level = character.level,
                                .hp = stats.hp,
                                .attack = stats.attack,
                                .speed = stats.speed,
                                .weapon_id = character.weapon.weapon_id};
    for (const UserWeaponSkill& skill : character.weapon.user_weapon_skill)
        member.weapon_skill_id.push_back(skill.weapon_skill_id);
    // If the weapon is not in the master data, its attack keeps the default.
    if (const auto* weapon = FindRow(master.master_weapon, &CacheMasterWeapon::weapon_id, member.weapon_id))
        member.weapon_attack = weapon->attack;
    return member;
}

// The member pointer picks which value is added up, so that one function serves hp, attack and
// speed. The main characters count in full. The supports are summed first, and the share of that
// sum is added supportShares times.
int Total(const PlayerParty& party, int PlayerPartyCharacter::* value, std::ptrdiff_t supportShares = 1) {
    const auto sum = [value](const std::vector<PlayerPartyCharacter>& members) {
        int total = 0;
        for (const PlayerPartyCharacter& member : members) total += member.*value;
        return total;
    };
    return sum(party.main_character_list) +
           static_cast<int>(supportShares) * SupportShare(sum(party.support_character_list));
}

// That player's quest party as a profile shows it. Party 0 is the first.
PlayerParty ProfilePartyOf(const Player& player, const Possessions& owned, const MasterPack& master, int partyNo) {
    // Party 0 is raised to 1 by the maximum, and the number must then exist among the player's
    // quest parties.
    const UserPartyQuest& formed = RequireRow(player.questParties, &UserPartyQuest::party_no, std::max(partyNo, 1));
    PlayerParty party;
    // Fills one list from one row of the party. It looks characters up by user_character_id, the
    // id of the player's own copy, and not by character_id as the favorite does.
    const auto enlist = [&](const std::vector<UserPartyMember>& members, std::vector<PlayerPartyCharacter>& list) {
        for (const UserPartyMember& member : members) {
            const auto& character =
                RequireRow(player.characters, &UserCharacter::user_character_id, member.user_character_id);
            list.push_back(PartyCharacterOf(owned.Equipped(character), member.position, master));
            // This runs for the support row as well, so position 0 must belong to the main row
            // alone for the leader's skill to be right.
            if (member.position == 0) party.leader_skill_id = character.leader_skill_id;
        }
    };
    enlist(formed.main_member_list, party.main_character_list);
    enlist(formed.support_member_list, party.support_character_list);
    // A guardian is optional: if none is found, the list stays empty.
    if (const auto* guardian = FindRow(player.guardians, &UserGuardian::user_guardian_id, formed.user_guardian_id))
        party.guardian_list.push_back(
            {.slot_no = 1, .guardian_id = guardian->guardian_id, .guardian_level = guardian->level});

    // The totals need both lists complete, so they come after the two enlist calls.
    party.total_hp = Total(party, &PlayerPartyCharacter::hp);
    // For attack the support share counts once per main character: with three of them it is added
    // three times, while hp and speed add it once.
    party.total_attack = Total(party, &PlayerPartyCharacter::attack, std::ssize(party.main_character_list));
    party.total_speed = Total(party, &PlayerPartyCharacter::speed);
    return party;
}

// The argument is the player shown, and call.player is the one who looks. Mixing them up would
// turn the follow and favorite marks round.
PlayerInformation InformationOf(const Call& call, const Player& player) {
    return {.user_id = player.id,
            .user_name = player.name,
            .rank = player.rank,
            .exp = player.exp,
            .exp_max = RowAtLevel(call.tables[ranks], &RankRow::rank, player.rank).exp_max,
            .medal_id = player.medalId,
            .character_id = player.favoriteCharacterId,
            .comment_id1 = player.commentIds[0],
            .comment_id2 = player.commentIds[1],
            .comment_id3 = player.commentIds[2],
            .last_login_time = LastVisit(call.tables, player.id, player.lastLoginTime, call.now),
            .follower_count = player.followerCount,
            .follow_condition = FollowCondition(call.tables, call.player, player),
            .favorite_flag = IsFavorite(call.player, player)};
}

Reply<PlayerGetRequest> GetProfile(Call& call, const PlayerGetRequest& request) {
    const auto& asked = request.param;
    // The user id goes before the unique key, and with neither the caller sees their own profile.
    // In each case it is a copy, so nothing done here reaches the stored account.
    Player player = asked.user_id != 0          ? Existing(call.accounts.Find(asked.user_id))
                    : !asked.unique_key.empty() ? Existing(call.accounts.FindByKey(asked.unique_key))
                                                : call.player;
    // Made from the shown player and not through call.Owned(), so that the weapons equipped below
    // are that player's. It must not outlive the copy above.
    const Possessions owned(player, call.tables, call.now);
    Reply<PlayerGetRequest> reply{.player_information = InformationOf(call, player),
                                  .player_party = ProfilePartyOf(player, owned, call.master, asked.party_no),
                                  .user_comment = WordsOf(player, call.master),
                                  .user_medal = player.medals};
    DescribeCareer(call, player, reply.player_information);
    for (const UserCharacter& character : player.characters) {
        reply.characters.push_back(owned.Equipped(character));
        reply.favorite_character.push_back(
            {.character_id = character.character_id, .level = character.level, .get_time = character.get_time});
    }
    return reply;
}

// The client has turned tags and pictographs into "*", which nobody means to be called.
void CheckName(const std::string& name) {
    // Decoded so that the tests below see whole characters and not single bytes.
    const std::u32string letters = utf8::Decode(name);
    // U+3000 is the full-width space. An empty name counts as blank too, because nothing is found
    // in it.
    const bool isBlank = letters.find_first_not_of(U" \u3000") == std::u32string::npos;
    // The length is in UTF-16 units, so a character outside the basic plane counts as two: seven
    // such pictographs make 14 and pass, eight make 16 and do not.
    Require(!isBlank && utf8::Utf16Length(name) <= longestName, ERROR_CODE::INPUT_USERNAME,
            "名前は1～15文字で入力してください。");
    const auto isForbidden = [](char32_t letter) {
        // Everything below the space is a control character, line breaks included.
        return letter < U' ' || letter == U'<' || letter == U'>' || letter == U'*';
    };
    Require(std::ranges::none_of(letters, isForbidden), ERROR_CODE::INPUT_TAGS, "使用できない文字が含まれています。");
}

UpdateUserOnly ChangeName(Call& call, const PlayerChangeNameRequest& request) {
    Player& player = call.player;
    // An empty name means that only the settings are to change. A new name is stored after it has
    // passed both tests.
    if (!request.param.user_name.empty()) {
        CheckName(request.param.user_name);
        RequireDecent(call.tables, request.param.user_name);
        player.name = request.param.user_name;
    }
    for (const Setting& setting : request.param.setting_list) {
        // The types are taken as one unbroken range, with both ends allowed, so a type added
        // outside it would be refused.
        RequireSense(setting.setting_type >= SETTING_TYPE::NOTICE_INFORMATION &&
                     setting.setting_type <= SETTING_TYPE::NOTICE_MULTI_SUPPORT_REQUEST);
        // Replaces the setting of the same type or appends it, so the list keeps one row per type
        // however often a setting is sent.
        Setting* kept = FindRow(player.settings, &Setting::setting_type, setting.setting_type);
        (kept ? *kept : player.settings.emplace_back()) = setting;
    }
    return {};
}

UpdateUserOnly ChangeComment(Call& call, const PlayerChangeCommentRequest& request) {
    call.player.commentIds = {request.param.comment_id1, request.param.comment_id2, request.param.comment_id3};
    const std::vector<UserComment> words = WordsOf(call.player, call.master);
    // 0 leaves a place empty. Any other id must be among the words that this player may use.
    for (const int id : call.player.commentIds) RequireSense(id == 0 || FindRow(words, &UserComment::comment_id, id));
    return {};
}

UpdateUserOnly ChangeFavorite(Call& call, const PlayerChangeFavoriteCharacterRequest& request) {
    Player& player = call.player;
    // The id is stored only once the character has been found among the player's own. GetHome
    // relies on that, because it requires the same row.
    player.favoriteCharacterId =
        RequireRow(player.characters, &UserCharacter::character_id, request.param.character_id).character_id;
    return {};
}

UpdateUserOnly ChangeMedal(Call& call, const PlayerChangeMedalRequest& request) {
    // Only a medal that the player holds can be worn.
    call.player.medalId = RequireRow(call.player.medals, &UserMedal::medal_id, request.param.medal_id).medal_id;
    return {};
}

const Routes profileRoutes{Reads(GetProfile), ChangeName, ChangeComment, ChangeFavorite, ChangeMedal};

} // namespace
} // namespace orvane::sample
