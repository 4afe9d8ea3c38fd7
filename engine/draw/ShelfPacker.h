#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

namespace engine {

// Finds places for rectangles in a larger one, in rows of similar height. A free pixel stays between them.
class ShelfPacker {
  public:
    explicit ShelfPacker(glm::ivec2 size) : size(size) {}

    std::optional<glm::ivec2> place(glm::ivec2 rectangle);  // none if there is no room left

  private:
    struct Shelf {
        int top, height, used;
    };

    glm::ivec2 size;
    std::vector<Shelf> shelves;
};

}  // namespace engine
