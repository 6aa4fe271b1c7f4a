#include "game/screens/home/parts/MyPageCloudController.h"

#include "engine/scene/Node.h"

#include <cmath>

namespace orvane {

namespace {

constexpr Vec2 drift{-0.0002f, 0.0002f}; // Shares of the picture, a frame.

} // namespace

void MyPageCloudController::OnStart() {
    image = GetNode().GetOrAdd<Image>();
    shownSize = image->TextureRect().Size();
}

void MyPageCloudController::OnUpdate() {
    const Vec2 moved = image->TextureRect().min + drift;
    // Whole turns are dropped, or after some hours the steps would be too fine for a float.
    const Vec2 corner{std::fmod(moved.x, 1.f), std::fmod(moved.y, 1.f)};
    image->SetTextureRect({corner, corner + shownSize});
}

} // namespace orvane
