/*
 * Gives the pages before a battle their screens and the team panel, reads the action points and
 * offers to refill them. A screen or panel that can't be had is logged and returned as null, so
 * callers must check.
 */
#include "game/quests/prepare/Preparing.h"

#include "game/lobby/LobbyMode.h"
#include "game/lobby/points/UIRecoverPoint.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/teams/UITeamForNormal.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace Preparing {

engine::Object* FetchScreen(const std::string& key) {
    // Outside the lobby this is null too, and ends in the same warning.
    engine::Object* screen = LobbyMode::instance() ? LobbyMode::instance()->OpenUIByConfig(key) : nullptr;
    if (!screen)
        engine::logWarning("Cannot find prefab at " + ConfigStringData::GetConfig(key + "_uiBundle") + "/" +
                           ConfigStringData::GetConfig(key + "_uiAsset"));
    return screen;
}

UITeamForNormal* FetchFormation() {
    auto* team = dynamic_cast<UITeamForNormal*>(UITeam::OpenTeamUI(false, "team"));
    if (!team) engine::logWarning("Cannot find script [UITeam]");
    return team;
}

int ActionPoints() {
    const std::shared_ptr<UserInfo>& profile = ClientData::instance().myProfile;
    // No profile counts as no points.
    return profile ? profile->GetActionPoint() : 0;
}

void AskForActionPoints(engine::Handler<> recovered) {
    // `recovered` is copied into the action, which runs after this call has returned.
    UIPopUp_::Open(
        Caption::Get("uipop_system"),
        Caption::Get("2_lobby_questInfo_restAPNotEnough") + "\n" + Caption::Get("2_lobby_recoverPoint_askAP"),
        [recovered] { UIRecoverPoint::Open(DefPointType::ap, recovered, -1, -1); }, UIPopUp_::Action());
}

}  // namespace Preparing
