#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Painter.h"
#include "engine/widgets/Rect.h"

namespace engine {

class Widget;

// The meshes that a panel hands to the painter. Widgets come in drawing order; each joins an earlier one that
// is painted alike if nothing that it overlaps lies between, so that a screen full of pictures and texts
// takes few draw calls.
class PanelBatches {
  public:
    void clear();
    Mesh& meshFor(const Widget& widget, const AssetPtr<Texture>& texture, const Rect& bounds);
    void draw(Painter& painter, const glm::mat4& toWorld, float alpha);
    size_t size() const { return used; }

  private:
    struct Batch {
        const Widget* first = nullptr;
        AssetPtr<Texture> texture;
        Material material;
        Mesh mesh;
        std::vector<Rect> areas;
        Rect bounds;

        bool suits(const Widget& widget, const AssetPtr<Texture>& other) const;
        bool isHitBy(const Rect& area) const;
    };

    Batch& batchFor(const Widget& widget, const AssetPtr<Texture>& texture, const Rect& bounds);
    Batch& add(const Widget& widget, const AssetPtr<Texture>& texture);

    std::vector<std::unique_ptr<Batch>> batches;  // those beyond `used` wait to be used again
    size_t used = 0;
};

}  // namespace engine
