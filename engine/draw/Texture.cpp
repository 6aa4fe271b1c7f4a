/*
 * Queues written bitmaps in memory and sends them to OpenGL in `Bind`, which makes the texture on
 * first use. Textures of an atlas page's size are taken from a small pool when it holds one, and
 * the destructor gives them back while there is room. `Bind` and `MakeSparePage` need a current GL
 * context, and so may the destruction of a texture that has been bound.
 */
#include "engine/draw/Texture.h"

#include "engine/draw/AtlasPage.h"
#include "engine/draw/DriverMemory.h"

#include <GLES3/gl3.h>

namespace orvane {
namespace {

constexpr std::size_t mostSpare = 1; // A scene seldom takes more than one in mid-play.

// Of the size of an atlas page, which scenes take and give back all the time.
std::vector<GLuint>& SparePages() {
    // Never destroyed, so that a texture that dies during static destruction still finds the pool.
    static std::vector<GLuint>& pages = *new std::vector<GLuint>;
    return pages;
}

bool IsPage(int width, int height) {
    return width == AtlasPage::side && height == AtlasPage::side;
}

GLuint Make(int width, int height) {
    [[maybe_unused]] const DriverMemory driverMemory{};
    GLuint name;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    // This storage has a fixed size and a single level, so only a texture of equal size can reuse
    // it, and the filters must not ask for mipmaps.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return name;
}

} // namespace

Texture::~Texture() {
    if (!name) return;
    if (IsPage(width, height) && SparePages().size() < mostSpare)
        SparePages().push_back(name);
    else
        glDeleteTextures(1, &name);
}

void Texture::MakeSparePage() {
    if (SparePages().size() < mostSpare) SparePages().push_back(Make(AtlasPage::side, AtlasPage::side));
}

void Texture::Write(int x, int y, Bitmap bitmap) {
    ++changeCount;
    ++writeCount;
    if (bitmap.Width() == width && bitmap.Height() == height) waiting.clear(); // It covers them.
    waiting.push_back({x, y, std::move(bitmap)});
}

unsigned Texture::Bind() {
    if (!name && IsPage(width, height) && !SparePages().empty()) {
        name = SparePages().back();
        SparePages().pop_back();
    }
    if (!name) name = Make(width, height);
    glBindTexture(GL_TEXTURE_2D, name);
    // In the order of writing, so that the later patch wins where two overlap.
    for (const auto& [x, y, bitmap] : waiting)
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, bitmap.Width(), bitmap.Height(), GL_RGBA, GL_UNSIGNED_BYTE,
                        bitmap.Row(0));
    waiting.clear();
    return name;
}

} // namespace orvane
