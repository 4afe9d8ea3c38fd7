/*
 * Builds rectangles from four new vertices and two triangles that share the diagonal from first to
 * third corner.
 */
#include "engine/draw/Mesh.h"

namespace engine {

void Mesh::addQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
    // Taken before the insertion: after 4 vertices, the new indices are 4, 5, 6, 4, 6, 7.
    const auto first = static_cast<uint32_t>(vertices.size());
    vertices.insert(vertices.end(), {a, b, c, d});
    indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Mesh::addRectangle(glm::vec2 min, glm::vec2 max, glm::vec2 uvMin, glm::vec2 uvMax,
                        const glm::vec4& colour) {
    addQuad({{min.x, min.y, 0}, uvMin, colour}, {{min.x, max.y, 0}, {uvMin.x, uvMax.y}, colour},
            {{max.x, max.y, 0}, uvMax, colour}, {{max.x, min.y, 0}, {uvMax.x, uvMin.y}, colour});
}

}  // namespace engine
