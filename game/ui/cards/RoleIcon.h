#pragma once

#include "engine/base/Fields.h"

// The icon of a character's role in battle, as the folders below game/cards see it.
class RoleIcon {
  public:
    virtual ~RoleIcon() = default;

    virtual void Show(int role) = 0;  // 0 attack, 1 defence, 2 heal

  private:
    INTERFACE(RoleIcon)
};
