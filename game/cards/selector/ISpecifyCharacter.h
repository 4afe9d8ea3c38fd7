#pragma once

#include "engine/base/Fields.h"

// A page that can be shown for one character.
class ISpecifyCharacter {
  public:
    virtual ~ISpecifyCharacter() = default;

    virtual void SpecifyCharacterID(int id) = 0;  // of the origin card; the page shows itself

  private:
    INTERFACE(ISpecifyCharacter)
};
