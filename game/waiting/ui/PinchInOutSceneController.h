#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace orvane {

// Puts a pinch view with a picture into its scene when that starts.
class PinchInOutSceneController : public Component {
public:
    void Read(const Attributes& attributes) override;
    void OnStart() override;

private:
    Handle<Node> panel;
    SpritePtr sprite;
    std::string viewTemplate = "PinchInOutView";
};

} // namespace orvane
