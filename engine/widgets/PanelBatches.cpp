#include "engine/widgets/PanelBatches.h"

#include <algorithm>

#include "engine/widgets/Widget.h"

namespace engine {

namespace {

Material paintOf(const Widget& widget, const AssetPtr<Texture>& texture) {
    Material material = widget.material() ? *widget.material() : Material();
    if (texture) material.mainTexture = texture;
    return material;
}

}  // namespace

void PanelBatches::clear() {
    used = 0;
}

bool PanelBatches::Batch::suits(const Widget& widget, const AssetPtr<Texture>& other) const {
    return texture == other && first->material() == widget.material() && first->onRender == widget.onRender;
}

bool PanelBatches::Batch::isHitBy(const Rect& area) const {
    return bounds.overlaps(area) &&
           std::ranges::any_of(areas, [&](const Rect& other) { return other.overlaps(area); });
}

Mesh& PanelBatches::meshFor(const Widget& widget, const AssetPtr<Texture>& texture, const Rect& bounds) {
    Batch& batch = batchFor(widget, texture, bounds);
    batch.bounds = batch.areas.empty() ? bounds : batch.bounds.joined(bounds);
    batch.areas.push_back(bounds);
    return batch.mesh;
}

PanelBatches::Batch& PanelBatches::batchFor(const Widget& widget, const AssetPtr<Texture>& texture,
                                            const Rect& bounds) {
    for (size_t i = used; i-- > 0;) {
        if (batches[i]->suits(widget, texture)) return *batches[i];
        if (batches[i]->isHitBy(bounds)) break;
    }
    return add(widget, texture);
}

PanelBatches::Batch& PanelBatches::add(const Widget& widget, const AssetPtr<Texture>& texture) {
    if (used == batches.size()) batches.push_back(std::make_unique<Batch>());
    Batch& batch = *batches[used++];
    batch.first = &widget;
    batch.texture = texture;
    batch.material = paintOf(widget, texture);
    batch.mesh.clear();
    batch.areas.clear();
    return batch;
}

void PanelBatches::draw(Painter& painter, const glm::mat4& toWorld, float alpha) {
    for (size_t i = 0; i < used; ++i) {
        Batch& batch = *batches[i];
        // Nobody tells the panel when a material's properties change.
        if (batch.first->material()) batch.material = paintOf(*batch.first, batch.texture);
        if (batch.first->onRender) batch.first->onRender(batch.material);
        painter.draw(batch.mesh, batch.material, toWorld, {1, 1, 1, alpha});
    }
}

}  // namespace engine
