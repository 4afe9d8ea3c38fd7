#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

// A number over a unit, or the word for a miss. It counts up, holds, rises and fades, and then destroys
// itself.
class DamageBoard : public engine::Component {
  public:
    engine::Ref<engine::Object> CriticalObject, FX;
    engine::Ref<engine::Label> Elemental, Damage, Miss;

    void Setup(int v);
    void SetupMiss();

    void frame() override;

  private:
    engine::Routine<> cycle();

    int targetNum = 1000;
    int currentNum = 0;

    FIELDS(DamageBoard, Component, CriticalObject, FX, Elemental, Damage, Miss)
};
