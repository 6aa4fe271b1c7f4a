/*
 * Lists the missions with their progress and hands over the rewards of achieved ones. MissionBook
 * works out how each mission stands for a player at a given time, while MissionLog keeps what
 * lasts between calls: the marks for new missions and the receipts. GetAllMissions begins a visit
 * by ending the newness of what was listed before. ReceiveRewards pays out and then lists
 * everything again within the same visit, so its answer shows the new state with the marks kept.
 */
#include "game/server/requests/RewardRequests.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"
#include "sample/server/rewards/Deeds.h"
#include "sample/server/rewards/MissionBook.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::CHALLENGE_CATEGORY;
using CommonConstant::CHALLENGE_STATUS;
using Receipt = MissionLog::Receipt;

constexpr std::size_t historyLength = 50;

// A mission is new for the whole of the visit on which it is first listed.
bool NoteListed(MissionLog& log, int challengeId) {
    // An id moves from unlisted to firstSeen and later to seen. Until it is in seen, each further
    // listing gives true again but adds no second entry.
    if (std::ranges::count(log.seen, challengeId) != 0) return false;
    if (std::ranges::count(log.firstSeen, challengeId) == 0) log.firstSeen.push_back(challengeId);
    return true;
}

// Of that mission, or of all for the id 0.
void EndNewness(MissionLog& log, std::int64_t challengeId) {
    const auto isMeant = [&](int id) { return challengeId == 0 || id == challengeId; };
    // Copied before it is erased; in the other order the ids would be lost, and the missions would
    // count as new again at the next listing.
    std::ranges::copy_if(log.firstSeen, std::back_inserter(log.seen), isMeant);
    std::erase_if(log.firstSeen, isMeant);
}

// Does more than describe: it notes the mission as listed, so it must be called only for one that
// goes into the answer.
UserChallenge ReportOn(Call& call, const Mission& mission, int sortOrder) {
    const MissionRow& row = mission.row;
    return {.user_challenge_id = row.challenge_id,
            .user_id = call.player.id,
            .challenge_id = row.challenge_id,
            .sort_order = sortOrder,
            .progress = mission.progress,
            .daily_challenge_time = row.category == CHALLENGE_CATEGORY::DAILY ? StartOfDay(call.now) : 0,
            .status = mission.IsAchieved() ? CHALLENGE_STATUS::ACHIEVEMENT : CHALLENGE_STATUS::IN_PROGRESS,
            .new_flag = NoteListed(call.player.Area<MissionLog>(), row.challenge_id)};
}

void FileUnderCharacter(std::vector<UserCharacterChallenge>& characters, int characterId, const UserChallenge& record) {
    auto* character = FindRow(characters, &UserCharacterChallenge::character_id, characterId);
    // The pointer comes from emplace_back itself, so it holds even if the vector has just moved
    // its entries.
    if (!character) character = &characters.emplace_back(characterId);
    character->user_challenge.push_back(record);
    // One new mission is enough to mark the character, while each achieved one adds 1 to the
    // count. Of three missions with two achieved and one new, the count is 2 and the mark is set.
    character->new_flag |= record.new_flag;
    character->clear_count += record.status == CHALLENGE_STATUS::ACHIEVEMENT;
}

// The five lists that both answers have.
void ListMissions(Call& call, auto& reply) {
    const MissionBook book(call.player, call.tables, call.now);
    const std::vector<Receipt>& history = call.player.Area<MissionLog>().history;
    for (int order = 0; const Mission& mission : book.All()) {
        const MissionRow& row = mission.row;
        // Counted before anything is skipped, so the order is the place in the whole book: if the
        // second of three is left out, the others keep 1 and 3.
        ++order;
        // A mission that is no longer open is still described while the history names it, since
        // the entries there carry only its id. It gets no progress entry.
        if (!mission.isOpen && !FindRow(history, &Receipt::challengeId, row.challenge_id)) continue;
        reply.master_challenge.push_back({.challenge_id = row.challenge_id,
                                          .sort_order = order,
                                          .category = row.category,
                                          .challenge_type = row.challenge_type,
                                          .name = row.name,
                                          .norm = row.norm,
                                          .pre_challenge_id = row.pre_challenge_id});
        reply.master_reward_challenge.push_back({row.challenge_id, row.challenge_id, 0, row.type, row.id,
                                                 call.Owned().Describe(mission.Reward()).name, row.number});
        if (!mission.isOpen) continue;
        if (row.category == CHALLENGE_CATEGORY::CHARACTER)
            FileUnderCharacter(reply.user_character_challenge, row.target, ReportOn(call, mission, order));
        else
            reply.user_challenge.push_back(ReportOn(call, mission, order));
    }
    // A receipt holds a single time, that of the handing over, which serves as the clear time too.
    for (const auto& [challengeId, time] : history)
        reply.user_challenge_history.push_back({.user_challenge_id = challengeId,
                                                .user_id = call.player.id,
                                                .challenge_id = challengeId,
                                                .clear_time = time,
                                                .status = CHALLENGE_STATUS::RECEIVED,
                                                .received_flag = 1,
                                                .received_time = time});
}

Reply<ChallengeGetRequest> GetAllMissions(Call& call, const ChallengeGetRequest&) {
    // Must precede the listing. Afterwards, it would end the newness of the missions just listed,
    // and those of the last visit would be reported as new once more.
    EndNewness(call.player.Area<MissionLog>(), 0);
    Reply<ChallengeGetRequest> reply;
    ListMissions(call, reply);
    return reply;
}

bool IsAskedFor(const MissionRow& row, const ChallengeReceiveRewardRequest::RequestParam& asked) {
    // The narrowest wish wins: a mission's id over a character, a character over a category. With
    // a character given, the category is ignored.
    if (asked.user_challenge_id != 0) return row.challenge_id == asked.user_challenge_id;
    if (asked.character_id != 0)
        return row.category == CHALLENGE_CATEGORY::CHARACTER && row.target == asked.character_id;
    return row.category == asked.category;
}

void BookReceipt(Call& call, int challengeId) {
    MissionLog& log = call.player.Area<MissionLog>();
    // Keeps one receipt for a mission, the latest, whereas the history gets a line each time.
    std::erase_if(log.received, [&](const Receipt& former) { return former.challengeId == challengeId; });
    log.received.push_back({challengeId, call.now});
    log.history.push_back({challengeId, call.now});
    // One line is added at a time, so dropping the oldest is enough to return from 51 to 50.
    if (log.history.size() > historyLength) log.history.erase(log.history.begin());
    // A receipt is itself a deed and may advance other missions. The loop in ReceiveRewards does
    // not see this, as its book is made from the earlier copy; the listing after it does.
    NoteDeed(call, {CHALLENGE_TYPE::CLEAR_CHALLENGE});
}

// A reward for which there is no room stays with its mission; the others are handed over.
Reply<ChallengeReceiveRewardRequest> ReceiveRewards(Call& call, const ChallengeReceiveRewardRequest& request) {
    // This copy serves twice: the missions are judged by it, so that rewards and receipts of this
    // call do not change the choice midway, and the gains are measured against it at the end.
    const Player before = call.player;
    const MissionBook book(before, call.tables, call.now);
    Possessions owned = call.Owned();
    Reply<ChallengeReceiveRewardRequest> reply;
    for (const Mission& mission : book.All()) {
        if (!mission.isOpen || !mission.IsAchieved() || !IsAskedFor(mission.row, request.param)) continue;
        // Asked anew before each reward, because those already handed over may have used up the
        // room.
        if (const int obstacle = owned.ObstacleTo(mission.Reward())) {
            // The answer has space for one code, so of several obstacles the highest number
            // remains.
            reply.receive_error_code = std::max(reply.receive_error_code, obstacle);
            continue;
        }
        owned.Receive(mission.Reward());
        BookReceipt(call, mission.row.challenge_id);
        reply.receive_reward_list.push_back(owned.Describe(mission.Reward()));
        ++reply.receive_count;
    }
    // Fails only if no reward matched. If all that matched met an obstacle, the answer goes out
    // with the code and a count of 0.
    Require(reply.receive_count > 0 || reply.receive_error_code != 0, ERROR_CODE::FAILED,
            "受け取れる報酬はありません。");

    ListMissions(call, reply);
    reply.update_user = owned.GainsSince(before);
    reply.quartz = {call.player.paidQuartz, call.player.freeQuartz};
    reply.coin = call.player.coin;
    // Needs a new book, since the one above still shows the rewards just received as waiting.
    reply.challenge_count = MissionBook(call.player, call.tables, call.now).WaitingRewards();
    return reply;
}

UpdateUserOnly RemoveMissionMark(Call& call, const ChallengeRemoveNewFlagRequest& request) {
    EndNewness(call.player.Area<MissionLog>(), request.param.user_challenge_id);
    return {};
}

const Routes challengeRoutes{GetAllMissions, ReceiveRewards, RemoveMissionMark};

} // namespace
} // namespace orvane::sample
