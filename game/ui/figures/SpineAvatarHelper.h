#pragma once

#include "game/ui/figures/SpineSkinHelper.h"

// Dresses the avatar's battle figure, whose skins begin with the number of the gender.
class SpineAvatarHelper : public SpineSkinHelper {
  public:
    int Gender = 0;

  private:
    std::vector<std::string> skinNames() const override;

    FIELDS(SpineAvatarHelper, SpineSkinHelper, Gender)
};
