#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Camera.h"

namespace orvane {

// Knows the screen's shape in both orientations and fits cameras to another shape, between bars. While it lives, the
// screen turns over with the device; it never changes between portrait and landscape by itself.
class ScreenInfo : public Component {
public:
    struct CameraAspect {
        // The ratio of width to height; fractions are cut off.
        CameraAspect(Camera& camera, Vec2 aspect)
            : camera(camera), aspectWidth(static_cast<int>(aspect.x)), aspectHeight(static_cast<int>(aspect.y)) {}

        Handle<Camera> camera;
        int aspectWidth;
        int aspectHeight;
    };

    static float ComputeAspect(float width, float height) { return height / width; }

    // Measures the screen.
    void Initialize();
    void SetCameraAspect(const CameraAspect& info) const;

    static bool IsPortrait();
    // Each takes the side that suits how the device is held.
    static void SetPortrait();
    static void SetLandscape();

    void OnUpdate() override;

private:
    // Height over width.
    float screenAspectPortrait = 0;
    float screenAspectLandscape = 0;
};

} // namespace orvane
