/*
 * Fills the rows of the two mission lists, that of the missions under way and that of the history.
 * Both kinds of row put the mission's name and reward on the same parts, then switch the other
 * parts on or off by the state of the record. An achieved mission has a button where one still
 * under way has its gauge and percentage, and a row of the history has a date instead of either.
 */
#include "game/screens/rewards/missions/ChallengeListItem.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/rewards/missions/UserChallengeCheck.h"
#include "game/server/AppTime.h"

#include <cmath>

namespace orvane {

namespace {

using Look = PathConstant::Challenge;

const auto challengeListItemCheck = PartsCheck::Of<ChallengeListItem::Parts>(Look::Path, Look::AssetContent);

constexpr float leastGauge = 0.1f; // A mission that has begun shows a sliver.

} // namespace

void ChallengeListItem::OnCreate() {
    RewardListItem::OnCreate();
    gauge = Part<Slider>(GetNode(), "ProcessGaugeArea");
}

void ChallengeListItem::ShowMission(const api::MasterChallenge& master, const api::MasterRewardChallenge& reward) {
    parts.description->SetText(master.name);
    ShowReward(reward.resource_type, reward.resource_id, reward.name, reward.number);
}

void ChallengeListItem::ShowProgressParts(bool shown) {
    parts.progress.SetActive(shown);
    gauge.SetActive(shown);
}

void ChallengeListItemProgress::Show(const Data& row) {
    const api::UserChallenge& mission = row.record;
    userChallengeId = mission.user_challenge_id;
    ShowMission(row.master, row.reward);
    parts.newMark.SetActive(UserChallengeCheck::IsNew(mission));
    parts.longDate.SetActive(false);
    parts.shortDate.SetActive(mission.daily_challenge_time > 0);
    // A time of 0 marks a mission without an end, for which the time left would make no sense.
    if (mission.daily_challenge_time > 0) parts.shortDate->SetText(UserChallengeCheck::GetRemainChallengeTime(mission));

    const bool isAchieved = UserChallengeCheck::IsAchievement(mission);
    parts.button.SetActive(isAchieved);
    ShowProgressParts(!isAchieved);
    const float percent = UserChallengeCheck::ProgressPercent(mission.progress, row.master.norm);
    parts.progressNumber->SetText(fmt::format("{}%", std::lround(percent)));
    // The number is the true percentage, but the gauge is lifted: 1 of 40 gives 2.5, so the text
    // says 3% and the gauge stands at 0.1 instead of 0.025.
    gauge->SetValue(percent > 0 ? std::max(percent / 100, leastGauge) : 0);
}

void ChallengeListItemHistory::Show(const Data& row) {
    ShowMission(row.master, row.reward);
    ShowProgressParts(false);
    parts.shortDate.SetActive(false);
    parts.button.SetActive(false);

    // This flag picks both the date and its label, so the two have to be changed together.
    const bool isReceived = row.record.received_flag == 1;
    const DateTime date =
        AppTime::GetServerTimeToDateTime(isReceived ? row.record.received_time : row.record.clear_time);
    parts.longDate->SetText(
        Format(Localization::GetText(isReceived ? Labels::KEY_CHALLENGE_11 : Labels::KEY_CHALLENGE_12),
               date.ToString("yyyy/MM/dd")));
}

} // namespace orvane
