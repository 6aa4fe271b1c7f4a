#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "game/data/text/Localization.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/icon/ItemNumController.h"

#include <span>

namespace orvane {

// The things that were won. In a quest's result it also holds the notice of which achievements paid Quartz.
class TreasureListBoxController : public Component {
public:
    // `types` label the rewards of a co-op battle.
    void Initialize(std::span<const api::RewardArray> rewards, std::span<const int> types = {});
    // Leaves the Quartz out of the rewards, and prepares the notice instead.
    void InitializeWithQuartz(std::vector<api::RewardArray> rewards, std::span<const Labels> achievements, int quartz);

    bool HasQuartzNotice() const { return hasQuartzNotice; }
    // Does nothing without an achievement.
    void DisplayGetStoneInfo();

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<ItemsController> items{"Items"};
        Part<Node> notice{"GetStoneInfo"};
    };

private:
    Parts parts;
    bool hasQuartzNotice = false;
};

} // namespace orvane
