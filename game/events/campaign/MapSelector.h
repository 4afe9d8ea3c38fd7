#pragma once

#include "game/quests/selector/QuestSelector.h"

// The second layer of a UICampaignQuest: the quests of the campaign's area. Its host is the one on the stack.
class MapSelector : public QuestSelector {
  public:
    using Choice = engine::Handler<int, int>;  // area and quest
    // The last is the selector's ordinary way into the quest.
    using SelectCallback = engine::Handler<int, int, const Choice&>;

    Action leaveCB;  // it can't be shown

    void Setup(int areaID, SelectCallback _selectQuestCB);
    bool IsInitialize() const { return isInitializing; }
    void RefreshQuestList();
    void TriggerSelectedQuest();

    void enabled() override;
    void Close_ForUI() override { leaveCB(); }
    engine::Routine<> ProcessSelectorUI() override;
    engine::Routine<> SetupQuestList() override;
    void SelectQuest(int areaID, int questID) override;

  private:
    std::vector<QuestSelectorQuest*> QuestRows() const;
    void HandToHost(int areaID, int questID);
    void Mark(QuestSelectorQuest* row);

    engine::Ref<QuestPrepareUIForNormal> questPrepareUI;  // an embedded one, if any
    bool ForceSelectQuestAtSetupQuestList = false;

    bool isInitializing = false;
    SelectCallback selectQuestCB;
    engine::Ref<QuestSelectorQuest> selectedQuest;

    FIELDS(MapSelector, QuestSelector, questPrepareUI, ForceSelectQuestAtSetupQuestList)
    ACTIONS(TriggerSelectedQuest)
};
