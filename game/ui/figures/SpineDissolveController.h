#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

// Lets a figure crumble away; clips and timelines move `animationValue` from -50 (whole) to 30 (gone).
class SpineDissolveController : public engine::Component {
  public:
    glm::vec4 color{0, 0, 0, 1};  // of the crumbling edge
    float broken = 10;            // how fine the flakes are
    float animationValue = -50;
    float disappear = 20;                                      // how wide the edge is
    std::vector<std::shared_ptr<engine::Material>> materials;  // those of the renderer, if there is one

    void SetAnimationValue(float value) { animationValue = value; }

    void enabled() override;
    void frame() override;

  private:
    void fetchMaterials();

    FIELDS(SpineDissolveController, engine::Component, color, broken, animationValue, disappear, materials)
    ACTIONS(SetAnimationValue)
};
