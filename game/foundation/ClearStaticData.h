#pragma once

#include "engine/scene/Component.h"

// Puts what outlives scenes back to its beginning when a scene starts that carries it, so that the scene sees
// no leftovers of an earlier visit.
class ClearStaticData : public engine::Component {
  public:
    void started() override;

  private:
    FIELDS(ClearStaticData, engine::Component)
};
