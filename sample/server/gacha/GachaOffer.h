#pragma once

#include "game/server/records/GachaRecords.h"
#include "sample/server/Call.h"
#include "sample/server/gacha/GachaPool.h"

namespace orvane::sample {

// How far a player is with one offer.
struct GachaProgress {
    int gachaId = 0;
    int step = 0; // From 0.
    int rounds = 0;
    int bonusCount = 0;
    bool mayPick = false;
    PastTime lastPlayTime;
};

// What the gacha keeps of a player.
struct GachaLog {
    static constexpr std::string_view area = "gacha";

    std::vector<GachaProgress> offers;
    PastTime seenTime; // When the player last saw the list.
    // Chance decides while this is 0. Otherwise the draws follow from it, for tests.
    int seed = 0;
};

// Whether an offer has opened since the player last saw the list.
bool HasNewOffer(Player& player, const Tables& tables, std::int64_t now);

// One offer as it stands for the caller: what it costs now, and what it still allows. Whatever it does not allow
// rejects the call.
class GachaOffer {
public:
    GachaOffer(Call& call, const GachaRow& row);

    // While there is a play or a pick left in it, today or another day.
    bool IsListed() const { return HasRoundsLeft() || progress.mayPick; }
    api::MasterGacha Master() const;
    api::UserGacha State() const;

    // Takes the price of one play, and counts that play.
    void Pay(int paymentType);
    // Uses up the pick that a play has earned.
    void Pick(std::int64_t characterId);

private:
    bool HasRoundsLeft() const { return row.rounds == 0 || progress.rounds < row.rounds; }
    bool IsBonusDue() const { return row.bonus_count > 0 && progress.bonusCount >= row.bonus_count; }
    bool MayPlay() const;
    int PriceOf(int paymentType) const;
    void Charge(int paymentType);
    void Save() const;

    Call& call;
    const GachaRow& row;
    std::vector<std::int64_t> stepPrices;
    std::vector<std::int64_t> choices;
    GachaProgress progress;
};

} // namespace orvane::sample
