#pragma once

#include "game/events/arena/ArenaScreen.h"

// The arena of three groups against three. It lets in only a player with somebody in each group.
class UI3v3 : public ArenaScreen {
  private:
    Rules GetRules() const override;
    void Begin() override { CheckFirstTime(); }
    void FormationOpened(UITeamForNormal& formation) override;

    void CheckFirstTime();
    bool QueryIfTeamIsUsable();

    FIELDS(UI3v3, ArenaScreen)
};
