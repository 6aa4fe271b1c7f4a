#pragma once

#include "engine/ui/Text.h"
#include "game/map/CommonMapStage.h"

namespace orvane::MapStageDebug {

// Writes a stage's id under it, on any map.
inline Text& Create(const CommonMapStage& stage) {
    Node& node = stage.GetNode().AddChild("StageDebugInfo");
    node.SetLocalPosition({0, -135});
    Text& label = node.Add<Text>();
    label.SetFontSize(40);
    label.SetColor({});
    label.SetText(fmt::format("StageId : {}", stage.Id()));
    return label;
}

} // namespace orvane::MapStageDebug
