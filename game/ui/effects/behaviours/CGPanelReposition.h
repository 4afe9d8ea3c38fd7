#pragma once

#include "engine/scene/Object.h"

// Moves its object to `Position` while another one is hidden, to take up the room that it leaves.
class CGPanelReposition : public engine::Component {
  public:
    engine::Ref<engine::Object> Sidechain;
    glm::vec3 Position{0};

    void started() override { designedPosition = object()->localPosition(); }
    void frame() override;

  private:
    glm::vec3 designedPosition{0};

    FIELDS(CGPanelReposition, Component, Sidechain, Position)
};
