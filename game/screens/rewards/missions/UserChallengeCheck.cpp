/*
 * Holds the rules by which missions are judged: whether one is achieved, how far it has come and
 * when a daily one ends. The functions keep no state, and those on time compare the server's
 * seconds with the present.
 */
#include "game/screens/rewards/missions/UserChallengeCheck.h"

#include "game/data/text/TimeLeft.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"

namespace orvane::UserChallengeCheck {
namespace {

constexpr double day = 24 * 60 * 60;

} // namespace

bool IsAchievement(const api::UserChallenge& mission) {
    return mission.status == CommonConstant::CHALLENGE_STATUS::ACHIEVEMENT;
}

int CountAchieved(const std::vector<api::UserChallenge>& missions) {
    return static_cast<int>(std::ranges::count_if(missions, IsAchievement));
}

int GetCharacterAchievementCount(const api::UserCharacterChallenge& character) {
    return CountAchieved(character.user_challenge);
}

double EndOfTheDay(const std::vector<api::UserChallenge>& missions) {
    double next = 0;
    for (const api::UserChallenge& mission : missions) {
        const double end = double(mission.daily_challenge_time) + day;
        // With starts of 0, 1000 and 5000 and a present of 50000, the first is skipped, the others
        // end at 87400 and 91400, and 87400 is given.
        const bool isAhead = mission.daily_challenge_time > 0 && end >= double(AppTime::GetNowTime());
        if (isAhead && (next == 0 || end < next)) next = end;
    }
    return next;
}

Markup GetRemainChallengeTime(const api::UserChallenge& mission) {
    return TimeLeftText(double(mission.daily_challenge_time) + day - double(AppTime::GetNowTime()),
                        {Labels::KEY_CHALLENGE_05, Labels::KEY_CHALLENGE_06, Labels::KEY_CHALLENGE_07});
}

float ProgressPercent(int progress, int norm) {
    // Has to come before the clamp, which would lift 0 to 1.
    if (progress <= 0) return 0;
    // 1 of 500 is 0.2 and becomes 1; 500 of 500 becomes 99. A norm of 0 counts as 1, which avoids
    // a division by zero.
    return std::clamp(static_cast<float>(progress) * 100 / static_cast<float>(std::max(norm, 1)), 1.f, 99.f);
}

} // namespace orvane::UserChallengeCheck
