#pragma once

// One attack on a defence map. It is stored once, and both players' histories name it.

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// A player as they were at the time.
struct Contestant {
    std::int64_t userId = 0;
    std::string name;
    int rank = 0;
    int characterId = 0; // The favourite.
};

// What a line of a history needs.
struct AttackSummary {
    std::string id;
    PastTime time;
    Contestant attacker;
    Contestant defender;
    bool hasAttackerWon = false;
    int yellType = 0; // YELL_TYPE, from the attacker to the defender.
};

struct AttackRecord {
    AttackSummary summary;
    // As the attack left it. Its players are the attacker and then the defender, each with all their parties.
    api::Map map;
    std::int64_t mapTotalPower = 0;
    // Those on which a battle was fought. A battle's result is the attacker's.
    std::vector<api::PvpRecordStage> stages;
    // One entry for each party and each character of either side that fought, summed over their battles.
    std::vector<api::BattleScoreParty> partyScores;
    std::vector<api::BattleScoreCharacter> characterScores;
};

// A player's latest attacks and defences, the newest first; of each at most `PVP_HISTORY_LIMIT_MAX`.
struct AttackHistory {
    static constexpr std::string_view area = "attackHistory";

    std::vector<AttackSummary> attacks;
    std::vector<AttackSummary> defences;
    int unseenDefences = 0; // For the header's badge, until the history is opened.
};

// Gives the record its id, and enters it in both histories. Whoever found the two players saves them.
void FileRecord(Call& call, AttackRecord& record, Player& attacker, Player& defender);
// Marks the record, and its line in both histories.
void FileYell(Call& call, const std::string& recordId, int yellType, Player& attacker, Player& defender);

// Rejects the call unless the record is in the caller's history.
AttackRecord OwnRecord(Call& call, const std::string& recordId);

} // namespace orvane::sample
