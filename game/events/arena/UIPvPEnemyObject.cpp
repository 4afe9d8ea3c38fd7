/*
 * Fills a rival's row and lets the player leaf through the groups of the defending team. Setup
 * looks the rival up, takes the map and the team, and starts at group 0. Next moves the index, and
 * UpdateRepresentList draws the group it points at, which needs the player data from Setup.
 */
#include "game/events/arena/UIPvPEnemyObject.h"

#include "engine/base/Text.h"
#include "game/events/EventScreens.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

bool UIPvPEnemyObject::Setup(const CampaignInfo& campaignInfo, const BattleEnemyData& info,
                             EnterPVPCallback click, EnterPVPCallback press) {
    playerData = ClientData::instance().GetPlayerInfo(info.UID);
    if (!playerData || !playerData->profile) return false;
    baseInfo = info;
    clkCB = std::move(click);
    pressCB = std::move(press);
    mapInfo = BattleMapData::GetDataInfo(campaignInfo.areaID, 0);

    if (title) title->SetUID(info.UID);
    WritePlain(Name, playerData->profile->name);
    const Ranking* entry = ClientData::GetRanking(campaignInfo.type, campaignInfo.id, &playerData->ranking);
    if (rankInfo) rankInfo->Setup(EventScreens::CopyOf(entry), campaignInfo.rewardPointType);
    team = TeamOnShow::Of(*playerData, campaignInfo.defenceTeamType, 0);
    // A row that is set up again for another rival must not keep the group its last one was left
    // at.
    battleOrWaveCount = 0;
    UpdateRepresentList();
    return true;
}

void UIPvPEnemyObject::UpdateRepresentList() {
    TeamOnShow::Show(team.members, battleOrWaveCount, represents, *playerData);
    if (representsGrid) representsGrid->layOutLater();

    const bool hasBattles = mapInfo && mapInfo->IsGvGBattle();
    OptionalWidgets::Show(battleHint, hasBattles || (mapInfo && mapInfo->MyTeamHasMultiWave()));
    // The index counts from 0 and the label from 1: index 0 in a relay reads "BATTLE 1".
    OptionalWidgets::Write(battleHint,
                           engine::compose("{0} {1}", hasBattles ? "BATTLE" : "WAVE", battleOrWaveCount + 1));
}

void UIPvPEnemyObject::Next() {
    if (!playerData) return;
    // With 3 battles the index runs 0, 1, 2, 0. Outside a relay maxBattleWaveCount() is 0, so the
    // index falls back to 0 at once.
    if (++battleOrWaveCount >= maxBattleWaveCount()) battleOrWaveCount = 0;
    UpdateRepresentList();
}
