/*
 * Connects the lobby's and the cards' hooks to the team screens, so it has to run before either is
 * used; without a screen, both return null.
 */
#include "game/teams/StartTeams.h"

#include "game/cards/CardHooks.h"
#include "game/lobby/LobbyHooks.h"
#include "game/teams/UITeamForNormal.h"

void StartTeams() {
    lobbyHooks.teams.OpenTeamUI = [](bool active, const std::string& teamUIType) {
        const UITeam* screen = UITeam::OpenTeamUI(active, teamUIType);
        return screen ? screen->object() : nullptr;
    };
    cardHooks.GetEditedTeam = [] {
        const UITeamForNormal* screen = UITeamForNormal::GetActiveUITeam();
        return screen ? screen->StoredTeam() : nullptr;
    };
}
