/*
 * Joins a player's open quests with their master rows to tell what can be played now, for how long
 * and with which missions. Listing, starting and buying share one test of the season and one
 * calculation of the seconds left, so they agree on what is open. Buying adds a ticket to the
 * player's progress, and the time calculation reads it back. Times are in seconds, and the last
 * second of a quest's dates still counts.
 */
#include "sample/server/quests/QuestBook.h"

#include "engine/data/Record.h"
#include "sample/server/JapanTime.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::QUEST_CATEGORY;
using CommonConstant::QUEST_TYPE;
using Ticket = QuestProgress::Ticket;

constexpr std::int64_t inSight = 365 * daySeconds;

// Weekday quests are listed among the events, though they keep a type of their own for the check
// of the day.
int CategoryOf(const CacheMasterQuest& master) {
    return master.quest_type == QUEST_TYPE::WEEK ? int(QUEST_CATEGORY::EVENT) : master.quest_type;
}

} // namespace

std::vector<UserQuest> QuestBook::List(int category) {
    call.Owned().OpenDueQuests(); // The tables may have grown since this player last cleared one.
    std::vector<UserQuest> listed;
    for (const OpenQuest& quest : call.player.quests) {
        const auto* master = FindRow(call.master.master_quest, &CacheMasterQuest::quest_id, quest.quest_id);
        if (master && CategoryOf(*master) == category && IsInSeason(*master)) // Its row may be gone.
            listed.push_back(Describe(quest));
    }
    std::ranges::sort(listed, std::greater(), &UserQuest::sort_order);
    return listed;
}

UserQuest QuestBook::Describe(const OpenQuest& quest) {
    const CacheMasterQuest& master = MasterOf(quest);
    return {.user_quest_id = quest.user_quest_id,
            .user_id = call.player.id,
            .quest_id = quest.quest_id,
            .sort_order = master.sort_order,
            .map_id = master.map_id,
            .expiration_limit_sec = SecondsLeft(master),
            .rarity = master.treasure_flag,
            .clear_flag = quest.clear_flag,
            .play_count = quest.play_count,
            .clear_count = quest.clear_count,
            .user_quest_mission = MissionsOf(quest)};
}

std::vector<UserQuestMission> QuestBook::MissionsOf(const OpenQuest& quest) const {
    std::vector<UserQuestMission> missions;
    for (const CacheMasterQuestMission& row : call.master.master_quest_mission) {
        // The master rows decide which missions appear, and the player's record adds only whether
        // and when one was cleared. A mission without a record is therefore shown as not cleared.
        if (row.quest_id != quest.quest_id) continue;
        const auto* done =
            FindRow(quest.user_quest_mission, &OpenQuest::Mission::quest_mission_id, row.quest_mission_id);
        missions.push_back({.user_quest_mission_id = row.quest_mission_id,
                            .user_id = call.player.id,
                            .quest_id = row.quest_id,
                            .quest_mission_id = row.quest_mission_id,
                            .mission_branch = row.mission_branch,
                            .clear_flag = done ? done->clear_flag : 0,
                            .clear_time = done ? done->clear_time : 0});
    }
    return missions;
}

OpenQuest& QuestBook::Playable(std::int64_t userQuestId) {
    OpenQuest& quest = RequireRow(call.player.quests, &OpenQuest::user_quest_id, userQuestId);
    const CacheMasterQuest& master = MasterOf(quest);
    // The seconds left decide only for time-limited quests. For the other types they can be 0
    // while the quest is open, so the season alone counts.
    Require(IsInSeason(master) && (master.quest_type != QUEST_TYPE::TIME_LIMIT || SecondsLeft(master) > 0),
            ERROR_CODE::FAILED, "このクエストの開催期間は終了しました。");
    return quest;
}

UserQuest QuestBook::Buy(std::int64_t userQuestId) {
    const OpenQuest& quest = RequireRow(call.player.quests, &OpenQuest::user_quest_id, userQuestId);
    const CacheMasterQuest& master = MasterOf(quest);
    RequireSense(master.quest_type == QUEST_TYPE::TIME_LIMIT && IsInSeason(master));
    // Within the season, 0 seconds left means there is no ticket that still runs. A second
    // purchase during a ticket's time is rejected before any coins are taken.
    Require(SecondsLeft(master) == 0, ERROR_CODE::FAILED, "このクエストは購入済みです。");
    Require(call.player.coin >= master.price, ERROR_CODE::SHORT_MONEY, "コインが足りません。");
    call.player.coin -= master.price;

    std::vector<Ticket>& tickets = call.player.Area<QuestProgress>().tickets;
    // Expired tickets go first, because the time calculation uses the first one it finds for a
    // quest. An old one left in front would hide the new one.
    std::erase_if(tickets, [this](const Ticket& ticket) { return ticket.validUntil <= call.now; });
    tickets.push_back({master.quest_id, call.now + master.seconds});
    return Describe(quest);
}

const CacheMasterQuest& QuestBook::MasterOf(const OpenQuest& quest) const {
    return RequireRow(call.master.master_quest, &CacheMasterQuest::quest_id, quest.quest_id);
}

bool QuestBook::IsInSeason(const CacheMasterQuest& master) const {
    // Both ends belong to the season. A weekday quest also needs its day of the week.
    return master.start <= call.now && call.now <= master.end &&
           (master.quest_type != QUEST_TYPE::WEEK || master.dayofweek == WeekdayOf(call.now));
}

int QuestBook::SecondsLeft(const CacheMasterQuest& master) const {
    std::int64_t until = 0;
    // An end less than 365 days away is shown as it is. The added 1 keeps the last second: with an
    // end of 999 and the time at 990, 10 seconds are left.
    if (master.quest_type == QUEST_TYPE::EVENT) // One without an end in sight comes back each month.
        until = master.end < call.now + inSight ? master.end + 1 : StartOfMonth(call.now, 1);
    if (master.quest_type == QUEST_TYPE::WEEK) until = StartOfDay(call.now) + daySeconds;
    // A ticket can never have more than its full length left. At time 1000 with a length of 3600,
    // a ticket valid until 9000 is cut to 4600, and the shorter time is stored in the player's
    // record.
    if (Ticket* ticket = FindRow(call.player.Area<QuestProgress>().tickets, &Ticket::questId, master.quest_id))
        until = ticket->validUntil = std::min(ticket->validUntil, call.now + master.seconds); // If the clock was ahead.
    // The quest's own end also limits a ticket. Where nothing set a time, the difference is
    // negative and becomes 0.
    return static_cast<int>(std::max<std::int64_t>(std::min(until, master.end + 1) - call.now, 0));
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::QuestProgress);
