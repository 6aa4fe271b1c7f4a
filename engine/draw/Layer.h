#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/DrawScope.h"

namespace orvane {

// A subtree that is drawn as a whole, over all that comes before it in the tree and under all that comes after it,
// whatever their z. With a camera of its own it pans and zooms under a HUD that stays.
class Layer : public DrawScope {
public:
    // Without one it looks through the camera of the layer around it.
    Handle<Camera> GetCamera() const { return camera; }
    void SetCamera(Handle<Camera> value) { camera = value; }

    // Takes it out of the tree's order: a lower one lies further back. It adds to that of the layer around it and
    // counts only within the scene, or within one overlay.
    int Order() const { return order; }
    void SetOrder(int value) { order = value; }

    void Read(const Attributes& attributes) override;
    void Enter(DrawState& state) override;
    bool IsLayer() const override { return true; }

private:
    Handle<Camera> camera;
    int order = 0;
};

} // namespace orvane
