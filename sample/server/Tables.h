#pragma once

#include "game/server/records/AccountRecords.h"
#include "game/server/records/CurrencyRecords.h"
#include "game/server/records/MasterTables.h"

#include <expected>
#include <filesystem>

namespace orvane::sample {

struct RankRow {
    int rank = 0;
    int exp_max = 0;
    int stamina_max = 0;
};

struct Gift {
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

struct LoginBonusRow {
    std::string kind;
    int line = 0; // From 1.
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

struct RestBonusRow {
    int rank = 0;
    int hours = 0;
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

struct NeighbourRow {
    std::string name;
    int rank = 0;
    int character_id = 0;
    int level = 0;
};

// The game's tables. Each list is the file of its name in sample/content/tables; docs/content.md gives the format.
struct Tables {
    // An error names file and line.
    static std::expected<Tables, std::string> Load(const std::filesystem::path& folder);

    api::MasterPack master; // What the client downloads. The rest only the server knows.
    std::vector<RankRow> rank;
    std::vector<Gift> starter_gift;
    std::vector<LoginBonusRow> login_bonus;
    std::vector<RestBonusRow> rest_bonus;
    std::vector<NeighbourRow> neighbour;
    std::vector<api::Banner> banner;
    std::vector<api::CurrencyProduct> currency_product;
    std::vector<api::PurchaseAgeLimit> purchase_age_limit;
};

} // namespace orvane::sample
