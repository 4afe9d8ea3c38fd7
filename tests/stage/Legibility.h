#pragma once

#include <glm/vec3.hpp>
#include <string>

namespace engine {
class Label;
class Widget;
}  // namespace engine

// The sprite or picture that is seen at this point of the world: the frontmost one, or the one that `widget`
// stands on. Whatever lets much shine through doesn't count.
const engine::Widget* groundAt(const glm::vec3& point, const engine::Widget* widget = nullptr);

// Whether a text that is shown can be read at arm's length on a phone: what is wrong with it, or nothing.
std::string hardToRead(const engine::Label& label);
