#include "engine/draw/ScreenPicture.h"

#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

// Then the picture is drawn all the same, so that what has come to rest is shown exactly.
constexpr int mostPassedOver = 3;
constexpr float mostRetouched = 0.5f; // As a share of the canvas. Beyond it, the copy costs more than it spares.
constexpr float squareSide = 32;      // In pixels.
constexpr int furthestShift = 8;      // Of the quads behind some that came or went, such as a counter's digits.

// A quad, and what its run says about it.
struct DrawnQuad {
    const Batch::Run* run;
    const std::array<Vertex, 4>* corners;

    bool operator==(const DrawnQuad& other) const {
        return *corners == *other.corners && run->texture == other.run->texture && run->clip == other.run->clip &&
               run->mask == other.run->mask;
    }
};

std::vector<DrawnQuad> QuadsOf(const Batch& batch) {
    std::vector<DrawnQuad> quads;
    quads.reserve(batch.Quads().size());
    for (const Batch::Run& run : batch.Runs())
        for (int index = 0; index < run.quads; ++index) quads.push_back({&run, &batch.Quads()[quads.size()]});
    return quads;
}

// The changed squares of a grid over the canvas.
class ChangedParts {
public:
    explicit ChangedParts(float pixelsPerUnit)
        : pixel(1 / pixelsPerUnit),
          columns(int(std::ceil(canvasSize.x / side))),
          rows(int(std::ceil(canvasSize.y / side))),
          changed(std::size_t(columns * rows)) {}

    void Add(const DrawnQuad& quad) {
        const Rect shown = BoundsOf(std::span(quad.corners, 1)).Intersection(quad.run->clip);
        if (shown.IsEmpty()) return;
        // One pixel further, for a viewport that was rounded up.
        const auto square = [this](float place, float length, int count) {
            return std::clamp(int((place + length / 2) / side), 0, count - 1);
        };
        const int right = square(shown.max.x + pixel, canvasSize.x, columns);
        const int top = square(shown.max.y + pixel, canvasSize.y, rows);
        for (int row = square(shown.min.y - pixel, canvasSize.y, rows); row <= top; ++row)
            for (int column = square(shown.min.x - pixel, canvasSize.x, columns); column <= right; ++column)
                changed[row * columns + column] = true;
    }

    // Squares side by side make one, and so do equal ones above each other.
    std::vector<Rect> Rectangles() const {
        std::vector<Rect> rectangles;
        const auto place = [this](int column, int row) { return Vec2{column * side, row * side} - canvasSize / 2; };
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                const int start = column;
                while (column < columns && changed[row * columns + column]) ++column;
                if (column == start) continue;
                const Rect band{place(start, row), place(column, row + 1)};
                const auto below = std::ranges::find_if(rectangles, [&](const Rect& known) {
                    return known.min.x == band.min.x && known.max.x == band.max.x && known.max.y == band.min.y;
                });
                if (below == rectangles.end())
                    rectangles.push_back(band);
                else
                    below->max.y = band.max.y;
            }
        }
        return rectangles;
    }

private:
    float pixel; // On the canvas.
    float side = squareSide * pixel;
    int columns;
    int rows;
    std::vector<bool> changed;
};

// Outside of these rectangles, which lie apart and on whole pixels, the two batches look the same if no texture
// changed. Whichever quads are paired, the result is right as long as the pairs keep their order.
std::vector<Rect> FindChanges(const Batch& now, const Batch& before) {
    if (now.PixelsPerUnit() != before.PixelsPerUnit() || now.Backdrop() != before.Backdrop())
        return {{-canvasSize / 2, canvasSize / 2}};

    const std::vector<DrawnQuad> present = QuadsOf(now);
    const std::vector<DrawnQuad> past = QuadsOf(before);
    auto one = present.begin();
    auto other = past.begin();
    const auto areAlike = [&](int ahead, int otherAhead) {
        return ahead < present.end() - one && otherAhead < past.end() - other && one[ahead] == other[otherAhead];
    };
    ChangedParts changes(now.PixelsPerUnit());
    while (one != present.end() || other != past.end()) {
        if (areAlike(0, 0)) {
            ++one, ++other;
            continue;
        }
        int come = 1, gone = 1; // One that changed its look or its place is both.
        for (int shift = 1; shift <= furthestShift && !areAlike(come, gone); ++shift) {
            come = areAlike(0, shift) ? 0 : areAlike(shift, 0) ? shift : 1;
            gone = areAlike(0, shift) ? shift : areAlike(shift, 0) ? 0 : 1;
        }
        for (; come > 0 && one != present.end(); --come) changes.Add(*one++);
        for (; gone > 0 && other != past.end(); --gone) changes.Add(*other++);
    }
    return changes.Rectangles();
}

} // namespace

const Batch* ScreenPicture::Renew(float pixelsPerUnit) {
    painted.Reset(pixelsPerUnit);
    Renderer::Paint(painted);
    const bool sameTextures = shownTextures == Texture::changeCount;
    const bool mayStay =
        sameTextures &&
        (painted == shown || (!hasGraphicsCard && painted.Resembles(shown) && ++passedOver < mostPassedOver));
    if (mayStay) return nullptr;

    passedOver = 0;
    const Batch* retouched = sameTextures && !hasGraphicsCard ? Retouch() : nullptr;
    if (!retouched) {
        copy = nullptr;
        copied.Reset(pixelsPerUnit);
    }
    std::swap(shown, painted);
    shownTextures = Texture::changeCount;
    return retouched ? retouched : &shown;
}

// Null if too much changed.
const Batch* ScreenPicture::Retouch() {
    constexpr Color black{0, 0, 0};
    const std::vector<Rect> changes = FindChanges(painted, shown);
    float area = 0;
    for (const Rect& change : changes) area += change.Width() * change.Height();
    if (area > mostRetouched * canvasSize.x * canvasSize.y) return nullptr;

    if (copy) {
        copy->DrawParts(painted, changes, black);
    } else {
        copy = std::make_shared<RenderTarget>(painted.PixelsPerUnit());
        copy->Draw(painted, black);
        copied.Reset(painted.PixelsPerUnit());
        copied.SetBackdrop(copy);
    }
    return &copied;
}

} // namespace orvane
