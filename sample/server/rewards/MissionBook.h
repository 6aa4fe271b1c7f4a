#pragma once

#include "sample/server/Player.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// A row of tables/challenge.tsv, which explains the columns.
struct MissionRow {
    int challenge_id = 0;
    int category = 0;       // CHALLENGE_CATEGORY
    int challenge_type = 0; // CHALLENGE_TYPE or CHARACTER_CHALLENGE_TYPE
    int target = 0;
    int norm = 0;
    int pre_challenge_id = 0;
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
    std::string name;
};

// What is kept of a player's missions. Progress is not: it is worked out anew for each call.
struct MissionLog {
    static constexpr std::string_view area = "missions";

    struct Receipt {
        int challengeId = 0;
        PastTime time;
    };
    std::vector<Receipt> received; // The last one of each mission.
    std::vector<Receipt> history;  // The latest few, oldest first.
    std::vector<int> seen;         // On an earlier visit.
    std::vector<int> firstSeen;    // On the last visit.
};

struct Mission {
    bool IsAchieved() const { return progress >= row.norm; }
    Gift Reward() const { return {.type = row.type, .id = row.id, .number = row.number}; }

    MissionRow row; // Of a character's mission: with that character's id, target, name and reward.
    int progress = 0;
    bool isOpen = false; // The one before it is received, and it is not.
};

// A player's missions at one moment. A daily mission counts the deeds of the day. The others read the player where
// they can (rank, characters and their levels, clears of a quest), and else count the deeds of all time.
class MissionBook {
public:
    MissionBook(const Player& player, const Tables& tables, std::int64_t now);

    // In the table's order, and then character by character.
    const std::vector<Mission>& All() const { return missions; }
    // For the header's badge.
    int WaitingRewards() const;

private:
    void Add(MissionRow row);
    int ProgressOf(const MissionRow& row) const;
    bool IsReceived(int challengeId, int category) const;

    const Player& player;
    std::int64_t now;
    std::vector<Mission> missions;
};

} // namespace orvane::sample
