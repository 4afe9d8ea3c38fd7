#pragma once

#include "game/teams/AutoTeam.h"

class ExpeditionSelector;

// Fills the team of the selected errand with the most experienced cards that may go.
class AutoTeamForExpedition : public AutoTeam {
  public:
    void BtnClick();

  private:
    engine::Ref<ExpeditionSelector> expeditionSelector;

    FIELDS(AutoTeamForExpedition, AutoTeam, expeditionSelector)
    ACTIONS(BtnClick)
};
