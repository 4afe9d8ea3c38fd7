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
    // From the world into the rectangle, which reaches from (-1, -1) to (1, 1) there.
    glm::mat4 fromWorld{1};
    // How wide the border is over which pictures fade out, as a part of half the rectangle's size.
    glm::vec2 softness{0, 0};

    // A rectangle in the space of a panel; `softness` in the same units.
    static ClipRegion of(const glm::mat4& panelToWorld, glm::vec2 centre, glm::vec2 size,
                         glm::vec2 softness = {0, 0});
    bool operator==(const ClipRegion&) const = default;
};

// Draws meshes for one camera after the other. Neighbours that are painted alike become one draw call.
class Painter {
  public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;

    // `transform` leads from the mesh's space to the world; `tint` multiplies the colours of all vertices.
    void draw(const Mesh& mesh, const Material& material, const glm::mat4& transform,
              const glm::vec4& tint = glm::vec4(1));

    // Cut off all that is drawn from now on, until the drawable that asked for it is done. A region inside
    // another one names both.
    void clip(const ClipRegion& region);
    void clip(const ClipRegion& outer, const ClipRegion& inner);
    void unclip();

    int drawCalls() const { return calls; }  // since the frame began

    // -- For the cameras --
    void beginFrame() { calls = 0; }
    void begin(const glm::mat4& worldToClip, RenderTexture* target, glm::ivec2 size);
    void clear(const glm::vec4& colour);
    void end();

  private:
    class Programs;

    void flush();
    void bindState(const Material& material);

    struct Clips {
        std::array<ClipRegion, 2> regions;
        int count = 0;
        bool operator==(const Clips&) const = default;
    };

    std::unique_ptr<Programs> programs;
    glm::mat4 camera{1};
    RenderTexture* target = nullptr;

    // What waits to become one draw call.
    Mesh batch;
    Material material;
    Clips clips, batchClips;
    bool repeats = false;

    int calls = 0;
};

}  // namespace engine
