/*
 * Adds up frame time, and once it exceeds playSpeed moves on one cell by scaling and shifting the
 * texture of the renderer's first material.
 */
#include "game/ui/effects/decoration/AnimatedUV.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void AnimatedUV::frame() {
    life += engine::time().frameTime;
    if (life <= playSpeed) return;
    // What exceeds playSpeed is dropped, so a long frame still turns only one cell.
    life = 0;
    const glm::ivec2 cells(std::max(width, 1), std::max(height, 1));
    if (++count >= cells.x * cells.y) {
        if (!isLoop) return object()->destroy();
        count = 0;
    }
    ShowCell(cells);
}

void AnimatedUV::ShowCell(glm::ivec2 cells) {
    if (!renderer) renderer = object()->get<engine::Renderer>();
    if (!renderer || renderer->materials().empty() || !renderer->materials().front()) return;
    engine::Material& material = *renderer->materials().front();
    material.textureScale = 1.0f / glm::vec2(cells);
    // Offsets count rows from the bottom: in a sheet of 4 by 2, count 5 gives (0.25, 0).
    material.textureOffset = glm::vec2(count % cells.x, cells.y - 1 - count / cells.x) / glm::vec2(cells);
}
