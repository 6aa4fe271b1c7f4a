/*
 * Opens the one graphics context of the process and draws batches of textured quads through it. A
 * batch takes the same path whether it fills the canvas or a few parts: clear, copy the backdrop,
 * upload the quads, then draw run by run, each run cut to its clip and split by mask and by
 * sampling. The methods share the state of the context, so they rely on the buffers staying bound
 * and on scissor and blending being off between calls. The framebuffer is chosen by whoever calls;
 * Present picks the window's.
 */
#include "engine/draw/Device.h"

#include "engine/base/Log.h"
#include "engine/draw/Batch.h"
#include "engine/draw/DriverMemory.h"
#include "engine/draw/Filter.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/Texture.h"
#include "engine/scene/World.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <bit>
#include <stdexcept>

namespace orvane {
namespace {

constexpr int indicesPerQuad = 6;

// A stage that does not compile makes the link fail, so the one check of the link reports either
// problem; the program's number is returned in any case.
GLuint Link(const char* vertexSource, const char* fragmentSource) {
    const GLuint program = glCreateProgram();
    for (const auto& [kind, source] :
         {std::pair{GL_VERTEX_SHADER, vertexSource}, {GL_FRAGMENT_SHADER, fragmentSource}}) {
        const GLuint shader = glCreateShader(kind);
        const char* parts[] = {shaders::prelude, source};
        glShaderSource(shader, 2, parts, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) {
        char problem[1024] = "";
        glGetProgramInfoLog(program, sizeof problem, nullptr, problem);
        Log::Error("The graphics driver refuses a shader: {}", problem);
    }
    return program;
}

// The vertex buffer must be bound before this, since glVertexAttribPointer ties each attribute to
// the buffer bound at that moment.
void DescribeVertices() {
    const auto describe = [](GLuint location, GLint count, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    describe(0, 2, GL_FLOAT, offsetof(Vertex, position));
    describe(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    describe(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, light));
    describe(3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, dark));
}

void SetViewport(const Rect& pixels) {
    glViewport(GLint(pixels.min.x), GLint(pixels.min.y), GLsizei(pixels.Width()), GLsizei(pixels.Height()));
}

// Canvas points have their origin in the middle, so x = 0 becomes the share 0.5 of the viewport.
// Rounding the edges instead of the size makes two areas with a common edge meet without a gap:
// edges at 10.4 and 20.6 pixels give 10 and 21, a width of 11.
void SetScissor(const Rect& clip, const Rect& viewport) {
    const auto pixel = [&](Vec2 point) {
        const Vec2 at = viewport.At({point.x / canvasSize.x + 0.5f, point.y / canvasSize.y + 0.5f});
        return std::pair{GLint(std::lround(at.x)), GLint(std::lround(at.y))};
    };
    const auto [left, bottom] = pixel(clip.min);
    const auto [right, top] = pixel(clip.max);
    glScissor(left, bottom, right - left, top - bottom);
}

// How the picture of a quad is to be sampled.
enum class Sampling { Any, Nearest, Smooth };

// Where each pixel of the picture falls on one of the screen, smoothing changes nothing, but takes the processor twice
// as long. For a small one a change of state would cost more.
Sampling SamplingOf(const std::array<Vertex, 4>& quad, const Texture& texture, const Rect& viewport) {
    const auto& [start, right, end, left] = quad;
    const Vec2 scale{viewport.Width() / canvasSize.x, viewport.Height() / canvasSize.y};
    const Vec2 from = (start.position + canvasSize / 2) * scale;
    const Vec2 size = (end.position - start.position) * scale;
    const Vec2 texels{float(texture.Width()), float(texture.Height())};
    const Vec2 texelFrom = start.uv * texels;
    const Vec2 texelSize = (end.uv - start.uv) * texels;
    const auto areNear = [](float one, float other) { return std::abs(one - other) < 0.002f; };
    const auto isWhole = [&](Vec2 point) {
        return areNear(point.x, std::round(point.x)) && areNear(point.y, std::round(point.y));
    };
    const bool isUpright = right.position == Vec2{end.position.x, start.position.y} &&
                           left.position == Vec2{start.position.x, end.position.y};
    // Sizes are compared without their sign, so a mirrored picture can still count as pixel for
    // pixel.
    if (!isUpright || !isWhole(from) || !isWhole(texelFrom) || !areNear(std::abs(size.x), std::abs(texelSize.x)) ||
        !areNear(std::abs(size.y), std::abs(texelSize.y)))
        return Sampling::Smooth;
    // At exactly 64 by 64 pixels it is worth a change of state; 32 by 32 is left to its neighbours
    // in DrawAlike.
    return std::abs(size.x * size.y) < 64 * 64 ? Sampling::Any : Sampling::Nearest;
}

// SDL falls back on these when it finds no display.
bool IsBlind(std::string_view driver) {
    return driver == "offscreen" || driver == "dummy" || driver == "evdev";
}

} // namespace

Device& Device::Get() {
    if (current) return *current;
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // Nobody would hear the "quit" event that SDL makes of Ctrl+C.
    // Override priority beats a driver named in the environment, so this path does not open a
    // window on a display.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    const auto device = Open("", false);
    if (!device) throw std::runtime_error("Cannot draw offscreen: " + device.error());
    return **device;
}

// Must come before the first Get() in a process that wants a window, for Get() opens an offscreen
// device and the kind never changes. The title counts only for the call that opens.
std::expected<Device*, std::string> Device::OpenOnDisplay(const std::string& title) {
    if (current && !current->isOnDisplay) return std::unexpected("the graphics device draws offscreen already");
    if (current) return current;
    return Open(title, true);
}

std::expected<Device*, std::string> Device::Open(const std::string& title, bool onDisplay) {
    [[maybe_unused]] const DriverMemory driverMemory{};
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return std::unexpected(SDL_GetError());
    // Taking the text by value copies SDL's message before the shutdown, which matches the
    // SDL_InitSubSystem above.
    const auto fail = [](std::string problem) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return std::unexpected(std::move(problem));
    };
    // SDL falls back on a driver that shows nothing; only whoever asks for it by name wants that.
    if (onDisplay && IsBlind(SDL_GetCurrentVideoDriver()) && !SDL_GetHint(SDL_HINT_VIDEODRIVER))
        return fail("there is no display");

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);
    // Quads cover each other in the order they are drawn, so no depth buffer is needed.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const Vec2 size = onDisplay ? canvasSize : Vec2{1, 1};
    const Uint32 flags = onDisplay ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN;
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x),
                                          int(size.y), SDL_WINDOW_OPENGL | flags);
    if (!window || !SDL_GL_CreateContext(window)) return fail(SDL_GetError());
    SDL_GL_SetSwapInterval(0);
    return current = new Device(window, onDisplay);
}

Device::Device(SDL_Window* window, bool isOnDisplay)
    : window(window),
      isOnDisplay(isOnDisplay),
      quadProgram(Link(shaders::quadVertex, shaders::quadFragment)),
      maskedProgram(Link(shaders::quadVertex, shaders::maskedFragment)),
      filterProgram(Link(shaders::filterVertex, shaders::filterFragment)) {
    GLuint buffers[2];
    glGenBuffers(2, buffers);
    // Both buffers stay bound from here on: Upload fills whatever is bound and binds nothing
    // itself.
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    DescribeVertices();
    // While bound, a sampler overrides the texture's own filter and wrap settings, so one texture
    // can be drawn both ways.
    glGenSamplers(1, &nearestSampler);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glSamplerParameteri(nearestSampler, filter, GL_NEAREST);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glSamplerParameteri(nearestSampler, wrap, GL_CLAMP_TO_EDGE);
    // For premultiplied colours: half-opaque white (0.5) over 0.4 gives 0.5 + 0.5 * 0.4 = 0.7.
    // With an alpha of 0 the same 0.5 is added in full and gives 0.9, so light can be added
    // without another blend function.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DITHER);
}

void Device::Draw(const Batch& batch, const Rect& viewport, Color background) {
    SetViewport(viewport);
    glClearColor(background.r, background.g, background.b, background.a);
    // Heeds no viewport: with the scissor off, the whole framebuffer is cleared.
    glClear(GL_COLOR_BUFFER_BIT);
    if (const RenderTarget* backdrop = batch.Backdrop()) backdrop->CopyTo(viewport);
    const Rect canvas{-canvasSize / 2, canvasSize / 2};
    DrawQuads(batch, viewport, std::span(&canvas, 1));
}

// The parts must not overlap: a quad is drawn once in each, and a translucent one would blend
// twice where they do.
void Device::DrawParts(const Batch& batch, const Rect& viewport, Color background, std::span<const Rect> parts) {
    SetViewport(viewport);
    glClearColor(background.r, background.g, background.b, background.a);
    glEnable(GL_SCISSOR_TEST); // Copying heeds it too.
    for (const Rect& part : parts) {
        SetScissor(part, viewport);
        glClear(GL_COLOR_BUFFER_BIT);
        if (const RenderTarget* backdrop = batch.Backdrop()) backdrop->CopyTo(viewport);
    }
    DrawQuads(batch, viewport, parts);
}

void Device::DrawQuads(const Batch& batch, const Rect& viewport, std::span<const Rect> parts) {
    Upload(batch);
    // Before the first quad: writing to a texture that is in use would make the driver finish drawing first.
    for (const std::shared_ptr<Texture>& texture : batch.HiddenTextures()) texture->Bind();
    if (!batch.HiddenTextures().empty()) Texture::MakeSparePage(); // Nobody sees the cover stand still.
    for (const Batch::Run& run : batch.Runs()) run.texture->Bind();

    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    // Runs hold consecutive quads: runs of 3 and 2 quads own quads 0 to 2 and 3 to 4.
    std::size_t first = 0;
    for (const Batch::Run& run : batch.Runs()) {
        run.texture->Bind();
        const std::size_t end = first + run.quads;
        std::vector<Rect> plain;
        std::vector<Rect> masked; // Takes several times as long.
        for (const Rect& shown : run.shown.empty() ? std::span(&run.clip, 1) : std::span(run.shown)) {
            for (const Rect& part : parts) {
                const Rect area = part.Intersection(shown);
                if (area.IsEmpty()) continue;
                // Where the mask is solid the cheaper program is enough, and the rest goes to the
                // masked one. With an area from 0 to 100 and a solid part from 20 to 80, the
                // middle is drawn plain.
                plain.push_back(run.mask ? area.Intersection(run.mask->solid) : area);
                if (run.mask) AddAround(area, run.mask->solid, masked);
            }
        }
        glUseProgram(quadProgram);
        DrawAlike(batch.Quads(), first, end, *run.texture, viewport, plain);
        if (!masked.empty()) {
            glUseProgram(maskedProgram);
            UseMask(*run.mask);
            DrawAlike(batch.Quads(), first, end, *run.texture, viewport, masked);
        }
        first = end;
    }
    // Otherwise a nearest sampler could stay in force for DrawFiltered.
    glBindSampler(0, 0);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    if (const GLenum error = glGetError()) Log::ErrorOnce(fmt::format("OpenGL reports error {:#x}", error));
}

// Cuts the quads into stretches of one sampling, each a single draw call per area. Any joins what
// surrounds it: Any, Nearest, Any, Smooth becomes a stretch of three drawn with nearest and one
// drawn smoothly. The first quad of a stretch sets its sampling, so a stretch is never empty and
// the loop ends.
void Device::DrawAlike(std::span<const std::array<Vertex, 4>> quads, std::size_t first, std::size_t end,
                       const Texture& texture, const Rect& viewport, std::span<const Rect> areas) {
    for (std::size_t next = first; first < end; first = next) {
        Sampling sampling = Sampling::Any;
        for (; next < end; ++next) {
            const Sampling wanted = SamplingOf(quads[next], texture, viewport);
            if (sampling == Sampling::Any) sampling = wanted;
            if (wanted != Sampling::Any && wanted != sampling) break;
        }
        glBindSampler(0, sampling == Sampling::Nearest ? nearestSampler : 0);
        const Rect bounds = BoundsOf(quads.subspan(first, next - first));
        for (const Rect& area : areas) {
            // Drops empty areas as well, such as the solid part of a mask that misses the run's
            // clip.
            if (area.Intersection(bounds).IsEmpty()) continue;
            SetScissor(area, viewport);
            // The offset is in bytes: a stretch from quad 2 starts at 2 * 6 * 4 = 48.
            glDrawElements(GL_TRIANGLES, GLsizei(next - first) * indicesPerQuad, GL_UNSIGNED_INT,
                           reinterpret_cast<const void*>(first * indicesPerQuad * sizeof(GLuint)));
        }
    }
}

void Device::Upload(const Batch& batch) {
    const auto& quads = batch.Quads();
    // Fresh storage each time, so the driver need not wait for draws that still read the old
    // vertices.
    glBufferData(GL_ARRAY_BUFFER, std::span(quads).size_bytes(), quads.data(), GL_STREAM_DRAW);
    if (quads.size() <= indexedQuads) return;

    // The index pattern is the same for any batch, so the buffer is rewritten just to grow, and by
    // powers of two to make that rare: 300 quads make room for 512.
    indexedQuads = std::bit_ceil(quads.size());
    std::vector<GLuint> indices;
    // Two triangles share the diagonal from the first to the third corner; the second quad gets 4,
    // 5, 6, 4, 6, 7.
    for (GLuint first = 0; first < indexedQuads * 4; first += 4)
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(indices).size_bytes(), indices.data(), GL_STATIC_DRAW);
}

// The masked program has to be in use already, as glUniform writes to the current program.
void Device::UseMask(const MaskShape& mask) {
    const auto uniform = [this](const char* name) { return glGetUniformLocation(maskedProgram, name); };
    const auto& [x, y, origin] = mask.fromCanvas;
    const float matrix[] = {x.x, x.y, y.x, y.y, origin.x, origin.y};
    const Rect& area = mask.region.area;
    glUniformMatrix3x2fv(uniform("fromCanvas"), 1, GL_FALSE, matrix);
    glUniform2f(uniform("size"), mask.size.x, mask.size.y);
    glUniform4f(uniform("margins"), mask.margins.left, mask.margins.bottom, mask.margins.right, mask.margins.top);
    glUniform4f(uniform("shares"), mask.shares.left, mask.shares.bottom, mask.shares.right, mask.shares.top);
    glUniform4f(uniform("area"), area.min.x, area.min.y, area.max.x, area.max.y);
    glUniform1i(uniform("mask"), 1);
    glActiveTexture(GL_TEXTURE1);
    mask.region.texture->Bind();
    // Without this, the next run's picture would be bound to the mask's unit.
    glActiveTexture(GL_TEXTURE0);
}

// DrawQuads leaves blending off, so the result replaces what was there instead of covering it.
void Device::DrawFiltered(Texture& picture, const FilterLook& look, const Rect& viewport) {
    const auto uniform = [this](const char* name) { return glGetUniformLocation(filterProgram, name); };
    SetViewport(viewport);
    glUseProgram(filterProgram);
    glUniform1f(uniform("blur"), look.blur);
    glUniform3f(uniform("focus"), look.focus.x, look.focus.y, look.focusRadius);
    glUniform1f(uniform("saturation"), look.saturation);
    glUniform4f(uniform("tint"), look.tint.r, look.tint.g, look.tint.b, look.tint.a);
    picture.Bind();
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void Device::Present(const Batch& batch, const Rect& viewport) {
    // Draw goes to whichever framebuffer is bound, so the window's has to be chosen first.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    Draw(batch, viewport, Color{0, 0, 0});
    SDL_GL_SwapWindow(window);
}

// Tells by the name: llvmpipe and softpipe are Mesa's software renderers, and any other name
// counts as a card.
bool Device::HasGraphicsCard() const {
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return !renderer.contains("llvmpipe") && !renderer.contains("softpipe");
}

void Device::Finish() {
    glFinish();
}

} // namespace orvane
