#pragma once

#include <vector>

#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"

namespace engine {

// What a widget looks like, in its object's space and at full alpha: a mesh for each texture, the lowest
// first.
class WidgetMesh {
  public:
    struct Part {
        AssetPtr<Texture> texture;
        Mesh mesh;
    };

    // How large one unit is on the screen: texts are drawn sharp for this size.
    float pixelsPerUnit = 1;

    Mesh& with(const AssetPtr<Texture>& texture);
    const std::vector<Part>& parts() const { return used; }
    void clear();

  private:
    std::vector<Part> used;
    std::vector<Part> spare;  // keep their memory for the next filling
};

}  // namespace engine
