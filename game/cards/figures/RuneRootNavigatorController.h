#pragma once

#include "game/cards/figures/NavigatorController.h"

// Picks the guide of the rune screen among the player's characters, by the sum of their bonds.
class RuneRootNavigatorController : public engine::Component {
  public:
    engine::Ref<NavigatorController> navigator;

    // The lines of the level that a sum of bonds reaches. Each line is tested against the level reached so
    // far.
    static Rows<CharLinesInformation> LinesForBond(Rows<CharLinesInformation> lines, int64_t bond);

    void enabled() override;

  private:
    FIELDS(RuneRootNavigatorController, engine::Component, navigator)
};
