#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/server/records/MultiRecords.h"

namespace orvane {

// One row of the co-op quest list. A quest above the player's rank is locked.
class QuestSelectItemController : public Component {
public:
    static constexpr char templateName[] = "MultiContent";

    // In its largest unit, and never less than a minute.
    static std::string RemainingTimeText(std::int64_t endTime);

    void Initialize(const api::MultiBattleList& quest, Callback<> onSelect);
};

} // namespace orvane
