#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <vector>

namespace engine {

struct Vertex {
    glm::vec3 at;
    glm::vec2 uv;      // (0, 0) is the texture's bottom left corner
    glm::vec4 colour;  // the texture is multiplied by it; alpha apart, components may exceed 1
};

// Triangles: each three indices name the vertices of one.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;

    bool isEmpty() const { return indices.empty(); }
    void clear() {
        vertices.clear();
        indices.clear();
    }

    // Four corners in the order bottom left, top left, top right, bottom right.
    void addQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d);
    // An upright rectangle from its bottom left to its top right corner.
    void addRectangle(glm::vec2 min, glm::vec2 max, glm::vec2 uvMin, glm::vec2 uvMax,
                      const glm::vec4& colour);
};

}  // namespace engine
