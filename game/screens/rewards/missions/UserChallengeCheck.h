#pragma once

#include "engine/base/Markup.h"
#include "game/server/records/ProgressRecords.h"

// What the records of missions say.
namespace orvane::UserChallengeCheck {

// Its reward waits.
bool IsAchievement(const api::UserChallenge& mission);
int CountAchieved(const std::vector<api::UserChallenge>& missions);
int GetCharacterAchievementCount(const api::UserCharacterChallenge& character);

// Of a mission or a character.
bool IsNew(const auto& record) {
    return record.new_flag == 1;
}

// When the daily ones among them begin again next; 0 if none does. A server may still list those of days gone by.
double EndOfTheDay(const std::vector<api::UserChallenge>& missions);
// Of a daily mission, which ends one day after its `daily_challenge_time`.
Markup GetRemainChallengeTime(const api::UserChallenge& mission);

// As it is shown for a mission that is not achieved: 0, or from 1 to 99.
float ProgressPercent(int progress, int norm);

} // namespace orvane::UserChallengeCheck
