/*
 * Keeps a picture of the canvas in a texture with a framebuffer around it. Drawing and reading go
 * through Select, which binds that framebuffer and leaves it bound. Each drawing method raises
 * Texture::changeCount, by which ScreenPicture learns that pixels changed although its batch still
 * names the same texture.
 */
#include "engine/draw/RenderTarget.h"

#include "engine/draw/Device.h"
#include "engine/draw/Texture.h"
#include "engine/scene/World.h"

#include <GLES3/gl3.h>

#include <cstring>

namespace orvane {

RenderTarget::RenderTarget(float pixelsPerUnit) {
    Device::Get();
    // At least one pixel, because a framebuffer can't be complete with an empty attachment.
    const auto pixels = [&](float units) { return std::max(int(std::lround(units * pixelsPerUnit)), 1); };
    texture = std::make_shared<Texture>(pixels(canvasSize.x), pixels(canvasSize.y));
    glGenFramebuffers(1, &framebuffer);
    Select();
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->Bind(), 0);
}

RenderTarget::~RenderTarget() {
    glDeleteFramebuffers(1, &framebuffer);
}

void RenderTarget::Draw(const Batch& batch, Color background) {
    ++Texture::changeCount;
    Device::Get().Draw(batch, Select(), background);
}

void RenderTarget::DrawFiltered(const RenderTarget& source, const FilterLook& look) {
    ++Texture::changeCount;
    Device::Get().DrawFiltered(*source.texture, look, Select());
}

void RenderTarget::DrawParts(const Batch& batch, std::span<const Rect> parts, Color background) {
    ++Texture::changeCount;
    Device::Get().DrawParts(batch, Select(), background, parts);
}

void RenderTarget::CopyTo(const Rect& pixels) const {
    const GLint left = GLint(pixels.min.x);
    const GLint bottom = GLint(pixels.min.y);
    const GLint width = GLint(pixels.Width());
    const GLint height = GLint(pixels.Height());
    const bool isStretched = width != texture->Width() || height != texture->Height();
    // Only the reading side is bound here: the copy goes to whatever framebuffer was selected for
    // drawing. At equal size GL_NEAREST copies pixel by pixel.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, texture->Width(), texture->Height(), left, bottom, left + width, bottom + height,
                      GL_COLOR_BUFFER_BIT, isStretched ? GL_LINEAR : GL_NEAREST);
}

Bitmap RenderTarget::Read() const {
    Select();
    const int width = texture->Width();
    const int height = texture->Height();
    Bitmap upsideDown(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.Row(0));
    Bitmap bitmap(width, height);
    // GL hands out the lowest row first, and the bitmap wants the highest: of 3 rows, row 0 comes
    // from row 2.
    for (int y = 0; y < height; ++y) std::memcpy(bitmap.Row(y), upsideDown.Row(height - 1 - y), std::size_t(width) * 4);
    return bitmap;
}

Rect RenderTarget::Select() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    return {{0, 0}, {float(texture->Width()), float(texture->Height())}};
}

} // namespace orvane
