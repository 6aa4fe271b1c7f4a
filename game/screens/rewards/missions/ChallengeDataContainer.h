#pragma once

#include "game/server/records/MasterRecords.h"
#include "game/server/records/ProgressRecords.h"

#include <map>
#include <span>

namespace orvane {

// The missions of one answer of the server, in the order in which they are shown: achieved ones first, new characters
// first, the latest of the history first.
class ChallengeDataContainer {
public:
    // From the answer of "challenge/get" or of a receive.
    template <class Answer> static ChallengeDataContainer Of(const Answer& answer) {
        ChallengeDataContainer data;
        data.SetUserChallengeData(answer.user_challenge, answer.user_character_challenge,
                                  answer.user_challenge_history);
        data.SetMasterChallengeData(answer.master_challenge, answer.master_reward_challenge);
        return data;
    }
    // An empty list leaves what is there, but for that of the characters.
    void SetUserChallengeData(std::vector<api::UserChallenge> missions,
                              std::vector<api::UserCharacterChallenge> characters,
                              std::vector<api::UserChallengeHistory> history);
    void SetMasterChallengeData(const std::vector<api::MasterChallenge>& masters,
                                const std::vector<api::MasterRewardChallenge>& rewards);

    // Null, or empty, when the answer had none.
    const api::MasterChallenge* GetMasterChallenge(int challengeId) const;
    std::span<const api::MasterRewardChallenge> GetMasterChallengeReward(int challengeId) const;
    const api::UserCharacterChallenge* GetUserChallengeCharacter(int characterId) const;

    const std::vector<api::UserChallenge>& GetUserChallenge() const { return challengeList; }
    // Of one `CHALLENGE_CATEGORY`, which a mission without a master has not.
    std::vector<api::UserChallenge> GetUserChallenge(int category) const;
    const std::vector<api::UserCharacterChallenge>& GetUserChallengeCharacterAll() const { return characterList; }
    const std::vector<api::UserChallengeHistory>& GetUserChallengeHistory() const { return historyList; }
    // Of all kinds and characters.
    int AchievedCount() const;

private:
    std::map<int, api::MasterChallenge> masterChallenges;
    std::map<int, std::vector<api::MasterRewardChallenge>> masterRewards; // By `challenge_id`.
    std::vector<api::UserChallenge> challengeList;
    std::vector<api::UserCharacterChallenge> characterList;
    std::vector<api::UserChallengeHistory> historyList;
};

} // namespace orvane
