#pragma once

#include "engine/scene/Component.h"

// Silences the log of the whole process from the scene on that carries it.
class DisableLog : public engine::Component {
  public:
    void created() override;

  private:
    FIELDS(DisableLog, engine::Component)
};
