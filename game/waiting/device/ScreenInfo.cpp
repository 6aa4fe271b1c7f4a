/*
 * Measures the screen's aspect for both orientations, fits cameras into it and turns the wanted
 * side of the screen with the device. The sides themselves are kept in `Orientation`, which all
 * methods here share. `Initialize` must run before `SetCameraAspect`, since the aspects start at
 * 0.
 */
#include "game/waiting/device/ScreenInfo.h"

#include "engine/draw/Screen.h"
#include "engine/scene/ElementType.h"
#include "game/waiting/device/Orientation.h"

namespace orvane {

namespace {

const auto screenInfoElement = ElementType::Behaviour<ScreenInfo>("ScreenInfo");

using enum Orientation::Side;

bool IsUpright(Orientation::Side side) {
    return side == Portrait || side == PortraitUpsideDown;
}

bool IsSideways(Orientation::Side side) {
    return side == LandscapeLeft || side == LandscapeRight;
}

} // namespace

void ScreenInfo::Initialize() {
    // A screen side that is neither upright nor sideways leaves the aspects as they were.
    if (!IsPortrait() && !IsSideways(Orientation::OfScreen())) return;
    const Vec2 size = Screen::Size();
    screenAspectLandscape = ComputeAspect(size.x, size.y);
    screenAspectPortrait = ComputeAspect(size.y, size.x);
    // The lines above take the screen as landscape. Upright at 1080 by 1920 they give 1.78 for
    // landscape and 0.5625 for portrait, so the two change places.
    if (IsPortrait()) std::swap(screenAspectLandscape, screenAspectPortrait);
}

void ScreenInfo::SetCameraAspect(const CameraAspect& info) const {
    const float wanted = ComputeAspect(static_cast<float>(info.aspectWidth), static_cast<float>(info.aspectHeight));
    const float screen = IsPortrait() ? screenAspectPortrait : screenAspectLandscape;
    // Aspects are height over width, so a larger one is narrower and gets bars at the sides. For
    // 4:3 on 16:9 that is 0.5625 / 0.75 = 0.75 of the width, from 0.125 to 0.875.
    const Vec2 size = wanted > screen ? Vec2{screen / wanted, 1} : Vec2{1, wanted / screen};
    const Vec2 corner = (Vec2{1, 1} - size) * 0.5f;
    info.camera->SetViewport(Rect{corner, corner + size});
}

bool ScreenInfo::IsPortrait() {
    return IsUpright(Orientation::OfScreen());
}

void ScreenInfo::SetPortrait() {
    // Upside down only if the device is held so; a flat or sideways device gives plain portrait.
    Orientation::SetScreen(Orientation::OfDevice() == PortraitUpsideDown ? PortraitUpsideDown : Portrait);
}

void ScreenInfo::SetLandscape() {
    Orientation::SetScreen(Orientation::OfDevice() == LandscapeRight ? LandscapeRight : LandscapeLeft);
}

void ScreenInfo::OnUpdate() {
    const Orientation::Side held = Orientation::OfDevice();
    const Orientation::Side shown = Orientation::OfScreen();
    // From `LandscapeLeft` the screen follows to `LandscapeRight`, but a device held upright or
    // lying flat changes nothing.
    if ((IsUpright(held) && IsUpright(shown)) || (IsSideways(held) && IsSideways(shown))) Orientation::SetScreen(held);
}

} // namespace orvane
