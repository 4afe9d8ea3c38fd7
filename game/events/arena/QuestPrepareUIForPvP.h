#pragma once

#include "game/quests/prepare/QuestPrepareUI.h"
#include "game/ui/screens/UIButton.h"

// The preparation of a battle in an arena. Its button is greyed for a team above the cost cap.
class QuestPrepareUIForPvP : public QuestPrepareUI {
  public:
    std::string teamType;  // of the team that goes into battle

    bool Setup(BattleMapData::Quest mapInfo, Action cb, std::shared_ptr<PlayerData> targetData,
               std::optional<Ranking> ranking) override;
    void UpdateGoBattleState() override;

  private:
    engine::Ref<engine::Label> teamCostMax;
    engine::Ref<UIButton> goBattleBtn;

    FIELDS(QuestPrepareUIForPvP, QuestPrepareUI, teamCostMax, goBattleBtn)
};
