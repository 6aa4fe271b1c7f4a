#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// A board on which defence maps are built, and what its owner may put on it.
struct BaseMap {
    // Only boards that can be conquered count, here and below.
    static std::vector<BaseMap> All(const Tables& tables);
    // Null when there is none, or none any more.
    static const BaseMap* Find(const Tables& tables, int mapId);
    // An unknown id rejects the call.
    static const BaseMap& Of(const Tables& tables, int mapId);

    // The board as it is before its owner has changed anything: no parties and no items.
    api::PvpSave BlankPlan(const Tables& tables) const;

    // The same on every board.
    static constexpr int stagesPerAttribute = 2;
    static constexpr int itemsPerType = 5;
    static constexpr int itemsPerStage = 3;
    static constexpr int bonusPerStage = 10;

    int map_id = 0;
    std::string group_name;
    int stage_num = 0;
    std::string map_name;
    std::string route_type_name;
    int sortie_party_max = 0;
    int bonus_stock = 0;
};

} // namespace orvane::sample
