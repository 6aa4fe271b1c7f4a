#pragma once

#include "sample/server/Tables.h"

#include <cstdint>
#include <random>
#include <string_view>
#include <vector>

namespace orvane::sample {

inline constexpr int ticketGoodsId = 1;

// One offer. A price of 0 is a way to pay that it does not take.
struct GachaRow {
    int gacha_id = 0;
    int gacha_type = 0; // GACHA_TYPE
    int gacha_group = 0;
    std::string name;
    std::string description;
    std::string resource_path;
    int pool = 0;
    int number = 0; // Draws a play.
    int free_price = 0;
    int pay_price = 0;
    int ticket_price = 0;
    std::string step_price_json;       // In bought Quartz, one for each step of a round.
    int rounds = 0;                    // How often a player may go through it; 0 is without end.
    int bonus_count = 0;               // That many paid plays earn a free one.
    std::string select_character_json; // A play earns the pick of one of these.
    int bonus_material_id = 0;         // Comes with every play.
};

// One character of a pool. Its chance is its share of the pool's weight, the same at every draw.
struct GachaRateRow {
    int pool = 0;
    int character_id = 0;
    int weight = 0;
    int pickup_flag = 0;
    int new_add_flag = 0;
};

// One of the materials that a character which the player has already turns into.
struct GachaDuplicateRow {
    int rarity = 0;
    int material_id = 0;
    int number = 0;
};

inline const Table<GachaRow> gachas("gacha");
inline const Table<GachaRateRow> gachaRates("gacha_rate");
inline const Table<GachaDuplicateRow> gachaDuplicates("gacha_duplicate");

// The characters that an offer can give. Both the draw and the page of rates come from it.
class GachaPool {
public:
    GachaPool(const Tables& tables, const GachaRow& offer);

    const std::vector<GachaRateRow>& Entries() const { return entries; }
    double ChanceOf(const GachaRateRow& entry) const { return double(entry.weight) / totalWeight; }
    // Rejects the call when the pool is empty.
    const GachaRateRow& Draw(std::mt19937& dice) const;

private:
    std::vector<GachaRateRow> entries;
    std::int64_t totalWeight = 0;
};

} // namespace orvane::sample
