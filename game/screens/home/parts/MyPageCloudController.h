#pragma once

#include "engine/ui/Image.h"

namespace orvane {

// Lets the clouds drift over the area's picture: the image on its node repeats, and is shifted a little every frame.
class MyPageCloudController : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Handle<Image> image;
    Vec2 shownSize; // In shares of the picture.
};

} // namespace orvane
