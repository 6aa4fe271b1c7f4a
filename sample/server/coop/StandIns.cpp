#include "sample/server/coop/StandIns.h"

#include "sample/server/Neighbours.h"
#include "sample/server/coop/StandInGatherer.h"

namespace orvane::sample {
namespace {

// Seconds.
constexpr double betweenPlans = 1;
constexpr double betweenGuests = 3;
constexpr double betweenLatecomers = 25;

constexpr int companyOfAStandIn = 2; // With the host.
constexpr int companyOfAPlayer = CoopRoom::MaxGathering - 1;
constexpr int companyInBattle = 5;

} // namespace

StandIns::StandIns(const StandIn::Backstage& backstage) : backstage(backstage) {
    // Neighbours' ids run from 1 without a gap, so the first other id ends the loop. The id is
    // also the seed, which gives each its own repeatable rolls.
    for (std::int64_t userId = 1; IsNeighbour(backstage.tables, userId); ++userId)
        everybody.emplace_back(backstage, userId, std::uint32_t(userId));
}

void StandIns::Update(double secondsPassed, bool areWanted) {
    time += secondsPassed;
    for (StandIn& standIn : everybody) standIn.Update(secondsPassed);
    if (!areWanted || time < nextPlan) return;
    nextPlan = time + betweenPlans;
    Plan();
}

void StandIns::Plan() {
    const std::vector<CoopBattle> battles = backstage.battles();
    std::map<std::int64_t, double> arrivals;
    for (const CoopBattle& battle : battles) {
        if (!WantsCompany(battle)) continue;
        const double interval = battle.startedAt == 0 ? betweenGuests : betweenLatecomers;
        // A room first seen at 10 gets its first guest at 13 and the next at 16. Battles that want
        // nobody aren't carried over into `arrivals`, so their wait begins afresh when a place
        // opens.
        double& due = arrivals[battle.resultId] =
            nextArrival.try_emplace(battle.resultId, time + interval).first->second;
        if (time < due) continue;
        // Moved on even when nobody is free, so the next try also waits a full interval.
        due = time + interval;
        if (StandIn* guest = NextFree(0)) guest->Begin(StandInGatherer::AsGuest(*guest, battle));
    }
    nextArrival = std::move(arrivals);

    for (const CoopQuest& quest : CoopQuest::All(backstage.tables)) {
        const auto isTheirs = [&](const CoopBattle& battle) {
            return battle.multiBattleId == quest.multi_battle_id && battle.startedAt == 0 &&
                   std::ranges::any_of(everybody, [&](const StandIn& standIn) {
                       // A battle counts only while its host really sits in that room; one left
                       // behind doesn't keep a new room from opening.
                       return standIn.player.id == battle.hostId && standIn.room.InRoom() &&
                              standIn.room.Name() == std::to_string(battle.resultId);
                   });
        };
        if (std::ranges::any_of(battles, isTheirs)) continue;
        if (StandIn* host = NextFree(quest.player_rank))
            host->Begin(StandInGatherer::AsHost(*host, quest.multi_battle_id));
    }
}

bool StandIns::WantsCompany(const CoopBattle& battle) const {
    if (battle.conditions.id_flag || battle.conditions.follower_flag || battle.present.empty()) return false;
    const bool hasPlayer = std::ranges::any_of(
        battle.present, [this](std::int64_t userId) { return !IsNeighbour(backstage.tables, userId); });
    if (battle.startedAt != 0) return hasPlayer && std::ssize(battle.members) < companyInBattle;
    // With a player there, one place stays free; without one, the host gets a single guest.
    return std::ssize(battle.present) < (hasPlayer ? companyOfAPlayer : companyOfAStandIn);
}

StandIn* StandIns::NextFree(int leastRank) {
    for (std::size_t tries = 0; tries < everybody.size(); ++tries) {
        StandIn& standIn = everybody[turn++ % everybody.size()];
        const auto player = standIn.IsFree() ? backstage.find(standIn.player.id) : std::nullopt;
        if (player && player->rank >= leastRank) return &standIn;
    }
    return nullptr;
}

} // namespace orvane::sample
