/*
 * Adds up what a player has done, with one tally for each pair of type and target, kept in the
 * player's own area. NoteDeed finds or adds the tally and raises its total and its count for the
 * day. The counting functions sum the tallies that match. A day's count is not reset at midnight:
 * the reader compares the tally's day with today and takes 0 if they differ.
 */
#include "sample/server/rewards/Deeds.h"

#include "engine/base/Numbers.h"
#include "engine/data/Record.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"

namespace orvane::sample {

struct DeedLog {
    static constexpr std::string_view area = "deeds";

    struct Tally {
        int type = 0;
        int target = 0;
        int total = 0;
        PastTime day;      // Of the last deed.
        int onThatDay = 0; // How many there were on that day.
    };
    std::vector<Tally> tallies;
};

namespace {

using Tally = DeedLog::Tally;

int Sum(const Player& player, int type, int target, auto countOf) {
    // Summed in 64 bits, so that several large tallies end at the limit of int and do not
    // overflow.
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
    // A tally added for zero times would make HasDoneNothing false.
    if (deed.times <= 0) return;
    std::vector<Tally>& tallies = player.Area<DeedLog>().tallies;
    const auto found = std::ranges::find_if(
        tallies, [&](const Tally& tally) { return tally.type == deed.type && tally.target == deed.target; });
    Tally& tally = found != tallies.end() ? *found : tallies.emplace_back(deed.type, deed.target);
    const auto add = [&](int& count) { count = ClampToInt(std::int64_t(count) + deed.times); };
    add(tally.total);
    // A new day sets the count to 0 before the next line adds to it: 3 deeds yesterday and 2 today
    // leave 2 here and 5 in the total.
    if (StartOfDay(now) > StartOfDay(tally.day)) std::tie(tally.day, tally.onThatDay) = std::pair(now, 0);
    if (StartOfDay(now) == StartOfDay(tally.day)) add(tally.onThatDay); // Else it is told late.
}

bool HasDoneNothing(const Player& player) {
    return player.Area<DeedLog>().tallies.empty();
}

int CountDeeds(const Player& player, int type, int target) {
    return Sum(player, type, target, [](const Tally& tally) { return tally.total; });
}

int CountDeedsOfTheDay(const Player& player, std::int64_t now, int type, int target) {
    return Sum(player, type, target, [today = StartOfDay(now)](const Tally& tally) {
        return StartOfDay(tally.day) == today ? tally.onThatDay : 0;
    });
}

} // namespace orvane::sample
