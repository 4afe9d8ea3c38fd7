#pragma once

#include <array>
#include <glm/mat4x4.hpp>
#include <memory>

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace engine {

class RenderTexture;

// A rectangle that cuts off what lies outside it.
struct ClipRegion {
    // From the world into the rectangle, which reaches from (-1, -1) to (1, 1) there. This one cuts nothing.
    glm::mat4 fromWorld{0};
    // How wide the border is over which pictures fade out, as a part of half the rectangle's size.
    glm::vec2 softness{0, 0};

    // A rectangle in the space of a panel; `softness` in the same units.
    static ClipRegion of(const glm::mat4& panelToWorld, glm::vec2 centre, glm::vec2 size,
                         glm::vec2 softness = {0, 0});
    bool operator==(const ClipRegion&) const = default;
};

// Draws meshes, for one camera after the other. Neighbours that are painted alike become one draw call.
class Painter {
  public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;

    // `transform` leads from the mesh's space to the world; `tint` multiplies the colours of all vertices.
    void draw(const Mesh& mesh, const Material& material, const glm::mat4& transform,
              const glm::vec4& tint = glm::vec4(1));

    // Cuts off what the present drawable draws from now on. A panel inside another one also names the region
    // of that one.
    void clip(const ClipRegion& region, const ClipRegion& outer = {}) { clips = {region, outer}; }
    void unclip() { clips = {}; }

    int drawCalls() const { return calls; }  // since the frame began

    // -- For the cameras --
    void beginFrame() { calls = 0; }
    void begin(const glm::mat4& worldToClip, RenderTexture* target);  // nullptr: the screen
    void clear(const glm::vec4& colour);
    void end();

  private:
    using Clips = std::array<ClipRegion, 2>;
    class Programs;

    void sharpenTextures(const Mesh& mesh, const Material& paint, const glm::mat4& transform) const;
    void append(const Mesh& mesh, const glm::mat4& transform, const glm::vec4& tint);
    void flush();

    std::unique_ptr<Programs> programs;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;

    glm::mat4 camera{1};
    RenderTexture* target = nullptr;
    Clips clips;

    // What waits to become one draw call.
    Mesh batch;
    Material material;
    Clips batchClips;
    glm::vec2 uvMin{0}, uvMax{0};

    int calls = 0;
};

}  // namespace engine
