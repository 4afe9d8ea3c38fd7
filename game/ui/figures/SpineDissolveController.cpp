#include "game/ui/figures/SpineDissolveController.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"

void SpineDissolveController::fetchMaterials() {
    if (auto* skeleton = object()->get<engine::Skeleton>()) skeleton->pose();  // brings its material
    if (auto* renderer = object()->get<engine::Renderer>()) materials = renderer->materials();
    std::erase(materials, nullptr);
}

void SpineDissolveController::enabled() {
    fetchMaterials();
    for (const auto& material : materials) {
        material->setShader("2D_Shader_Light");
        material->setTexture("Texture2D_34D24D17", material->mainTexture);
        material->setColour("Color_A6905F15", color);
        material->setFloat("_broken", broken);
        material->setFloat("_Disappear", disappear);
        material->setFloat("_animation", animationValue);
    }
}

void SpineDissolveController::frame() {
    fetchMaterials();
    for (const auto& material : materials) material->setFloat("_animation", animationValue);
}
