#pragma once

#include "engine/base/Fields.h"

namespace engine {

// An interface for components beside a drawable that may hide everything behind it. What is hidden isn't
// drawn.
class Cover {
  public:
    virtual ~Cover() = default;
    virtual bool hidesAllBehind() const = 0;

  private:
    INTERFACE(Cover)
};

}  // namespace engine
