#pragma once

#include "game/quests/prepare/QuestPrepareUI.h"
#include "game/ui/screens/UIButton.h"

// The preparation of a battle in an arena. Its button is greyed for a team above the cost cap, and refuses
// one that leaves a battle of a relay without anybody.
class QuestPrepareUIForPvP : public QuestPrepareUI {
  public:
    std::string teamType;  // of the team that goes into battle

    bool Setup(BattleMapData::Quest mapInfo, Action cb, std::shared_ptr<PlayerData> targetData,
               std::optional<Ranking> ranking) override;
    void UpdateGoBattleState() override;
    void GoBattle() override;

  private:
    std::shared_ptr<Team> ChosenTeam() const;

    engine::Ref<engine::Label> teamCostMax;
    engine::Ref<UIButton> goBattleBtn;

    FIELDS(QuestPrepareUIForPvP, QuestPrepareUI, teamCostMax, goBattleBtn)
};
