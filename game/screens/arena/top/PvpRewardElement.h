#pragma once

#include "engine/scene/Component.h"
#include "game/server/records/CommonRecords.h"

#include <array>

namespace orvane {

// A row of the arena's rewards: for a grade or for a zone of the ranking. A tap on a reward opens its details.
class PvpRewardElement : public Component {
public:
    // Up to which percent of the ranking each zone reaches.
    static constexpr std::array<float, 8> zoneEnds{1, 10, 20, 30, 40, 50, 75, 100};

    static PvpRewardElement& Create(Node& list, const std::vector<api::RewardArray>& rewards);

    // One of these gives it its heading.
    void ShowGrade(int grade, bool isOwn);
    void ShowZone(std::size_t zone);

private:
    void AddCell(Node& cell, const api::RewardArray& reward);
};

} // namespace orvane
