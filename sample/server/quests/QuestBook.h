#pragma once

#include "sample/server/Call.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace orvane::sample {

// A player's side of the quests, beside the list of the open ones in `Player::quests`.
struct QuestProgress {
    static constexpr std::string_view area = "quests";

    struct Ticket {
        int questId = 0;
        std::int64_t validUntil = 0;
    };

    // The quest that was begun last, and what its missions need to know of its battles.
    struct Attempt {
        std::int64_t userQuestId = 0; // 0 once it is finished.
        std::int64_t helperOwnerId = 0;
        int helperCharacterId = 0;
        int helperLevel = 0;
        int clockBreaks = 0;
        int bulletTimes = 0;
    };

    std::vector<Ticket> tickets; // Of time-limited quests.
    Attempt attempt;
    PastTime lastStart;
};

// Which quests a player may play at this moment. A quest opens when the one before it is cleared, and stays open; an
// event also needs its dates, a weekday quest its day, and a time-limited one a ticket that is bought for coins.
class QuestBook {
public:
    explicit QuestBook(Call& call) : call(call) {}

    // Of a `QUEST_CATEGORY`, the latest first. Time-limited quests are listed also without a ticket.
    std::vector<api::UserQuest> List(int category);
    // As the player sees it: with what the tables say of it today.
    api::UserQuest Describe(const OpenQuest& quest);
    std::vector<api::UserQuestMission> MissionsOf(const OpenQuest& quest) const;
    // Rejects the call unless that quest can be played now.
    OpenQuest& Playable(std::int64_t userQuestId);
    // Gives the quest with its new time.
    api::UserQuest Buy(std::int64_t userQuestId);

    const api::CacheMasterQuest& MasterOf(const OpenQuest& quest) const;

private:
    bool IsInSeason(const api::CacheMasterQuest& master) const;
    int SecondsLeft(const api::CacheMasterQuest& master) const;

    Call& call;
};

} // namespace orvane::sample
