/*
 * Gathers the rectangles of a panel's widgets into as few meshes as their overlaps allow. A build
 * starts with clear(), goes on with meshFor() for widget after widget in drawing order, and its
 * result can then be drawn in frame after frame. The batches below `used` form that result; those
 * above it keep their memory until add() empties one and takes it up again.
 */
#include "engine/widgets/PanelBatches.h"

#include <algorithm>
#include <ranges>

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
    // The batch is painted with its first widget's material and handler, so a newcomer has to
    // share both as well as the texture.
    return texture == other && first->material() == widget.material() && first->onRender == widget.onRender;
}

// Before each so many areas stands one around them: neighbours mostly come together, so few need a closer
// look.
static constexpr size_t groupSize = 32, groupStep = groupSize + 1;

// Entry 0 surrounds entries 1 to 32, entry 33 surrounds 34 to 65, and so on. A group that is
// missed is skipped whole.
bool PanelBatches::Batch::isHitBy(const Rect& area) const {
    if (!bounds.overlaps(area)) return false;
    const auto hits = [area](const Rect& other) {  // no branches: nobody could foretell them
        return (other.min.y < area.max.y) & (area.min.y < other.max.y) & (other.min.x < area.max.x) &
               (area.min.x < other.max.x);
    };
    for (size_t i = 0; i < areas.size(); i += groupStep)
        if (hits(areas[i]) &&
            std::ranges::any_of(areas | std::views::drop(i + 1) | std::views::take(groupSize), hits))
            return true;
    return false;
}

Mesh& PanelBatches::meshFor(const Widget& widget, const AssetPtr<Texture>& texture, const Rect& bounds) {
    Batch& batch = batchFor(widget, texture, bounds);
    batch.bounds = batch.areas.empty() ? bounds : batch.bounds.joined(bounds);
    // With 33 entries the first group is full: the new surrounding rectangle becomes entry 33 and
    // the area itself entry 34.
    if (batch.areas.size() % groupStep == 0) batch.areas.push_back(bounds);
    Rect& group = batch.areas[(batch.areas.size() - 1) / groupStep * groupStep];
    // Has to be done before the push_back() below, which may move the entries and leave `group`
    // dangling.
    group = group.joined(bounds);
    batch.areas.push_back(bounds);
    return batch.mesh;
}

PanelBatches::Batch& PanelBatches::batchFor(const Widget& widget, const AssetPtr<Texture>& texture,
                                            const Rect& bounds) {
    for (size_t i = used; i-- > 0;) {
        if (batches[i]->suits(widget, texture)) return *batches[i];
        // Asked after suits(), as a widget may join a batch that it overlaps. Going back beyond a
        // batch of another kind that it overlaps would draw it beneath that one.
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
        // Comes after the material is renewed, so the handler gets the current properties.
        if (batch.first->onRender) batch.first->onRender(batch.material);
        painter.draw(batch.mesh, batch.material, toWorld, {1, 1, 1, alpha});
    }
}

}  // namespace engine
