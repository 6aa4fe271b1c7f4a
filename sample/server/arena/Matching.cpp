/*
 * Finds opponents near the caller's points, offers some of them and later redeems one offer.
 * OfferOpponents merges table neighbours with real players from the trait index, skips those
 * without a usable map, and stores a random key for each entry in the caller's MatchingOffers.
 * TakeOffer looks the key up there and hands back the opponent. A new list replaces the old one,
 * so keys from an earlier list no longer work.
 */
#include "sample/server/arena/Matching.h"

#include "engine/data/Record.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Secrets.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/defence/DefendedMap.h"

#include <random>

ORVANE_RECORD(orvane::sample::MatchingOffers);

namespace orvane::sample {
namespace {

using api::PvpMatching;

constexpr std::ptrdiff_t alwaysOffered = 2;
constexpr std::ptrdiff_t chosenFrom = 8;
constexpr int mostAsked = 40; // On either side of the caller, as some of them may not be readable any more.

// The neighbours' points are in a table, and their own are of no account.
const Trait defenders("defenders", [](const Player& player) {
    return player.Area<DefencePlan>().saved ? Trait::Values{player.Area<Standing>().points} : Trait::Values();
});

// Everybody else near the caller who has a defence map, the nearest first.
std::vector<Rival> RivalsNear(const Call& call) {
    // The two queries split at the caller's own points, so nobody turns up twice: with 100 points,
    // a rival with 99 comes from the first and one with 100 from the second.
    std::vector<Rival> rivals = NeighboursAsRivals(call);
    const std::int64_t own = call.player.Area<Standing>().points;
    const TraitIndex& traits = call.accounts.Traits();
    for (const auto& side :
         {traits.Highest(defenders, {.most = own - 1}, mostAsked), traits.Lowest(defenders, {.least = own}, mostAsked)})
        for (const Bearer& rival : side)
            if (rival.playerId != call.player.id && !IsNeighbour(call.tables, rival.playerId))
                rivals.push_back({rival.playerId, std::abs(rival.value - own)});
    // Equal distances are ordered by id. Without that the order before the shuffle would be open,
    // and the same seed could give different lists.
    std::ranges::sort(rivals, {}, [](const Rival& rival) { return std::pair(rival.distance, rival.id); });
    return rivals;
}

} // namespace

Stakes Stakes::Between(const api::MasterPack& master, int attackersGrade, int defendersGrade) {
    // Two steps up give a gain of 120 and no loss; two steps down give 40 and 40. Four steps down
    // would give 0 and 80, which the limits turn into 20 and 60.
    const int stepsUp = StepOf(master, defendersGrade) - StepOf(master, attackersGrade);
    return {.gain = std::clamp(80 + 20 * stepsUp, 20, 200), .loss = std::clamp(-20 * stepsUp, 0, 60)};
}

std::vector<Rival> NeighboursAsRivals(const Call& call) {
    std::vector<Rival> rivals;
    const int own = call.player.Area<Standing>().points;
    // Ids are tried from 1 until one is no neighbour, so a gap in the numbering would hide those
    // after it.
    for (std::int64_t id = 1; IsNeighbour(call.tables, id); ++id)
        rivals.push_back({id, std::abs(StandingOf(call.tables, {.id = id}).points - own)});
    std::ranges::stable_sort(rivals, {}, &Rival::distance);
    return rivals;
}

std::vector<PvpMatching> OfferOpponents(Call& call) {
    MatchingOffers& log = call.player.Area<MatchingOffers>();
    log.offers.clear();
    std::vector<Rival> rivals = RivalsNear(call);
    // The check keeps the start of the range inside the list. With five rivals the first two stay
    // put and the other three are shuffled; from eight on, places three to eight are.
    if (std::ssize(rivals) > alwaysOffered)
        std::shuffle(rivals.begin() + alwaysOffered, rivals.begin() + std::min(chosenFrom, std::ssize(rivals)),
                     std::mt19937(++log.listsMade));

    std::vector<PvpMatching> list;
    for (const Rival& near : rivals) {
        // Rivals that were skipped don't count towards the limit, so farther ones fill their
        // places.
        if (std::ssize(list) == CommonConstant::PVP_MATCHING_DISP_MAX) break;
        const std::optional<Player> rival = call.accounts.Find(near.id);
        const std::optional<DefendedMap> defended = rival ? DefendedMapOf(call, *rival) : std::nullopt;
        if (!defended) continue;
        const int grade = StandingOf(call.tables, *rival).grade;
        log.offers.push_back({.key = RandomText(16), .userId = near.id, .mapId = defended->map.map_id});
        list.push_back({.pvp_matching_key = log.offers.back().key,
                        .map_id = defended->map.map_id,
                        .character_id = rival->favoriteCharacterId,
                        .grade = grade,
                        .map_name = defended->name,
                        .map_total_power = defended->totalPower,
                        .get_point = Stakes::Between(call.master, call.player.Area<Standing>().grade, grade).gain,
                        .comment = defended->comment});
    }
    std::ranges::stable_sort(list, {}, &PvpMatching::map_total_power);
    return list;
}

Player TakeOffer(Call& call, const std::string& key, int mapId) {
    // The whole list is taken out, so after one attack neither this key nor the others can be used
    // again.
    const auto offers = std::exchange(call.player.Area<MatchingOffers>().offers, {});
    const auto offer = std::ranges::find(offers, key, &MatchingOffers::Offer::key);
    auto opponent = offer != offers.end() && offer->mapId == mapId ? call.accounts.Find(offer->userId) : std::nullopt;
    Require(opponent.has_value(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
            "この相手とは対戦できません。\n対戦相手を再検索してください。");
    return std::move(*opponent);
}

} // namespace orvane::sample
