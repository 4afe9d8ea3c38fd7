#pragma once

#include "engine/widgets/Toggle.h"
#include "game/quests/selector/QuestSelector.h"
#include "game/ui/lists/SwitchGOButton.h"

// The memories: stories and battles of past quests, played again without the server.
class MemoryPanel : public QuestSelector {
  public:
    void created() override;
    void enabled() override;
    void Close() override;

    engine::Routine<> ProcessSelectorUI() override;
    void SelectArea(int areaID, bool callbyAreaList) override;
    engine::Routine<> SetupQuestList() override;
    void SelectQuest(int areaID, int questID) override;

    void SwitchSutoPlayStoryMode();

  private:
    void UpdateMainQuestList();
    void SetupUI();

    engine::Routine<> PrepareEnterStory(BattleMapData::Quest map);
    engine::Routine<> PlayStory(BattleMapData::Quest map, bool isEnd);
    BattleMapData::Quest NextInChain(const BattleMapInformation& played) const;
    void PrepareEnterBattle(const BattleMapData::Quest& map);

    engine::Ref<engine::Toggle> autoPlayStoryMode;
    engine::Ref<SwitchGOButton> autoPlayStoryMode_btn;

    bool autoPlayStoryModeActive = false;  // stories follow each other, and battles are told as stories
    bool isStartingAutoPlayStory = false;  // such a chain is running
    Rows<BattleAreaInformation> memory_list;
    int mainArea = -1;  // the table's first, which need not have the lowest id
    BattleMapData::Quests quest_list;
    engine::Ref<QuestPrepareUIForNormal> ui_prepareQuest;

    FIELDS(MemoryPanel, QuestSelector, autoPlayStoryMode, autoPlayStoryMode_btn)
    ACTIONS(SwitchSutoPlayStoryMode)
};
