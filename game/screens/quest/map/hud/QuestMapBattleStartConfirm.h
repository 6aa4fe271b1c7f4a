#pragma once

#include "engine/scene/Component.h"

#include <optional>

namespace orvane {

// The small question before a battle. It is no dialog, so that the map and the marked stage stay in plain view.
class QuestMapBattleStartConfirm : public Component {
public:
    Task<bool> Ask();

    void OnCreate() override;

private:
    Task<bool> AwaitAnswer();

    Handle<Node> popup;
    std::optional<Pending<bool>> answer; // While it stands open.
};

} // namespace orvane
