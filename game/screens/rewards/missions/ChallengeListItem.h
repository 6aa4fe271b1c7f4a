#pragma once

#include "engine/ui/Slider.h"
#include "game/screens/rewards/lists/RewardListItem.h"
#include "game/screens/rewards/missions/ChallengeDataContainer.h"

namespace orvane {

// A mission's record with its master and its first reward.
template <class Record> struct ChallengeScrollData {
    // A record that lacks either is left out.
    static std::vector<ChallengeScrollData> ListOf(const std::vector<Record>& records,
                                                   const ChallengeDataContainer& data) {
        std::vector<ChallengeScrollData> rows;
        rows.reserve(records.size());
        for (const Record& record : records) {
            const api::MasterChallenge* master = data.GetMasterChallenge(record.challenge_id);
            const auto rewards = data.GetMasterChallengeReward(record.challenge_id);
            if (master && !rewards.empty()) rows.push_back({record, *master, rewards.front()});
        }
        return rows;
    }

    Record record;
    api::MasterChallenge master;
    api::MasterRewardChallenge reward;
};

// What the two kinds of row on "ChallengeListItem" share.
class ChallengeListItem : public RewardListItem {
public:
    void OnCreate() override;

protected:
    void ShowMission(const api::MasterChallenge& master, const api::MasterRewardChallenge& reward);
    void ShowProgressParts(bool shown);

    Part<Slider> gauge;
};

// A mission under way with its progress, or an achieved one with its button.
class ChallengeListItemProgress : public ChallengeListItem {
public:
    using Data = ChallengeScrollData<api::UserChallenge>;

    void Show(const Data& row);
    std::int64_t UserChallengeId() const { return userChallengeId; }

private:
    std::int64_t userChallengeId = 0;
};

// A finished mission with its date.
class ChallengeListItemHistory : public ChallengeListItem {
public:
    using Data = ChallengeScrollData<api::UserChallengeHistory>;

    void Show(const Data& row);
};

} // namespace orvane
