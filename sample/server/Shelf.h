#pragma once

#include "sample/server/Player.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// What a player owns and the tables no longer have. It comes back with its row.
struct Shelf {
    static constexpr std::string_view area = "shelf";

    std::vector<api::UserCharacter> characters;
    std::vector<api::UserGuardian> guardians;
    std::vector<api::UserGuardianAbility> abilities;
    std::vector<api::UserWeapon> weapons;
    std::vector<api::UserItem> items;
    std::vector<api::UserMaterial> materials;
    std::vector<api::UserGoods> goods;
    std::vector<api::UserMedal> medals;
    std::vector<api::UserPresent> presents;
};

// Rows leave the tables from season to season, and what players have of them must not lock anybody out. So whoever is
// read from the database is fitted to the tables of today: what they own, their parties and their favourite are all
// there. What is not lies on the shelf, out of the rules' sight.
void FitToTables(Player& player, const Tables& tables);

// What else there is of a player that the tables may have left behind. It stands beside the rules that know it, and
// nobody else has to know of it:
//
//     const Fitting lostRuns(EndLostRun);
class Fitting {
public:
    explicit Fitting(void (*fit)(Player&, const Tables&));
    Fitting(const Fitting&) = delete;
};

} // namespace orvane::sample
