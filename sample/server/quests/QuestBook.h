#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// Which quests a player may play at this moment. A quest opens when the one before it is cleared, and stays open; an
// event also needs its dates, a weekday quest its day, and a time-limited one a ticket that is bought for coins.
class QuestBook {
public:
    explicit QuestBook(Call& call) : call(call) {}

    // Of a `QUEST_CATEGORY`, the latest first. Time-limited quests are listed also without a ticket.
    std::vector<api::UserQuest> List(int category);
    // Rejects the call unless that quest can be played now.
    api::UserQuest& Playable(std::int64_t userQuestId);
    // Gives the quest with its new time.
    api::UserQuest Buy(std::int64_t userQuestId);

    const api::CacheMasterQuest& MasterOf(const api::UserQuest& quest) const;

private:
    bool IsInSeason(const api::CacheMasterQuest& master) const;
    int SecondsLeft(const api::CacheMasterQuest& master) const;

    Call& call;
};

} // namespace orvane::sample
