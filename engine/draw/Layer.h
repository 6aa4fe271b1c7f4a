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

// A subtree that is drawn as a whole, over all that comes before it in the tree and under all that comes after it,
// whatever their z. With a camera of its own it pans and zooms under a HUD that stays.
class Layer : public CameraScope {
public:
    // Takes it out of the tree's order: a lower one lies further back. It adds to that of the layer around it and
    // counts only within the scene, or within one overlay.
    int Order() const { return order; }
    void SetOrder(int value) { order = value; }

    void Read(const Attributes& attributes) override;
    void Enter(DrawState& state) override;
    bool IsLayer() const override { return true; }

private:
    int order = 0;
};

} // namespace orvane
