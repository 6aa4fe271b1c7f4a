#pragma once

#include "engine/base/Markup.h"
#include "engine/base/Shared.h"
#include "game/data/text/Localization.h"
#include "game/server/records/MultiRecords.h"

namespace orvane {

namespace api {
struct CacheMasterYellTreasure;
struct CacheMasterYellTreasureGrowth;
} // namespace api

// The player's box together with its master rows, and what the screen says of it.
struct YellTreasure {
    using Growth = Shared<const api::CacheMasterYellTreasureGrowth>;

    explicit YellTreasure(api::MultiYellTreasure record);

    // Of its present rarity; absent when the master data has none.
    Growth PresentGrowth() const;
    bool HasGrown() const { return record.before_yell_treasure_rarity < record.after_yell_treasure_rarity; }
    // How far it is from the next rarity, in words.
    Labels GrowthText() const;
    Markup OpenTimeText(std::int64_t now) const;
    std::string TotalYellsText() const;

    api::MultiYellTreasure record;
    Shared<const api::CacheMasterYellTreasure> master; // Absent for an unknown box, which has no growths either.
    std::vector<Growth> growths;
};

} // namespace orvane
