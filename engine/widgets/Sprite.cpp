/*
 * Draws one picture of an atlas, whole or in part. Setters that find a real difference call
 * changed(), and fill() builds the geometry from the current state. A partial round fill is a fan
 * from addRound(); a partial straight one is the complete frame from addFrame(), trimmed
 * afterwards by cut(), so its borders are not squeezed as the amount falls.
 */
#include "engine/widgets/Sprite.h"

#include <algorithm>
#include <utility>

#include "engine/widgets/Shapes.h"
#include "engine/widgets/Theme.h"

namespace engine {

namespace {

// Cuts what lies outside of `kept` off the upright rectangles from `first` on.
void cut(Mesh& mesh, size_t first, const Rect& kept) {
    // Four vertices make a rectangle, with opposite corners at 0 and 2. Those two are copied
    // because the loop overwrites them while their old values are still needed.
    for (size_t i = first; i + 4 <= mesh.vertices.size(); i += 4) {
        const Vertex low = mesh.vertices[i], high = mesh.vertices[i + 2];
        const glm::vec2 size = glm::max(glm::vec2(high.at - low.at), glm::vec2(1e-6f));
        for (size_t corner = i; corner < i + 4; ++corner) {
            Vertex& vertex = mesh.vertices[corner];
            const glm::vec2 at = glm::clamp(glm::vec2(vertex.at), kept.min, kept.max);
            vertex.at = {at, vertex.at.z};
            // The texture is cut along with the shape: a rectangle from 0 to 100 cut at 60 ends at
            // 60 per cent of its uv range. One that lies wholly outside collapses to no area.
            vertex.uv = glm::mix(low.uv, high.uv, glm::clamp((at - glm::vec2(low.at)) / size, 0.0f, 1.0f));
        }
    }
}

}  // namespace

const AssetPtr<Atlas>& Sprite::usedAtlas() const {
    return ownAtlas ? ownAtlas : Theme::current().atlas;
}

const AtlasFrame* Sprite::picture() const {
    const AssetPtr<Atlas>& atlas = usedAtlas();
    return atlas ? atlas->find(ownName) : nullptr;
}

void Sprite::setAtlas(AssetPtr<Atlas> atlas) {
    if (atlas == ownAtlas) return;
    ownAtlas = std::move(atlas);
    changed();
}

void Sprite::setSpriteName(std::string name) {
    if (name == ownName) return;
    ownName = std::move(name);
    changed();
}

void Sprite::sizeToPicture() {
    if (const AtlasFrame* found = picture()) setSize(glm::round(found->size));
}

void Sprite::setFillAmount(float amount) {
    // Clamped before the comparison, so 1.5 on a full sprite changes nothing.
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(ownFill, amount) != amount) changed();
}

void Sprite::setFillDirection(FillDirection direction) {
    if (std::exchange(ownDirection, direction) != direction) changed();
}

void Sprite::setFillsBackwards(bool backwards) {
    if (std::exchange(isBackwards, backwards) != backwards) changed();
}

void Sprite::fill(WidgetMesh& into) {
    const AtlasFrame* found = picture();
    if (!found || ownFill <= 0) return;
    Mesh& mesh = into.with(usedAtlas()->texture);
    const glm::vec4 tint(glm::vec3(colour()), 1);
    Rect rect = shownRect();
    if (ownDirection == FillDirection::Round && ownFill < 1) {
        Rect uv{found->uvMin, found->uvMax};
        // Swapping x in both the place and the uv keeps the picture unmirrored, while the hand now
        // runs anticlockwise.
        if (isBackwards) {
            std::swap(rect.min.x, rect.max.x);
            std::swap(uv.min.x, uv.max.x);
        }
        addRound(mesh, uv, rect, ownFill, tint);
        return;
    }
    // The mesh may already hold other vertices; cut() must leave those before this index alone.
    const size_t first = mesh.vertices.size();
    addFrame(mesh, *found, rect, tint);
    if (ownFill >= 1) return;
    const int axis = ownDirection == FillDirection::Horizontal ? 0 : 1;
    // With a width of 200 and an amount of 0.25, 50 units stay, at the left or, backwards, at the
    // right.
    const float length = rect.size()[axis] * ownFill;
    if (isBackwards)
        rect.min[axis] = rect.max[axis] - length;
    else
        rect.max[axis] = rect.min[axis] + length;
    cut(mesh, first, rect);
}

}  // namespace engine
