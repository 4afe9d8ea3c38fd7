/*
 * Draws the line as a single quad, with the fade and the clipping of the panels above.
 */
#include "engine/widgets/Line.h"

#include <glm/geometric.hpp>

#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelList.h"

namespace engine {

void Line::draw(Painter& painter) {
    const glm::vec2 way = to - from;
    const float length = glm::length(way);
    // A line without length has no direction, and the division below needs one.
    if (length <= 0) return;
    // Half the width to either side: from (0, 0) to (10, 0) with width 4 it is (0, 2).
    const glm::vec3 side(glm::vec2(-way.y, way.x) / length * width * 0.5f, 0);
    glm::vec4 shown = ownColour;
    shown.a *= PanelList::alphaAbove(*object());

    Mesh mesh;
    mesh.addQuad({from - side, {0, 0}, shown}, {from + side, {0, 1}, shown}, {to + side, {1, 1}, shown},
                 {to - side, {1, 0}, shown});
    if (const Panel* panel = Panel::above(object())) panel->clip(painter);
    painter.draw(mesh, sharedMaterials.empty() || !sharedMaterials[0] ? Material() : *sharedMaterials[0],
                 object()->matrix());
}

}  // namespace engine
