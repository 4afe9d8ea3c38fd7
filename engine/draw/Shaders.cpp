// All shaders. Each defines `vec4 paint()`, the colour of a pixel multiplied by its alpha, out of these:
//
//     uv, texel(uv)     place in the main texture; its colour there, white without a texture
//     tint              colour of the mesh and the material's _Color, multiplied by its alpha
//     ambient           light that falls on everything
//     any property      by its name, declared as a uniform
//
// A keyword of the material, and HAS and the name of each further texture that it sets, are defined as
// macros.
#include "engine/draw/Shader.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {

constexpr std::string_view plain = R"(
vec4 paint() { return texel(uv) * tint; }
)";

constexpr std::string_view colourOnly = R"(
vec4 paint() { return tint; }
)";

// The silhouette, widened by _OutlineWidth pixels of the texture.
constexpr std::string_view skeletonOutline = R"(
uniform vec4 _OutlineColor;
uniform float _OutlineWidth;
vec4 paint() {
    vec2 texelSize = _OutlineWidth / vec2(textureSize(_MainTex, 0));
    float inside = texel(uv).a;
    float near = inside;
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 0.5235988;
        near = max(near, texel(uv + vec2(cos(angle), sin(angle)) * texelSize).a);
    }
    near = smoothstep(0.45, 0.9, near);  // shadows and glows get none
#ifndef _OUTLINE_FILL_INSIDE
    near *= 1.0 - inside;
#endif
    return vec4(_OutlineColor.rgb, 1) * _OutlineColor.a * near * tint.a;
}
)";

// From whole (_animation -50) to gone (30), in flakes: _broken is their number, _Disappear the width of the
// glowing edge.
constexpr std::string_view dissolve = R"(
uniform sampler2D _DissolveTexture;
uniform vec4 _EdgeColor;
uniform float _broken, _Disappear, _animation;
float random(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }
float noise(vec2 at) {
    vec2 cell = floor(at), part = smoothstep(0.0, 1.0, fract(at));
    return mix(mix(random(cell), random(cell + vec2(1, 0)), part.x),
               mix(random(cell + vec2(0, 1)), random(cell + vec2(1, 1)), part.x), part.y);
}
vec4 paint() {
    vec4 colour = texture(_DissolveTexture, uv) * tint;
    colour.rgb *= ambient.rgb;
    float whole = mix(_Disappear - 50.0, 30.0, noise(uv * max(_broken, 1.0))) - _animation;
    float glow = 1.0 - clamp(whole / max(_Disappear, 0.001), 0.0, 1.0);
    colour.rgb = mix(colour.rgb, _EdgeColor.rgb * colour.a, glow);
    return whole > 0.0 ? colour : vec4(0);
}
)";

constexpr std::array shaders{
    Shader{"Widget", Blending::Normal, plain},
    Shader{"Additive", Blending::Additive, plain},
    Shader{"Custom/ScreenFade2", Blending::Normal, colourOnly},
    Shader{"Custom/TextureFade", Blending::Normal, plain},
    Shader{"Skeleton/Outline", Blending::Normal, skeletonOutline},
    Shader{"Skeleton/Dissolve", Blending::Normal, dissolve},
};

}  // namespace

const Shader* Shader::find(std::string_view name) {
    const auto found = std::ranges::find(shaders, name, &Shader::name);
    return found == shaders.end() ? nullptr : &*found;
}

const Shader& Shader::ofWidgets() {
    return shaders.front();
}

}  // namespace engine
