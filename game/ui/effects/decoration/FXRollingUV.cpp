/*
 * Adds up an offset from frame time and writes it to one material of the renderer beside it.
 */
#include "game/ui/effects/decoration/FXRollingUV.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void FXRollingUV::lateFrame() {
    // Runs before the checks, so the offset goes on growing while the renderer is disabled.
    uvOffset += uvAnimationRate * engine::time().frameTime;
    auto* renderer = object()->get<engine::Renderer>();
    if (!renderer || !renderer->isEnabled()) return;
    if (OverwriteOrderLayer) renderer->sortingOrder = OrderLayer;

    const auto& materials = renderer->materials();
    if (materialIndex < 0 || materialIndex >= std::ssize(materials) || !materials[materialIndex]) return;
    if (textureName == "_MainTex") materials[materialIndex]->textureOffset = uvOffset;
}
