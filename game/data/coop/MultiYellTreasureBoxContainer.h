#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/MultiRecords.h"

namespace orvane {

// What the yell treasure box screen shows: other players' calls for yells, one for each battle and kind of yell, and
// the player's own treasure.
class MultiYellTreasureBoxContainer {
public:
    using Request = Shared<const api::MultiSupportRequest>;

    // "42_3" for battle 42 and yell type 3.
    static std::string GetManagementKey(std::int64_t multiBattleResultId, int yellType);

    static void SetMultiSupportRequest(api::MultiSupportRequest request);
    static std::vector<Request> GetAllMultiSupportRequest();
    static void DeleteMultiSupportRequest(std::int64_t multiBattleResultId, int yellType);
    static void DeleteAllMultiSupportRequest();
    // Most yells first; among equals the latest first.
    static void OrderByDescending();

    // Absent until it is set.
    static Shared<const api::MultiYellTreasure> MultiYellTreasure();
    static void SetMultiYellTreasure(api::MultiYellTreasure treasure);

    // No caller yet. Absent when there is none.
    static Request GetMultiSupportRequest(std::int64_t multiBattleResultId, int yellType);
};

} // namespace orvane
