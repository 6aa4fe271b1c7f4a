/*
 * Captures the rendered world as a bitmap, for reading single colours or saving as PNG. Picture
 * does both halves of a visual check: it saves the file and logs each blemish found in the same
 * snapshot.
 */
#include "tests/support/Picture.h"

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "tests/support/Blemishes.h"

#include <filesystem>
#include <fstream>

namespace orvane::test {

Snapshot::Snapshot() : bitmap(Renderer::Capture()) {}

Color Snapshot::At(Vec2 point) const {
    // Canvas y grows upwards and bitmap rows downwards, hence the minus. On a canvas of 100 by 60,
    // (10, 20) reads column 60, row 10.
    return bitmap.At(int(std::floor(canvasSize.x / 2 + point.x)), int(std::floor(canvasSize.y / 2 - point.y)));
}

void Snapshot::Save(std::string_view name) const {
    SavePicture(bitmap, name);
}

void SavePicture(const Bitmap& bitmap, std::string_view name) {
    const auto file = std::filesystem::path(ORVANE_SOURCE_DIR) / "build/pictures" / (std::string(name) + ".png");
    std::filesystem::create_directories(file.parent_path());
    std::ofstream stream;
    // Set before opening, so that a failed open throws as well as a failed write.
    stream.exceptions(std::ios::failbit | std::ios::badbit);
    stream.open(file, std::ios::binary);
    stream << bitmap.ToPng() << std::flush;
}

void Picture(std::string_view name) {
    const Snapshot picture;
    picture.Save(name);
    for (const std::string& blemish : FindBlemishes(picture)) Log::Error("{}.png: {}", name, blemish);
}

} // namespace orvane::test
