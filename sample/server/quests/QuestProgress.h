#pragma once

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
    std::int64_t lastStart = 0;
};

} // namespace orvane::sample
