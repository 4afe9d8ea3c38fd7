/*
 * Outlines a figure with a child object whose renderer reads the same skeleton but uses copies of
 * its materials with an outline shader. CreateOutline() makes the child or shows the one that is
 * there, then renews its materials and sorting. CloseOutLine() just hides it, ready for the next
 * time. The child is found by its name, so both calls must be given the same one.
 */
#include "game/ui/figures/SpineOutlineHelper.h"

#include "engine/base/Log.h"
#include "game/foundation/SceneHelpers.h"

namespace SpineOutlineHelper {

namespace {

constexpr int OUTLINE_LAYER = 9;
const std::string OUTLINE_SHADER = "Skeleton/Outline";

// Looks for the child first, so repeated calls do not pile up outlines. Offset and layer are set
// at creation and left alone on reuse.
engine::Object& shownChild(engine::Object& source, const std::string& name) {
    engine::Object* outline = source.child(name);
    if (!outline) {
        outline = engine::createObject(name, &source);
        outline->setLocalPosition({0, 0, 0.01f});
        outline->layer = OUTLINE_LAYER;
    }
    outline->setActive(true);
    return *outline;
}

std::shared_ptr<engine::Material> outlineOf(const engine::Material& source, const glm::vec4& colour,
                                            float width) {
    // Works on a copy, since the figure itself must go on drawing with its own shader.
    auto material = std::make_shared<engine::Material>(source);
    material->name += "_Outline";
    material->setShader(OUTLINE_SHADER);
    material->setColour("_OutlineColor", colour);
    material->setFloat("_OutlineWidth", width);
    material->setKeyword("_OUTLINE_FILL_INSIDE");
    return material;
}

}  // namespace

void CreateOutline(engine::Skeleton* sourceSkeleton, const glm::vec4& outlineColor, float outlineWidth,
                   const std::string& outlineObjectName) {
    if (!sourceSkeleton) return;
    engine::Object& outline = shownChild(*sourceSkeleton->object(), outlineObjectName);
    if (!sourceSkeleton->pose()) return;
    if (!engine::Shader::find(OUTLINE_SHADER)) {
        engine::logError("[SpineOutlineHelper] there is no shader " + OUTLINE_SHADER);
        // Without its shader the outline cannot be drawn, so the child goes too, even one from an
        // earlier call.
        return outline.destroy();
    }
    const engine::Renderer& source = sourceSkeleton->renderer();
    std::vector<std::shared_ptr<engine::Material>> materials;
    for (const auto& material : source.sharedMaterials)
        if (material) materials.push_back(outlineOf(*material, outlineColor, outlineWidth));

    auto* renderer = outline.getOrAdd<engine::SkeletonRenderer>();
    renderer->source = sourceSkeleton;
    renderer->setMaterials(std::move(materials));
    renderer->sortingLayer = source.sortingLayer;
    // One step below the figure: at order 5 its outline gets 4 and is drawn behind it.
    renderer->sortingOrder = source.sortingOrder - 1;
}

void CloseOutLine(engine::Skeleton* sourceSkeleton, const std::string& outlineObjectName) {
    if (sourceSkeleton) MiscUtilities::SwitchState(sourceSkeleton->object()->child(outlineObjectName), false);
}

}  // namespace SpineOutlineHelper
