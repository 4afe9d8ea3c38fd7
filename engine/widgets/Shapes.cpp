/*
 * Appends the triangles of two kinds of picture to a mesh: a frame in up to nine pieces, and a
 * sector that grows clockwise. For the frame, the same division is applied to positions and to
 * texture coordinates, so that piece and picture match by index. The sector is a fan around the
 * centre whose rim follows the edge of the rectangle instead of a circle.
 */
#include "engine/widgets/Shapes.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace engine {

namespace {

// The four lines that divide a length into border, middle, border.
std::array<float, 4> divided(float min, float max, float low, float high) {
    // Borders of 20 and 20 in a length of 30 get the scale 0.75: each becomes 15 and the middle
    // has no length. The small minimum avoids a division by zero without borders.
    const float scale = std::min(1.0f, (max - min) / std::max(low + high, 1e-6f));
    return {min, min + low * scale, max - high * scale, max};
}

// Where the hand at a part of the round leaves a square from (-1, -1) to (1, 1).
glm::vec2 onEdge(float part) {
    // Sine for x and cosine for y start at the top and run clockwise. A part of 0.125 is 45
    // degrees, which the division by the larger side stretches to the corner (1, 1).
    const float angle = part * glm::two_pi<float>();
    const glm::vec2 hand(std::sin(angle), std::cos(angle));
    return hand / std::max(std::abs(hand.x), std::abs(hand.y));
}

}  // namespace

void addFrame(Mesh& mesh, const AtlasFrame& frame, const Rect& rect, const glm::vec4& colour) {
    const Border& border = frame.border;
    if (border.isEmpty()) {
        mesh.addRectangle(rect.min, rect.max, frame.uvMin, frame.uvMax, colour);
        return;
    }
    const glm::vec2 uvPerUnit = (frame.uvMax - frame.uvMin) / frame.size;
    const auto x = divided(rect.min.x, rect.max.x, border.left, border.right);
    const auto y = divided(rect.min.y, rect.max.y, border.bottom, border.top);
    const auto u =
        divided(frame.uvMin.x, frame.uvMax.x, border.left * uvPerUnit.x, border.right * uvPerUnit.x);
    const auto v =
        divided(frame.uvMin.y, frame.uvMax.y, border.bottom * uvPerUnit.y, border.top * uvPerUnit.y);
    // Pieces without extent are skipped, such as the middle of a frame that had to shrink.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[column] < x[column + 1] && y[row] < y[row + 1])
                mesh.addRectangle({x[column], y[row]}, {x[column + 1], y[row + 1]}, {u[column], v[row]},
                                  {u[column + 1], v[row + 1]}, colour);
}

void addRound(Mesh& mesh, const Rect& uv, const Rect& rect, float part, const glm::vec4& colour) {
    const auto vertex = [&](glm::vec2 place) {
        const glm::vec2 at = place * 0.5f + 0.5f;
        return Vertex{glm::vec3(rect.at(at), 0), uv.at(at), colour};
    };
    const auto centre = static_cast<uint32_t>(mesh.vertices.size());
    mesh.vertices.push_back(vertex({0, 0}));
    mesh.vertices.push_back(vertex({0, 1}));
    // Each step adds a triangle up to the next corner or to the hand, if that comes first. A part
    // of 0.3 gives two triangles, ending at 0.125 and 0.3; the stop at 1 closes the round at the
    // top.
    for (float corner : {0.125f, 0.375f, 0.625f, 0.875f, 1.0f}) {
        mesh.vertices.push_back(vertex(onEdge(std::min(corner, part))));
        const auto last = static_cast<uint32_t>(mesh.vertices.size() - 1);
        mesh.indices.insert(mesh.indices.end(), {centre, last - 1, last});
        if (corner >= part) return;
    }
}

}  // namespace engine
