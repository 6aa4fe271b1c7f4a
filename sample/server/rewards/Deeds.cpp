#include "sample/server/rewards/Deeds.h"

#include "engine/base/Numbers.h"
#include "engine/data/Record.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct DeedLog {
    static constexpr std::string_view area = "deeds";

    struct Tally {
        int type = 0;
        int target = 0;
        int total = 0;
        std::int64_t day = 0; // The start of the day of the last deed,
        int onThatDay = 0;    // and how many there were on it.
    };
    std::vector<Tally> tallies;
};

namespace {

using Tally = DeedLog::Tally;

int Sum(const Player& player, int type, int target, auto countOf) {
    std::int64_t sum = 0;
    for (const Tally& tally : player.Area<DeedLog>().tallies)
        if (tally.type == type && (target == 0 || tally.target == target)) sum += countOf(tally);
    return ClampToInt(sum);
}

} // namespace

void NoteDeed(Call& call, const Deed& deed) {
    NoteDeed(call.player, call.now, deed);
}

void NoteDeed(Player& player, std::int64_t now, const Deed& deed) {
    if (deed.times <= 0) return;
    std::vector<Tally>& tallies = player.Area<DeedLog>().tallies;
    const auto found = std::ranges::find_if(
        tallies, [&](const Tally& tally) { return tally.type == deed.type && tally.target == deed.target; });
    Tally& tally = found != tallies.end() ? *found : tallies.emplace_back(deed.type, deed.target);
    if (std::exchange(tally.day, StartOfDay(now)) != StartOfDay(now)) tally.onThatDay = 0;
    for (int* count : {&tally.total, &tally.onThatDay}) *count = ClampToInt(std::int64_t(*count) + deed.times);
}

bool HasDoneNothing(const Player& player) {
    return player.Area<DeedLog>().tallies.empty();
}

int CountDeeds(const Player& player, int type, int target) {
    return Sum(player, type, target, [](const Tally& tally) { return tally.total; });
}

int CountDeedsOfTheDay(const Player& player, std::int64_t now, int type, int target) {
    return Sum(player, type, target,
               [today = StartOfDay(now)](const Tally& tally) { return tally.day == today ? tally.onThatDay : 0; });
}

std::int64_t StartOfDay(std::int64_t now) {
    constexpr std::int64_t hour = 60 * 60;
    constexpr std::int64_t sinceStartAtUtcMidnight = (9 - 4) * hour;
    return now - (now + sinceStartAtUtcMidnight) % (24 * hour);
}

} // namespace orvane::sample
