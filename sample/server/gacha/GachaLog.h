#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace orvane::sample {

// How far a player is with one offer.
struct GachaProgress {
    int gachaId = 0;
    int step = 0; // From 0.
    int rounds = 0;
    int bonusCount = 0;
    bool mayPick = false;
    std::int64_t lastPlayTime = 0;
};

// What the gacha keeps of a player.
struct GachaLog {
    static constexpr std::string_view area = "gacha";

    std::vector<GachaProgress> offers;
    std::int64_t seenTime = 0; // When the player last saw the list.
    // Chance decides while this is 0. Otherwise the draws follow from it, for tests.
    int seed = 0;
};

} // namespace orvane::sample
