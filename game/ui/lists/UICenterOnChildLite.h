#pragma once

#include "game/ui/lists/UICentring.h"

// Centres a row, but never scrolls beyond the edges of the content, which lies around the panel's origin.
class UICenterOnChildLite : public UICentring {
  public:
    glm::vec2 limit{0, 0};  // how far from the origin a row is still centred exactly; zero: measured once

  protected:
    glm::vec3 RestingPoint() const override;
    glm::vec2 Limited(glm::vec2 child) override;

  private:
    FIELDS(UICenterOnChildLite, UICentring, limit)
};
