/*
 * Holds the player's missions, the missions of each character and the history, together with the
 * master data that describes them. The two setters take in server data and sort or index it; the
 * getters then search what is stored. User missions and master data meet through the challenge id,
 * so `GetUserChallenge` finds a mission only after its master has been set.
 */
#include "game/screens/rewards/missions/ChallengeDataContainer.h"

#include "engine/base/FindOrNull.h"
#include "game/screens/rewards/missions/UserChallengeCheck.h"

#include <algorithm>

namespace orvane {

namespace {

using namespace api;

// Higher status first, then lower `sort_order`; the swapped a and b turn only the status round.
// Status 2 with order 5 comes before status 1 with order 1, as (1, 5) < (2, 1).
void SortMissions(std::vector<UserChallenge>& missions) {
    std::ranges::stable_sort(missions, [](const UserChallenge& a, const UserChallenge& b) {
        return std::pair(b.status, a.sort_order) < std::pair(a.status, b.sort_order);
    });
}

} // namespace

void ChallengeDataContainer::SetUserChallengeData(std::vector<UserChallenge> missions,
                                                  std::vector<UserCharacterChallenge> characters,
                                                  std::vector<UserChallengeHistory> history) {
    // An empty list leaves the earlier missions in place, as with the history below; the
    // characters are replaced even by an empty list.
    if (!missions.empty()) challengeList = std::move(missions);
    SortMissions(challengeList);

    characterList = std::move(characters);
    // `std::greater` turns both parts round: flagged characters lead, and within each group the
    // higher id comes first.
    std::ranges::stable_sort(characterList, std::greater(), [](const UserCharacterChallenge& character) {
        return std::pair(character.new_flag, character.character_id);
    });
    for (UserCharacterChallenge& character : characterList) SortMissions(character.user_challenge);

    if (!history.empty()) historyList = std::move(history);
    std::ranges::stable_sort(historyList, std::greater(), [](const UserChallengeHistory& entry) {
        return std::pair(entry.received_time, entry.clear_time);
    });
}

void ChallengeDataContainer::SetMasterChallengeData(const std::vector<MasterChallenge>& masters,
                                                    const std::vector<MasterRewardChallenge>& rewards) {
    // Merges by id: a known id is overwritten, and ids not in this call stay.
    for (const MasterChallenge& master : masters) masterChallenges[master.challenge_id] = master;
    // The loop below appends, so without the clearing a second call with the same rewards would
    // list each twice. An empty list keeps the old ones.
    if (!rewards.empty()) masterRewards.clear();
    for (const MasterRewardChallenge& reward : rewards) masterRewards[reward.challenge_id].push_back(reward);
}

const MasterChallenge* ChallengeDataContainer::GetMasterChallenge(int challengeId) const {
    const auto found = masterChallenges.find(challengeId);
    return found != masterChallenges.end() ? &found->second : nullptr;
}

// The span views the stored rewards, so don't keep it across a `SetMasterChallengeData` call that
// brings new ones. An unknown id gives an empty span.
std::span<const MasterRewardChallenge> ChallengeDataContainer::GetMasterChallengeReward(int challengeId) const {
    const auto found = masterRewards.find(challengeId);
    return found != masterRewards.end() ? found->second : std::span<const MasterRewardChallenge>();
}

const UserCharacterChallenge* ChallengeDataContainer::GetUserChallengeCharacter(int characterId) const {
    return FindOrNull(characterList, characterId, &UserCharacterChallenge::character_id);
}

// Returns copies in the sorted order of `challengeList`; a mission without master data is left out
// of every category.
std::vector<UserChallenge> ChallengeDataContainer::GetUserChallenge(int category) const {
    std::vector<UserChallenge> missions;
    for (const UserChallenge& mission : challengeList)
        if (const auto* master = GetMasterChallenge(mission.challenge_id); master && master->category == category)
            missions.push_back(mission);
    return missions;
}

// Adds up the player's own list and each character's, whatever the category.
int ChallengeDataContainer::AchievedCount() const {
    int count = UserChallengeCheck::CountAchieved(challengeList);
    for (const UserCharacterChallenge& character : characterList)
        count += UserChallengeCheck::GetCharacterAchievementCount(character);
    return count;
}

} // namespace orvane
