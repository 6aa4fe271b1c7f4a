#include "tests/support/FrugalScreen.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

#include <cstring>

namespace orvane::test {
namespace {

// The world shows none of these targets, so that no texture has changed for it.
void DrawAside(RenderTarget& target, const Batch& batch) {
    const std::uint64_t count = Texture::changeCount;
    target.Draw(batch, Color{0, 0, 0});
    Texture::changeCount = count;
}

} // namespace

FrugalScreen::FrugalScreen(float pixelsPerUnit)
    : pixelsPerUnit(pixelsPerUnit), screen(pixelsPerUnit), whole(pixelsPerUnit) {}

FrugalScreen::Work FrugalScreen::Renew() {
    const Batch* batch = picture.Renew(pixelsPerUnit);
    if (!batch) return Work::None;
    DrawAside(screen, *batch);
    return batch->Quads().empty() ? Work::Part : Work::Whole;
}

int FrugalScreen::CountWrongPixels() {
    Batch batch(pixelsPerUnit);
    Renderer::Paint(batch);
    DrawAside(whole, batch);

    const Bitmap shown = screen.Read();
    const Bitmap right = whole.Read();
    int count = 0;
    for (int y = 0; y < right.Height(); ++y)
        for (int x = 0; x < right.Width(); ++x)
            count += std::memcmp(shown.Row(y) + x * 4, right.Row(y) + x * 4, 4) != 0;
    return count;
}

} // namespace orvane::test
