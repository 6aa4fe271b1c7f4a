#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// Zooms its node's camera so that a given number of world units fits across the canvas.
class CameraSize : public Component {
public:
    float TargetWidth() const { return targetWidth; }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    float targetWidth = 1334;
};

} // namespace orvane
