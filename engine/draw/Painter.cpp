/*
 * Gathers meshes into batches and draws them with OpenGL. begin() sets the camera and the target;
 * draw() drops what is out of sight, sharpens textures and appends the vertices, already moved
 * into the world, so that meshes with different transforms can share a call. flush() sends the
 * batch when paint or clipping changes and at end(). The batch doesn't remember its camera, so
 * end() must come before the next begin().
 */
#include "engine/draw/Painter.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cstddef>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

#include "engine/base/Device.h"
#include "engine/draw/Programs.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/RenewableTexture.h"

namespace engine {

namespace {

// The offset counts from the start of the buffer bound to GL_ARRAY_BUFFER at this moment, so that
// must be bound first.
void describe(unsigned attribute, int parts, size_t offset) {
    glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(attribute, parts, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                          reinterpret_cast<const void*>(offset));
}

template <class T>
void send(GLenum buffer, const std::vector<T>& data) {
    // Allots the buffer anew each time, so the driver needn't wait for earlier draws that still
    // read the old data.
    glBufferData(buffer, static_cast<GLsizeiptr>(data.size() * sizeof(T)), data.data(), GL_STREAM_DRAW);
}

// Whether a side of a triangle is longer on the screen than in a texture of this size.
bool enlarges(const Mesh& mesh, glm::vec2 texels, const glm::mat4& toClip, glm::vec2 screen) {
    constexpr float unnoticed = 1.05f;
    // Clip space is 2 wide, hence half the screen. The place is relative to the centre, which
    // doesn't matter for distances.
    const auto pixelOf = [&](const Vertex& vertex) {
        const glm::vec4 clip = toClip * glm::vec4(vertex.at, 1);
        return glm::vec2(clip) / clip.w * screen / 2.f;
    };
    for (size_t i = 0; i < mesh.indices.size(); ++i) {
        const Vertex& from = mesh.vertices[mesh.indices[i]];
        // The third corner leads back to the first: index 5 is paired with 3. With the tolerance,
        // a side of 100 texels counts as enlarged above 106 pixels.
        const Vertex& to = mesh.vertices[mesh.indices[i % 3 == 2 ? i - 2 : i + 1]];
        if (glm::distance(pixelOf(from), pixelOf(to)) >
            glm::length((to.uv - from.uv) * texels) * unnoticed + 1)
            return true;
    }
    return false;
}

// Whether all of it lies beyond the same side of the screen.
bool isOutOfSight(const Mesh& mesh, const glm::mat4& toClip) {
    // One bit for each side, kept only while all vertices so far lie beyond it. A mesh with one
    // vertex off to the left and another above gives 0001 & 1000 = 0 and is drawn, even if none of
    // it shows.
    unsigned sides = 0b1111;
    for (const Vertex& vertex : mesh.vertices) {
        const glm::vec4 at = toClip * glm::vec4(vertex.at, 1);
        sides &= (at.x < -at.w) | (at.x > at.w) << 1 | (at.y < -at.w) << 2 | (at.y > at.w) << 3;
        if (sides == 0) return false;
    }
    return true;
}

// While its pixels are still being made, a picture isn't seen at all.
bool isExpected(const AssetPtr<Texture>& texture) {
    auto* renewable = dynamic_cast<RenewableTexture*>(texture.get());
    return renewable && renewable->handle() == 0;
}

bool expectsPictures(const Material& paint, const Dictionary<std::string, AssetPtr<Texture>>& others) {
    return isExpected(paint.mainTexture) ||
           std::ranges::any_of(others, [](const auto& entry) { return isExpected(entry.second); });
}

}  // namespace

ClipRegion ClipRegion::of(const glm::mat4& panelToWorld, glm::vec2 centre, glm::vec2 size,
                          glm::vec2 softness) {
    // Keeps a panel without width or height from dividing by zero.
    const glm::vec2 half = glm::max(size / 2.f, glm::vec2(1e-6f));
    const glm::mat4 shrink = glm::scale(glm::mat4(1), glm::vec3(1.f / half, 1));
    const glm::mat4 move = glm::translate(glm::mat4(1), glm::vec3(-centre, 0));
    // Applied from right to left: world to panel, centre to the origin, half the size to 1. In a
    // panel 200 wide around x = 50, the edge at 150 becomes 1, and a softness of 10 becomes 0.1.
    return {shrink * move * glm::inverse(panelToWorld), softness / half};
}

Painter::Painter() : programs(std::make_unique<Programs>()) {
    glGenVertexArrays(1, &vertexArray);
    // Bound before the rest, because it records the index buffer and the attributes set below.
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    describe(0, 3, offsetof(Vertex, at));
    describe(1, 2, offsetof(Vertex, uv));
    describe(2, 4, offsetof(Vertex, colour));
}

// Defined here because Programs is only declared in the header, and unique_ptr needs the whole
// type to delete it.
Painter::~Painter() = default;

void Painter::begin(const glm::mat4& worldToClip, RenderTexture* into) {
    camera = worldToClip;
    target = into;
    if (target) {
        target->begin();
    } else {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, device().screenSize.x, device().screenSize.y);
    }
    glBindVertexArray(vertexArray);
    // The vertex array brings back its index buffer, but not this binding.
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glEnable(GL_BLEND);
}

void Painter::clear(const glm::vec4& colour) {
    // The screen is always cleared opaque. In a texture the colour is multiplied by alpha, as
    // pictures are: (1, 0.5, 0, 0.5) clears to (0.5, 0.25, 0, 0.5).
    const float alpha = target ? colour.a : 1;
    glClearColor(colour.r * alpha, colour.g * alpha, colour.b * alpha, alpha);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Painter::end() {
    // First of all, while the material is still set and the target not yet finished.
    flush();
    material = Material();  // lets go of its textures
    unclip();
    if (target) target->finish();
}

void Painter::draw(const Mesh& mesh, const Material& paint, const glm::mat4& transform,
                   const glm::vec4& tint) {
    // Comes before the sharpening, so that meshes out of sight don't cost texture detail.
    if (mesh.isEmpty() || isOutOfSight(mesh, camera * transform)) return;
    sharpenTextures(mesh, paint, transform);
    if (expectsPictures(paint, paint.textures)) return;
    // Only neighbours are joined, so the order of drawing is kept. The batch holds copies of
    // material and clips, and later changes by the caller don't reach it.
    if (batch.isEmpty() || !(clips == batchClips) || !material.paintsLike(paint)) {
        flush();
        material = paint;
        batchClips = clips;
    }
    append(mesh, transform, tint);
}

// Raises detail step by step until the main texture is fine enough for this mesh or complete. Each
// sharpen() must raise detail(), or the loops wouldn't end.
void Painter::sharpenTextures(const Mesh& mesh, const Material& paint, const glm::mat4& transform) const {
    for (const auto& [name, texture] : paint.textures)
        while (texture && texture->detail() < 1) texture->sharpen();  // only the shader knows their size
    Texture* texture = paint.mainTexture.get();
    while (texture && texture->detail() < 1) {
        // The parts of an atlas turn and lie between pixels; their lines stay crisp with some to spare.
        const float spare = texture->shrinksSmoothly ? 1 : 1.25f;
        // The texels there are now, less the spare: 1000 at detail 0.5 count as 400 in an atlas.
        const glm::vec2 texels = glm::vec2(texture->size()) * texture->detail() * paint.textureScale / spare;
        if (!enlarges(mesh, texels, camera * transform, target ? target->size() : device().screenSize))
            return;
        texture->sharpen();
    }
}

void Painter::append(const Mesh& mesh, const glm::mat4& transform, const glm::vec4& tint) {
    const auto first = static_cast<uint32_t>(batch.vertices.size());
    const glm::vec3 right(transform[0]), up(transform[1]), ahead(transform[2]), start(transform[3]);
    batch.vertices.resize(first + mesh.vertices.size());
    // Taken after resize, which may move the vertices.
    Vertex* out = &batch.vertices[first];
    for (const Vertex& vertex : mesh.vertices) {
        // Leaves out the matrix's last row, so a transform may move, turn, scale or shear but not
        // project.
        out->at = right * vertex.at.x + up * vertex.at.y + ahead * vertex.at.z + start;
        out->uv = vertex.uv;
        out->colour = vertex.colour * tint;
        // The bounds start at 0 for each batch, so they always include (0, 0).
        uvMin = glm::min(uvMin, vertex.uv);
        uvMax = glm::max(uvMax, vertex.uv);
        ++out;
    }
    const size_t firstIndex = batch.indices.size();
    batch.indices.resize(firstIndex + mesh.indices.size());
    uint32_t* index = &batch.indices[firstIndex];
    for (const uint32_t vertex : mesh.indices) *index++ = first + vertex;
}

void Painter::flush() {
    if (batch.isEmpty()) return;
    // A texture repeats if any place in it lies beyond its edge.
    const glm::vec2 a = uvMin * material.textureScale + material.textureOffset;
    const glm::vec2 b = uvMax * material.textureScale + material.textureOffset;
    // A negative scale swaps the ends: scale -1 with offset 1 turns 0..1 into 1..0, which still
    // doesn't repeat.
    const glm::vec2 least = glm::min(a, b), most = glm::max(a, b);
    constexpr float edge = 1e-3f;
    const bool repeats = least.x < -edge || least.y < -edge || most.x > 1 + edge || most.y > 1 + edge;

    // Uses batchClips, since `clips` may already belong to the next mesh.
    programs->use(material, camera, batchClips, repeats);
    send(GL_ARRAY_BUFFER, batch.vertices);
    send(GL_ELEMENT_ARRAY_BUFFER, batch.indices);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indices.size()), GL_UNSIGNED_INT, nullptr);
    ++calls;
    batch.clear();
    uvMin = glm::vec2(0);
    uvMax = glm::vec2(0);
}

}  // namespace engine
