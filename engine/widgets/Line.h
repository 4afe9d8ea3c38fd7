#pragma once

#include "engine/draw/Renderer.h"
#include "engine/motion/Tinted.h"

namespace engine {

// A straight line between two points in the object's space. It stands beside the panels, in its own sorting
// order, but is cut off and fades like the widgets of the panel above it.
class Line : public Renderer, public Tinted {
  public:
    glm::vec3 from{0, 0, 0};
    glm::vec3 to{0, 0, 0};
    float width = 4;

    float alpha() const override { return ownColour.a; }
    void setAlpha(float alpha) override { ownColour.a = alpha; }
    glm::vec4 colour() const override { return ownColour; }
    void setColour(const glm::vec4& colour) override { ownColour = colour; }

    void draw(Painter& painter) override;

  private:
    glm::vec4 ownColour{1, 1, 1, 1};

    FIELDS(Line, Renderer, from, to, width, (colour, ownColour))
};

}  // namespace engine
