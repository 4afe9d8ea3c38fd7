/*
 * Collects a widget's geometry in one mesh per texture, and reuses emptied parts for the next
 * filling.
 */
#include "engine/widgets/WidgetMesh.h"

#include <utility>

namespace engine {

// The returned reference lasts only until another texture adds a part, as the vector may then move
// its contents.
Mesh& WidgetMesh::with(const AssetPtr<Texture>& texture) {
    for (Part& part : used)
        if (part.texture == texture) return part.mesh;
    if (spare.empty()) spare.emplace_back();
    used.push_back(std::move(spare.back()));
    spare.pop_back();
    used.back().texture = texture;
    return used.back().mesh;
}

void WidgetMesh::clear() {
    for (Part& part : used) {
        part.texture = nullptr;
        part.mesh.clear();
        spare.push_back(std::move(part));
    }
    used.clear();
}

}  // namespace engine
