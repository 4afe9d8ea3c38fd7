#pragma once

#include "game/events/ranking/TeamOnShow.h"
#include "game/events/ranking/UIRankInfo.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/apidata/BattleEnemyData.h"
#include "game/net/apidata/CampaignInfo.h"
#include "game/social/players/UIPlayerTitle.h"

// A rival in an arena's list, with one group of the team that defends.
class UIPvPEnemyObject : public BaseScrollViewObject {
  public:
    using EnterPVPCallback = engine::Handler<const std::string&>;  // the rival's user id

    // False for a rival whom the client state doesn't know.
    bool Setup(const CampaignInfo& campaignInfo, const BattleEnemyData& info, EnterPVPCallback clkCB,
               EnterPVPCallback presCB);
    void UpdateRepresentList();
    void Next();
    void OnClk() { clkCB(baseInfo.UID); }
    void OnLongPress() { pressCB(baseInfo.UID); }

    int maxBattleWaveCount() const { return mapInfo && mapInfo->IsGvGBattle() ? mapInfo->BattleCount() : 0; }

  private:
    engine::Ref<UIPlayerTitle> title;
    engine::Ref<engine::Label> Name, battleHint;
    engine::Ref<UIRankInfo> rankInfo;
    engine::Ref<engine::Container> representsGrid;
    std::vector<engine::Ref<UICard>> represents;

    BattleEnemyData baseInfo;
    std::shared_ptr<PlayerData> playerData;
    BattleMapData::Quest mapInfo;  // quest 0 of the arena's area, if it has one
    TeamOnShow team;
    int battleOrWaveCount = 0;  // the group that is shown
    EnterPVPCallback clkCB, pressCB;

    FIELDS(UIPvPEnemyObject, BaseScrollViewObject, title, Name, rankInfo, battleHint, representsGrid,
           represents)
    ACTIONS(Next, OnClk, OnLongPress)
};
