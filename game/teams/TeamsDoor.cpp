#include "game/teams/TeamsDoor.h"

#include "game/teams/UITeamForNormal.h"

void OpenFreeTeamEditor(engine::Object& screen) {
    auto* team = screen.get<UITeamForNormal>();
    if (!team) return;
    team->SetupFreeEditor();
    team->ReOpen();
}
