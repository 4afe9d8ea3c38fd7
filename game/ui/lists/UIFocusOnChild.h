#pragma once

#include "game/ui/lists/UICentring.h"

// Brings a row to a fixed point, also once when it starts.
class UIFocusOnChild : public UICentring {
  public:
    glm::vec3 panelCenter{0, 0, 0};  // in the world

    void started() override;

  protected:
    glm::vec3 RestingPoint() const override { return panelCenter; }

  private:
    FIELDS(UIFocusOnChild, UICentring, panelCenter)
};
