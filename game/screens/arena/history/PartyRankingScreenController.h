#pragma once

#include "engine/scene/Component.h"
#include "game/server/records/PvpRecords.h"

#include <array>

namespace orvane {

// The five best parties of one side with their members. A row unfolds its totals, and stays so for the other side.
class PartyRankingScreenController : public Component {
public:
    // They are ranked.
    void SetDisplayData(const std::vector<api::MvpParty>& entries);

private:
    void FillRow(Node& row, const api::MvpParty& entry, bool& isOpen);

    std::array<bool, 5> isRowOpen{};
};

} // namespace orvane
