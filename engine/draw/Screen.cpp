/*
 * Converts between window pixels and canvas units, working the scale and the viewport out anew
 * from the stored size at each call, so SetSize takes effect at once.
 */
#include "engine/draw/Screen.h"

#include "engine/scene/World.h"

namespace orvane {
namespace {

struct ScreenState {
    Vec2 size = canvasSize;
    bool isInView = true;
};

} // namespace

Vec2 Screen::Size() {
    return Service<ScreenState>().size;
}

void Screen::SetSize(Vec2 pixels) {
    // At least one pixel, because ToCanvas divides by the scale.
    Service<ScreenState>().size = {std::max(pixels.x, 1.f), std::max(pixels.y, 1.f)};
}

bool Screen::IsInView() {
    return Service<ScreenState>().isInView;
}

void Screen::SetInView(bool value) {
    Service<ScreenState>().isInView = value;
}

float Screen::PixelsPerUnit() {
    return std::min(Size().x / canvasSize.x, Size().y / canvasSize.y);
}

Rect Screen::Viewport() {
    const Vec2 shown = canvasSize * PixelsPerUnit();
    const Vec2 whole{std::round(shown.x), std::round(shown.y)};
    // Whole pixels: of 5 spare columns, 2 go left and 3 right.
    const Vec2 corner{std::floor((Size().x - whole.x) / 2), std::floor((Size().y - whole.y) / 2)};
    return {corner, corner + whole};
}

Vec2 Screen::ToCanvas(Vec2 pixel) {
    return (pixel - Viewport().Center()) / PixelsPerUnit();
}

Vec2 Screen::FromCanvas(Vec2 point) {
    return Viewport().Center() + point * PixelsPerUnit();
}

} // namespace orvane
