/*
 * Collects pictures of one canvas area and lays them out as a sheet. Take captures the canvas,
 * cuts and halves it; Film alternates that with steps. Joined copies the pictures row by row into
 * a grid, and Save writes that grid out.
 */
#include "tests/support/Strip.h"

#include "engine/draw/Renderer.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <cstring>

namespace orvane::test {
namespace {

constexpr int gap = 4;
constexpr int pixelBytes = 4;

Bitmap Cut(const Bitmap& canvas, const Rect& area) {
    // The canvas has its origin in the middle and y upwards, while the bitmap starts at the top
    // left, so the area's upper edge, max.y, gives the first row.
    const int left = std::clamp(int(canvasSize.x / 2 + area.min.x), 0, canvas.Width() - 1);
    const int top = std::clamp(int(canvasSize.y / 2 - area.max.y), 0, canvas.Height() - 1);
    Bitmap piece(std::clamp(int(area.Width()), 1, canvas.Width() - left),
                 std::clamp(int(area.Height()), 1, canvas.Height() - top));
    for (int y = 0; y < piece.Height(); ++y)
        std::memcpy(piece.Row(y), canvas.Row(top + y) + left * pixelBytes, piece.Width() * pixelBytes);
    return piece;
}

} // namespace

Strip& Strip::Take() {
    Bitmap picture = Cut(Renderer::Capture(), layout.area);
    for (int done = 0; done < layout.halvings; ++done) picture = picture.Halved();
    pictures.push_back(std::move(picture));
    return *this;
}

Strip& Strip::Film(int count, int every) {
    for (int done = 0; done < count; ++done) {
        Take();
        Step(every);
    }
    return *this;
}

Bitmap Strip::Joined() const {
    // Without pictures there is no front() to measure, and the clamp below would have its bounds
    // reversed.
    if (pictures.empty()) return {1, 1};
    const int count = int(pictures.size());
    const int columns = std::clamp(layout.columns, 1, count);
    // Rounded up: 17 pictures in 4 columns give 20 / 4 = 5 rows, the last with one picture.
    const int rows = (count + columns - 1) / columns;
    const int width = pictures.front().Width();
    const int height = pictures.front().Height();

    Bitmap sheet(columns * (width + gap) - gap, rows * (height + gap) - gap);
    for (int index = 0; index < count; ++index) {
        const int left = index % columns * (width + gap);
        const int top = index / columns * (height + gap);
        for (int y = 0; y < height; ++y)
            std::memcpy(sheet.Row(top + y) + left * pixelBytes, pictures[index].Row(y), width * pixelBytes);
    }
    return sheet;
}

void Strip::Save(std::string_view name) const {
    SavePicture(Joined(), name);
}

} // namespace orvane::test
