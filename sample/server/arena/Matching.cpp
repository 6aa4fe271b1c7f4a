#include "sample/server/arena/Matching.h"

#include "engine/data/Record.h"
#include "sample/server/Secrets.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/defence/DefendedMap.h"

#include <random>

ORVANE_RECORD(orvane::sample::MatchingOffers);

namespace orvane::sample {
namespace {

using api::PvpMatching;

constexpr std::ptrdiff_t alwaysOffered = 2;
constexpr std::ptrdiff_t chosenFrom = 8;

} // namespace

Stakes Stakes::Between(const api::MasterPack& master, int attackersGrade, int defendersGrade) {
    const int stepsUp = StepOf(master, defendersGrade) - StepOf(master, attackersGrade);
    return {.gain = std::clamp(80 + 20 * stepsUp, 20, 200), .loss = std::clamp(-20 * stepsUp, 0, 60)};
}

std::vector<std::int64_t> RivalsOf(Call& call) {
    struct Rival {
        std::int64_t id;
        int distance;
    };
    std::vector<Rival> rivals;
    const int own = call.player.Area<Standing>().points;
    call.accounts.ForEach([&](const Player& player) {
        if (player.id != call.player.id)
            rivals.push_back({player.id, std::abs(StandingOf(call.tables, player).points - own)});
    });
    std::ranges::stable_sort(rivals, {}, &Rival::distance);
    std::vector<std::int64_t> ids(rivals.size());
    std::ranges::transform(rivals, ids.begin(), &Rival::id);
    return ids;
}

std::vector<PvpMatching> OfferOpponents(Call& call) {
    MatchingOffers& log = call.player.Area<MatchingOffers>();
    log.offers.clear();
    std::vector<std::int64_t> rivals = RivalsOf(call);
    if (std::ssize(rivals) > alwaysOffered)
        std::shuffle(rivals.begin() + alwaysOffered, rivals.begin() + std::min(chosenFrom, std::ssize(rivals)),
                     std::mt19937(++log.listsMade));

    std::vector<PvpMatching> list;
    for (const std::int64_t id : rivals) {
        if (std::ssize(list) == CommonConstant::PVP_MATCHING_DISP_MAX) break;
        const Player rival = call.accounts.Find(id).value();
        const std::optional<DefendedMap> defended = DefendedMapOf(call, rival);
        if (!defended) continue;
        const int grade = StandingOf(call.tables, rival).grade;
        list.push_back({.pvp_matching_key = log.offers.emplace_back(RandomText(16), rival.id, defended->map.map_id).key,
                        .map_id = defended->map.map_id,
                        .character_id = rival.favoriteCharacterId,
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
    const auto offers = std::exchange(call.player.Area<MatchingOffers>().offers, {});
    const auto offer = std::ranges::find(offers, key, &MatchingOffers::Offer::key);
    auto opponent = offer != offers.end() && offer->mapId == mapId ? call.accounts.Find(offer->userId) : std::nullopt;
    Require(opponent.has_value(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
            "この相手とは対戦できません。\n対戦相手を再検索してください。");
    return std::move(*opponent);
}

} // namespace orvane::sample
