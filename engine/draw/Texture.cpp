#include "engine/draw/Texture.h"

#include "engine/draw/DriverMemory.h"

#include <GLES3/gl3.h>

namespace orvane {

Texture::~Texture() {
    if (name) glDeleteTextures(1, &name);
}

void Texture::Write(int x, int y, Bitmap bitmap) {
    ++changeCount;
    ++writeCount;
    if (bitmap.Width() == width && bitmap.Height() == height) waiting.clear(); // It covers them.
    waiting.push_back({x, y, std::move(bitmap)});
}

unsigned Texture::Bind() {
    const bool isNew = name == 0;
    if (isNew) glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    if (isNew) {
        [[maybe_unused]] const DriverMemory driverMemory{};
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    for (const auto& [x, y, bitmap] : waiting)
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, bitmap.Width(), bitmap.Height(), GL_RGBA, GL_UNSIGNED_BYTE,
                        bitmap.Row(0));
    waiting.clear();
    return name;
}

} // namespace orvane
