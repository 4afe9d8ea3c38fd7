#pragma once

#include <glm/vec4.hpp>

#include "engine/base/Fields.h"

namespace engine {

// What has a colour and can be faded: widgets, panels, skeletons. Alpha is the colour's fourth part; what
// knows no colour has only that.
class Tinted {
  public:
    virtual ~Tinted() = default;

    virtual float alpha() const = 0;
    virtual void setAlpha(float alpha) = 0;
    virtual glm::vec4 colour() const { return {1, 1, 1, alpha()}; }
    virtual void setColour(const glm::vec4& colour) { setAlpha(colour.a); }

  private:
    INTERFACE(Tinted)
};

}  // namespace engine
