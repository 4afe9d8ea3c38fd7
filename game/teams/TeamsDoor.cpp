/*
 * Callers need only engine::Object here, without pulling in the formation screens' headers.
 */
#include "game/teams/TeamsDoor.h"

#include "game/teams/UITeamForNormal.h"

bool OpenFreeTeamEditor(engine::Object& screen) {
    auto* team = screen.get<UITeamForNormal>();
    if (!team) return false;
    team->SetupFreeEditor();
    team->ReOpen();
    return true;
}
