/*
 * Pieces shader programs together from a common vertex stage and a fragment stage built around the
 * material's own text, keeps them by key, and sets OpenGL up to paint with them. use() has to
 * select the program before it sets uniforms, as these go to the program in use. Colours are
 * multiplied by their alpha in the vertex stage, and the blending at the end of use() counts on
 * that.
 */
#include "engine/draw/Programs.h"

#include <GLES3/gl3.h>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

#include "engine/draw/AmbientLight.h"

namespace engine {

namespace {

// The version must be the very first text of a shader, so the string begins on this line. Each
// clip matrix maps its region to -1 to 1, and clipPlace carries the place in both regions.
constexpr const char* vertexText = R"(#version 300 es
layout(location = 0) in vec3 vertexAt;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColour;
uniform mat4 camera;
uniform mat4 clips[2];
uniform vec4 textureArea;
uniform vec4 _Color;
out vec2 uv;
out vec4 tint;
out vec4 clipPlace;
void main() {
    vec4 at = vec4(vertexAt, 1);
    gl_Position = camera * at;
    uv = vertexUv * textureArea.xy + textureArea.zw;
    tint = vertexColour * _Color;
    tint.rgb *= tint.a;
    clipPlace = vec4((clips[0] * at).xy, (clips[1] * at).xy);
}
)";

// Has no version line of its own: link() gets it with the version and the macros already in front.
constexpr const char* fragmentStart = R"(
precision highp float;
in vec2 uv;
in vec4 tint;
in vec4 clipPlace;
out vec4 pixel;
uniform sampler2D _MainTex;
uniform vec4 softness;
uniform vec4 ambient;
vec4 texel(vec2 at) { return texture(_MainTex, at); }
)";

// Each edge fades over its softness: with 0.5, a place at 0.75 gives (1 - 0.75) / 0.5 = 0.5, and
// from 1 outwards nothing is left. The four factors are multiplied, so being outside either region
// hides the pixel.
constexpr const char* fragmentEnd = R"(
#ifdef HAS_SubClipTex
uniform sampler2D _SubClipTex;
#endif
void main() {
    vec4 inside = clamp((1.0 - abs(clipPlace)) / softness, 0.0, 1.0);
    float clip = inside.x * inside.y * inside.z * inside.w;
#ifdef HAS_SubClipTex
    clip *= texture(_SubClipTex, clipPlace.xy * 0.5 + 0.5).a;
#endif
    pixel = paint() * clip;
}
)";

unsigned compile(GLenum kind, const std::string& text) {
    const unsigned shader = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint works = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &works);
    if (works) return shader;
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("a shader can't be compiled: ") + message);
}

unsigned link(const std::string& fragmentText) {
    const unsigned vertex = compile(GL_VERTEX_SHADER, vertexText);
    const unsigned fragment = compile(GL_FRAGMENT_SHADER, fragmentText);
    const unsigned program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    // Attached shaders are only marked here; OpenGL frees them together with the program.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    return program;
}

// A division by it gives a hard edge.
constexpr float NO_SOFTNESS = 1e-5f;

}  // namespace

const Painter::Programs::Program& Painter::Programs::programFor(const Material& material) {
    std::string macros;
    for (const std::string& keyword : material.keywords) macros += "#define " + keyword + "\n";
    // A texture named _SubClipTex defines HAS_SubClipTex, which switches on its part of the
    // fragment text.
    for (const auto& [name, texture] : material.textures) macros += "#define HAS" + name + "\n";
    // A program remembers its values: one that a material leaves unset must not come from another material.
    std::string key = material.shaderName() + "\n" + macros;
    // Only names enter the key, so materials that differ merely in these values share a program.
    for (const auto& [name, colour] : material.colours) key += name + " ";
    for (const auto& [name, number] : material.floats) key += name + " ";
    // Growing an unordered_map doesn't move its values, so the returned reference outlasts later
    // insertions.
    const auto [entry, isNew] = compiled.try_emplace(key);
    Program& program = entry->second;
    if (!isNew) return program;

    program.number = link("#version 300 es\n" + macros + fragmentStart +
                          std::string(material.shader().paint) + fragmentEnd);
    // A uniform that the shader doesn't use gives -1, which the calls that set uniforms silently
    // ignore.
    const auto place = [&](const char* name) { return glGetUniformLocation(program.number, name); };
    program.camera = place("camera");
    program.clips = place("clips");
    program.softness = place("softness");
    program.textureArea = place("textureArea");
    program.colour = place("_Color");
    program.ambient = place("ambient");
    return program;
}

void Painter::Programs::use(const Material& material, const glm::mat4& camera, const Clips& clips,
                            bool repeats) {
    const Program& program = programFor(material);
    glUseProgram(program.number);
    glUniformMatrix4fv(program.camera, 1, GL_FALSE, glm::value_ptr(camera));
    // Copied side by side, because OpenGL reads both matrices from one address.
    const glm::mat4 regions[] = {clips[0].fromWorld, clips[1].fromWorld};
    glUniformMatrix4fv(program.clips, 2, GL_FALSE, glm::value_ptr(regions[0]));
    const glm::vec4 softness(clips[0].softness, clips[1].softness);
    glUniform4fv(program.softness, 1, glm::value_ptr(glm::max(softness, glm::vec4(NO_SOFTNESS))));
    glUniform4f(program.textureArea, material.textureScale.x, material.textureScale.y,
                material.textureOffset.x, material.textureOffset.y);
    glUniform4fv(program.ambient, 1, glm::value_ptr(ambientLight()));
    // White is the default, which the loop below replaces if the material has a _Color. Left at
    // its initial zero, the uniform would make everything invisible.
    glUniform4f(program.colour, 1, 1, 1, 1);

    const auto place = [&](const std::string& name) {
        return glGetUniformLocation(program.number, name.c_str());
    };
    for (const auto& [name, value] : material.colours) glUniform4fv(place(name), 1, glm::value_ptr(value));
    for (const auto& [name, value] : material.floats) glUniform1f(place(name), value);
    // Unit 0 is kept for _MainTex, whose sampler starts out at 0 and isn't set by name here.
    int unit = 1;
    for (const auto& [name, texture] : material.textures) {
        glUniform1i(place(name), unit);
        bindTexture(unit++, texture.get(), repeats);
    }
    bindTexture(0, material.mainTexture.get(), repeats);

    // The source factor is one since alpha is already multiplied in: half-transparent red (0.5, 0,
    // 0, 0.5) over white gives (1, 0.5, 0.5).
    glBlendFunc(GL_ONE, material.shader().blending == Blending::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
}

void Painter::Programs::bindTexture(int unit, Texture* texture, bool repeats) {
    glActiveTexture(GL_TEXTURE0 + unit);  // first, since a texture that is uploaded now binds itself
    // White stands in for an absent texture, as multiplying by it leaves the tint unchanged.
    glBindTexture(GL_TEXTURE_2D, (texture ? texture : &white)->handle());
    // Wrapping belongs to the texture and not to the draw call, so it is set at each binding in
    // case the last use differed.
    const GLint wrap = repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

}  // namespace engine
