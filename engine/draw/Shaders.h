/*
 * Holds GLSL ES 3.00 sources as text; each stage needs `prelude` in front of it for the version,
 * the precision and `halfCanvas`. `quadVertex` serves both `quadFragment` and `maskedFragment` and
 * prepares the two tints once a vertex, which leaves `quadFragment` one texture read and little
 * arithmetic.
 */
#pragma once

// The programs of the graphics device. Without a graphics card every instruction runs once a pixel on the processor,
// so the common one is kept short.

namespace orvane::shaders {

// The version directive must open the source, so no line break may come before it.
inline constexpr const char* prelude = R"(#version 300 es
precision highp float;
const vec2 halfCanvas = vec2(667.0, 375.0);
)";

// For texels whose colour is already multiplied by alpha: black becomes `inDark`, white `inLight`.
// An `inDark.a` of 1 brings the resulting alpha to 0 but leaves the colour.
inline constexpr const char* quadVertex = R"(
layout(location = 0) in vec2 inPosition;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec4 inLight;
layout(location = 3) in vec4 inDark;
out vec2 position;
out vec2 uv;
flat out vec4 byColor;
flat out vec3 byAlpha;

void main() {
    position = inPosition;
    uv = inUv;
    byColor = vec4(inLight.rgb - inDark.rgb, inLight.a * (1.0 - inDark.a));
    byAlpha = inDark.rgb;
    gl_Position = vec4(inPosition / halfCanvas, 0.0, 1.0);
}
)";

// A white texel of alpha 0.5 gives 0.5 * (light - dark) + 0.5 * dark, that is 0.5 * light.
inline constexpr const char* quadFragment = R"(
uniform sampler2D picture;
in vec2 uv;
flat in vec4 byColor;
flat in vec3 byAlpha;
out vec4 result;

void main() {
    vec4 texel = texture(picture, uv);
    result = texel * byColor + vec4(texel.a * byAlpha, 0.0);
}
)";

inline constexpr const char* maskedFragment = R"(
uniform sampler2D picture;
uniform sampler2D mask;
uniform mat3x2 fromCanvas;
uniform vec2 size;
uniform vec4 margins; // Left, bottom, right, top.
uniform vec4 shares;
uniform vec4 area;
in vec2 position;
in vec2 uv;
flat in vec4 byColor;
flat in vec3 byAlpha;
out vec4 result;

vec2 Passed(vec2 place, vec2 start, vec2 extent) {
    return clamp((place - start) / max(extent, 0.001), 0.0, 1.0);
}

void main() {
    vec2 place = fromCanvas * vec3(position, 1.0);
    vec2 share = shares.xy * Passed(place, vec2(0.0), margins.xy) +
                 (1.0 - shares.xy - shares.zw) * Passed(place, margins.xy, size - margins.xy - margins.zw) +
                 shares.zw * Passed(place, size - margins.zw, margins.zw);
    vec2 inside = step(0.0, place) * step(place, size);
    float cover = texture(mask, mix(area.xy, area.zw, share)).a * inside.x * inside.y;
    vec4 texel = texture(picture, uv) * cover;
    result = texel * byColor + vec4(texel.a * byAlpha, 0.0);
}
)";

// One triangle that covers the canvas.
inline constexpr const char* filterVertex = R"(
out vec2 uv;

void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
)";

// The blur is 0 within the focus radius and full from twice that radius on: at radius 100, a
// distance of 150 gets half. The square root spreads the taps evenly over the disc's area.
inline constexpr const char* filterFragment = R"(
uniform sampler2D picture;
uniform float blur;
uniform vec3 focus; // Middle and radius.
uniform float saturation;
uniform vec4 tint;
in vec2 uv;
out vec4 result;

const int taps = 16;
const float goldenAngle = 2.39996;

void main() {
    vec4 color = vec4(0.0);
    if (blur > 0.0) {
        float away = distance((uv * 2.0 - 1.0) * halfCanvas, focus.xy);
        vec2 reach = blur * clamp(away / max(focus.z, 0.001) - 1.0, 0.0, 1.0) / (2.0 * halfCanvas);
        for (int tap = 0; tap < taps; ++tap) {
            float angle = float(tap) * goldenAngle;
            vec2 onDisc = vec2(cos(angle), sin(angle)) * sqrt((float(tap) + 0.5) / float(taps));
            color += textureLod(picture, uv + onDisc * reach, 0.0) / float(taps);
        }
    } else {
        color = textureLod(picture, uv, 0.0);
    }
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    result = vec4(mix(vec3(grey), color.rgb, saturation) * tint.rgb, color.a) * tint.a;
}
)";

} // namespace orvane::shaders
