#pragma once

#include "game/lobby/commands/OpenLobbyUIButton.h"

// The hub's button to the arenas, and the doors behind it.
class OpenLobbyUIButton_arena : public OpenLobbyUIButton {
  public:
    static int arenaAccountLv();  // from which a player may join a guild, and so has a choice of arenas
    static void OpenArenaUI();

    void OpenArena() { OpenArenaUI(); }
    void OpenArenaLayer2(int type);  // a CampaignInfo::Type

  private:
    FIELDS(OpenLobbyUIButton_arena, OpenLobbyUIButton)
    ACTIONS(OpenArena, OpenArenaLayer2)
};
