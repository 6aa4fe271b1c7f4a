#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/DrawScope.h"

namespace orvane {

// Shows its node and all below it through a camera, and leaves their order alone: they still sort by z among what lies
// around them. So a world can zoom under a HUD that stays, while some of its things come before that HUD.
class CameraScope : public DrawScope {
public:
    // Without one it looks through the camera of the scope around it.
    Handle<Camera> GetCamera() const { return camera; }
    void SetCamera(Handle<Camera> value) { camera = value; }

    void Read(const Attributes& attributes) override;
    void Enter(DrawState& state) override;

private:
    Handle<Camera> camera;
};

} // namespace orvane
