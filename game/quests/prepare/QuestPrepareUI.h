#pragma once

#include <optional>
#include <vector>

#include "engine/widgets/Container.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Toggle.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/ui/cards/ConditionUIStar.h"
#include "game/ui/cards/ConditionUIWin.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

class BattlePreviewAtLobby;
class PrepareBattleObject;
class UITeamForNormal;

// The last screen before a battle: the quest's conditions, enemies, rewards and cost. It acts only through
// what its opener gives it. An opener sets `closeCB`, calls Setup and, if that answers true, OpenFormation.
class QuestPrepareUI : public UIViewFlow, public HasQuotes {
  public:
    using Action = engine::Handler<>;

    BattleMapData::Quest mapInfo;
    engine::Ref<engine::Toggle> AutoLoopToggle;
    engine::Ref<engine::Container> AutoGrid, AutoTable;

    // Fills and shows the screen; true if the quest has places for the player's team. `cb` is for the battle
    // button, `targetData` the opponent in an arena.
    virtual bool Setup(BattleMapData::Quest mapInfo, Action cb, std::shared_ptr<PlayerData> targetData,
                       std::optional<Ranking> ranking);
    // Shows the formation below it, to be closed with it. Without `teamType`, of the quest's own.
    UITeamForNormal* OpenFormation(const std::string& teamType = "");

    virtual engine::Routine<> SetupEnemyUI();
    virtual void UpdateAP();
    virtual void UpdateGoBattleState();  // after a change of the team
    virtual void GoBattle();
    void UpdateRestTime();
    void RefreshQuotes() override;

    void enabled() override;
    void frame() override;
    void disabled() override;
    void Close() override;
    void TemperateClose() override;

  protected:
    virtual void CountOn() { UpdateAP(); }  // points have come back while it is open
    static void RecordSupporter();

    std::shared_ptr<PlayerData> targetData;
    std::optional<Ranking> ranking;
    int starCounter = 0;  // that are earned

  private:
    void ShowTexts();
    void ShowWinConditions();
    void ShowStarConditions();
    void ShowRewards(engine::Container* grid, const std::vector<Stuff>& rewards, bool areTiedToStars);
    void AddEnemies(engine::Object& parent);
    void LoadToggles();
    void SaveToggles() const;

    engine::Ref<engine::Label> questTitle, subQuest, questInfo;
    engine::Ref<engine::Label> apCost, apNow, maxTurn, restTimes;
    engine::Ref<engine::Container> winCondTable, starCondTable;
    engine::Ref<ConditionUIWin> winCondModule;
    engine::Ref<ConditionUIStar> starCondModule;
    engine::Ref<engine::ScrollView> EnemyScrollView;
    engine::Ref<engine::Container> EnemyGrid, EnemyTable;  // the first that is there
    engine::Ref<PrepareBattleObject> EnemyObject, ItemObject;
    engine::Ref<engine::Label> battleHintObject;  // stands before each wave or battle
    engine::Ref<engine::Object> giftUIRoot, lootsUIRoot;
    bool giftUIInvisableWhenEmpty = false, lootsUIInvisableWhenEmpty = false;
    engine::Ref<engine::Container> ItemGrid, LootsGrid;
    engine::Ref<engine::Object> cannotRetreat;
    engine::Ref<engine::Toggle> autoNextToggle, autoBattleToggle;
    engine::Ref<BattlePreviewAtLobby> previewBattleScene;

    std::vector<engine::Ref<ConditionUIWin>> winList;
    std::vector<engine::Ref<ConditionUIStar>> starList;
    std::vector<engine::Ref<engine::Object>> enemyList;
    Action goCB;
    int shownPoints = 0;
    bool isSetup = false;  // since it was last hidden

    FIELDS(QuestPrepareUI, UIViewFlow, questTitle, subQuest, questInfo, apCost, apNow, maxTurn, restTimes,
           winCondTable, winCondModule, starCondTable, starCondModule, EnemyScrollView, EnemyGrid, EnemyTable,
           EnemyObject, battleHintObject, giftUIRoot, giftUIInvisableWhenEmpty, ItemGrid, lootsUIRoot,
           lootsUIInvisableWhenEmpty, LootsGrid, ItemObject, cannotRetreat, AutoGrid, AutoTable,
           autoNextToggle, autoBattleToggle, AutoLoopToggle, previewBattleScene)
    ACTIONS(GoBattle)
};
