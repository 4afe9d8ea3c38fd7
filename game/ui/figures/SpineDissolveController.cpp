/*
 * Gives the materials of the object's renderer a dissolve shader when the component is enabled,
 * then passes the animated value on in each frame. Both steps collect the materials anew, so the
 * list follows what the renderer holds at that moment.
 */
#include "game/ui/figures/SpineDissolveController.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"

void SpineDissolveController::fetchMaterials() {
    if (auto* skeleton = object()->get<engine::Skeleton>()) skeleton->pose();  // brings its material
    if (auto* renderer = object()->get<engine::Renderer>()) materials = renderer->materials();
    // The loops over the materials use them without a null check.
    std::erase(materials, nullptr);
}

void SpineDissolveController::enabled() {
    fetchMaterials();
    for (const auto& material : materials) {
        material->setShader("Skeleton/Dissolve");
        // The figure's own picture serves as the dissolve pattern too.
        material->setTexture("_DissolveTexture", material->mainTexture);
        material->setColour("_EdgeColor", color);
        material->setFloat("_broken", broken);
        material->setFloat("_Disappear", disappear);
        material->setFloat("_animation", animationValue);
    }
}

void SpineDissolveController::frame() {
    fetchMaterials();
    // A changed color, broken or disappear is not sent here; it takes effect at the next
    // enabled().
    for (const auto& material : materials) material->setFloat("_animation", animationValue);
}
