#pragma once

#include "engine/draw/CameraScope.h"

namespace orvane {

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
