/*
 * Works out a player's missions from the challenge table, the player's state and the deeds noted.
 * The constructor adds the general rows first, and then a copy of each character row for each
 * character the player has. Add settles progress and openness at once, from the receipts and from
 * the missions already in the list, so the order of adding matters. Nothing is written back to the
 * player.
 */
#include "sample/server/rewards/MissionBook.h"

#include "engine/base/Markup.h"
#include "engine/data/Record.h"
#include "sample/server/JapanTime.h"
#include "sample/server/Rows.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::CHALLENGE_CATEGORY;

const Table<MissionRow> missionRows("challenge");

constexpr int idsPerCharacter = 1000; // The table's own ids stay below it.
constexpr int voicesPerCharacter = 100;

MissionRow ForCharacter(MissionRow row, const CacheMasterCharacter& character) {
    row.target = character.character_id;
    // The shift gives each character ids of its own: row 5 for character 12 becomes 12005.
    // Receipts are kept under that number, so changing the factor would detach them from their
    // missions.
    row.challenge_id += row.target * idsPerCharacter;
    // 0 means that no mission comes before, and must stay 0, or the mission would wait for one
    // that does not exist.
    if (row.pre_challenge_id != 0) row.pre_challenge_id += row.target * idsPerCharacter;
    if (row.type == RESOURCE_TYPE::CHARACTER_VOICE) row.id += row.target * voicesPerCharacter;
    row.name = Format(Markup(row.name), character.name).PlainText();
    return row;
}

} // namespace

MissionBook::MissionBook(const Player& player, const Tables& tables, std::int64_t now) : player(player), now(now) {
    for (const MissionRow& row : tables[missionRows])
        if (row.category != CHALLENGE_CATEGORY::CHARACTER) Add(row);
    for (const CacheMasterCharacter& character : tables.master.master_character) {
        if (!FindRow(player.characters, &UserCharacter::character_id, character.character_id)) continue;
        for (const MissionRow& row : tables[missionRows])
            if (row.category == CHALLENGE_CATEGORY::CHARACTER) Add(ForCharacter(row, character));
    }
}

int MissionBook::WaitingRewards() const {
    return static_cast<int>(
        std::ranges::count_if(missions, [](const Mission& mission) { return mission.isOpen && mission.IsAchieved(); }));
}

void MissionBook::Add(MissionRow row) {
    // Capped for display and still enough for IsAchieved: 8 deeds for a norm of 5 give 5.
    const int progress = std::min(ProgressOf(row), row.norm);
    // The mission before is judged by this row's category, so a daily mission opens only if that
    // one was received today.
    const bool isOpen = !IsReceived(row.challenge_id, row.category) &&
                        (row.pre_challenge_id == 0 || IsReceived(row.pre_challenge_id, row.category));
    missions.push_back({.row = std::move(row), .progress = progress, .isOpen = isOpen});
}

int MissionBook::ProgressOf(const MissionRow& row) const {
    // Counts only the daily missions added so far, so this row must stand below them in the table.
    // It is not in the list itself yet.
    if (row.challenge_type == CHALLENGE_TYPE::CLEAR_ALL_DAILY_CHALLENGE)
        return static_cast<int>(std::ranges::count_if(missions, [](const Mission& earlier) {
            return earlier.row.category == CHALLENGE_CATEGORY::DAILY && earlier.IsAchieved();
        }));
    if (row.category == CHALLENGE_CATEGORY::DAILY)
        return CountDeedsOfTheDay(player, now, row.challenge_type, row.target);

    // The target is looked up both as a character and as a quest. The type of the mission decides
    // which of the two is used, and one not found gives 0.
    const UserCharacter* character = FindRow(player.characters, &UserCharacter::character_id, row.target);
    const OpenQuest* quest = FindRow(player.quests, &OpenQuest::quest_id, row.target);
    switch (row.challenge_type) {
    case CHALLENGE_TYPE::PLAYER_RANK: return player.rank;
    case CHALLENGE_TYPE::GET_GUARDIAN: return static_cast<int>(player.guardians.size());
    case CHALLENGE_TYPE::CLEAR_TARGET_QUEST: return quest ? quest->clear_count : 0;
    case CHARACTER_CHALLENGE_TYPE::LEVEL_UP: return character ? character->level : 0;
    case CHARACTER_CHALLENGE_TYPE::LIMIT_BREAK: return character ? character->upper_count : 0;
    default: return CountDeeds(player, row.challenge_type, row.target);
    }
}

bool MissionBook::IsReceived(int challengeId, int category) const {
    const auto* receipt = FindRow(player.Area<MissionLog>().received, &MissionLog::Receipt::challengeId, challengeId);
    // A daily receipt from before today no longer counts, which opens the mission again without
    // deleting anything.
    return receipt && (category != CHALLENGE_CATEGORY::DAILY || receipt->time >= StartOfDay(now));
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::MissionLog);
