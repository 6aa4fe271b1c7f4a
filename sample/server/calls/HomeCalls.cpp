/*
 * Answers the calls made around the home screen: the home data itself, the login bonus and the
 * bonus for time spent away. GetHome settles what has happened in the arena before it builds the
 * header, then adds the parts that the request's bit flags ask for. GetRestBonus turns the seconds
 * kept in the player's BonusLog into a present and resets them, so a second call right after finds
 * nothing. The login bonus is left to LoginBonusCalendar, which GetHome asks only whether one is
 * due.
 */
#include "game/server/records/AccountRecords.h"
#include "game/server/requests/PlayerRequests.h"
#include "sample/server/LoginBonusCalendar.h"
#include "sample/server/News.h"
#include "sample/server/Tables.h"
#include "sample/server/arena/NeighbourAttacks.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/coop/YellBoard.h"
#include "sample/server/coop/YellBox.h"
#include "sample/server/quests/QuestBook.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::GET_MYPAGE_RESPONSE;

const Table<Banner> banners("banner");

// A boss fight that the player has paid for, or its result, comes first.
std::vector<Banner> BannersFor(Call& call) {
    // A copy, so that the banner put in front for one caller does not stay in the table that
    // serves them all.
    std::vector<Banner> shown = call.tables[banners];
    if (CoopBattle::AwaitingCaller(call)) shown.insert(shown.begin(), {"banners/fight.png", "MultiTop"});
    return shown;
}

// Both ends of the period count as open. The player's own quest list plays no part, so the flag
// depends only on the master data and the time of the call.
bool IsEventOpen(const Call& call) {
    return std::ranges::any_of(call.master.master_quest, [&](const CacheMasterQuest& quest) {
        return quest.quest_type == CommonConstant::QUEST_TYPE::EVENT && quest.start <= call.now &&
               call.now <= quest.end;
    });
}

// Who has cleared them all stays at the last: home would otherwise show a place on the map that leads nowhere.
UserQuest NextOfTheStory(Call& call) {
    // The cleared quest with the highest id so far, used only if the loop finds none that is
    // uncleared.
    const OpenQuest* last = nullptr;
    for (const OpenQuest& quest : call.player.quests) {
        // Quests without a master row are passed over instead of failing the call.
        const auto* master = FindRow(call.master.master_quest, &CacheMasterQuest::quest_id, quest.quest_id);
        if (!master || master->quest_type != CommonConstant::QUEST_TYPE::MAIN ||
            master->difficulty != CommonConstant::QUEST_DIFFICULTY::NORMAL)
            continue;
        // The first uncleared quest in the order of the player's list wins, whatever its id. The
        // ids are compared only among cleared ones: with 3, 7 and 5 all cleared, the answer is 7.
        if (!quest.clear_flag) return QuestBook(call).Describe(quest);
        if (!last || quest.quest_id > last->quest_id) last = &quest;
    }
    return last ? QuestBook(call).Describe(*last) : UserQuest();
}

// The header is always whole, because it replaces the client's.
Reply<MypageGetRequest> GetHome(Call& call, const MypageGetRequest& request) {
    // Must run before the header and the parts are built, since they are read from the same call
    // afterwards.
    CatchUpOnAttacks(call);
    if (request.param.get_flags == 0) NoteHomecoming(call); // Other scenes ask for parts.
    // No flags at all means every part. Otherwise a part is sent if its bit is set, so flags made
    // of the BANNER and MULTI bits bring those two and leave the others unset.
    const auto wants = [flags = request.param.get_flags](int part) { return flags == 0 || (flags & part) != 0; };
    const Player& player = call.player;
    Reply<MypageGetRequest> reply{.header_ui = HeaderWithNews(call),
                                  .event_quest_flag = IsEventOpen(call),
                                  .login_bonus_flag = LoginBonusCalendar(call).IsDue()};
    // The favorite is found by character id and must be among the player's characters.
    // ChangeFavorite keeps to the same rule when it stores the id.
    if (wants(GET_MYPAGE_RESPONSE::FAVORITE_CHARACTER))
        reply.favorite_character = MakeShared<UserCharacter>(call.Owned().Equipped(
            RequireRow(player.characters, &UserCharacter::character_id, player.favoriteCharacterId)));
    if (wants(GET_MYPAGE_RESPONSE::CURRENT_QUEST)) reply.current_quest = MakeShared<UserQuest>(NextOfTheStory(call));
    if (wants(GET_MYPAGE_RESPONSE::BANNER)) reply.banner = BannersFor(call);
    if (wants(GET_MYPAGE_RESPONSE::MULTI))
        reply.multi_support_request_balloon = MakeShared<MultiSupportRequestBalloon>(MultiSupportRequestBalloon{
            .support_request_number = SupportRequestCount(call), .yell_treasure_open_flag = YellBox::IsDue(call)});
    return reply;
}

Reply<BonusGetLoginRequest> GetLoginBonus(Call& call, const BonusGetLoginRequest&) {
    return LoginBonusCalendar(call).Take();
}

Reply<BonusGetLeaveRequest> GetRestBonus(Call& call, const BonusGetLeaveRequest&) {
    // The seconds are set to zero before any row is looked up, so they are spent even if they earn
    // nothing. Only whole hours count: 7,199 seconds make 1 hour, and the remainder is not carried
    // over.
    const int hours = static_cast<int>(std::exchange(call.player.Area<BonusLog>().restSeconds, 0) / (60 * 60));
    const RestBonusRow* best = nullptr;
    // The last row that matches wins, so the table must list its rows by rising hours. With rows
    // at 1, 4 and 8 hours, a rest of 5 hours ends on the row for 4.
    for (const RestBonusRow& row : call.tables[restBonuses])
        if (hours >= row.hours) best = &row;
    if (!best) return {};
    call.Owned().PutInPresentBox({.type = best->type, .id = best->id, .number = best->number}, "おやすみボーナス");
    return {.is_bonus = true, .total_score = hours, .reward_rank = best->rank};
}

const Routes homeRoutes{GetHome, GetLoginBonus, GetRestBonus};

} // namespace
} // namespace orvane::sample
