#pragma once

#include "game/quests/QuestHooks.h"
#include "game/quests/map/QuestMapController.h"
#include "game/ui/lists/UIDropdown.h"
#include "game/ui/screens/UIViewFlow.h"

class QuestSelectorArea;

// The map of the main story: the quests that lie ahead and the stories behind, one area at a time.
class QuestMapPanel : public UIViewFlow {
  public:
    void PresetData(int areaID, int questID);  // before it is shown; -1 for the area's first quest
    void RefreshUI(int areaID, int questID);

    void OpenIdleGameMap();
    void GoCollection();
    void GoNextStage();

    void enabled() override;
    void disabled() override;
    void Close() override;

  private:
    void SetupArea();
    void SelectArea(int areaID);
    engine::Routine<> CentreOn(int questID);
    void UpdateUI();
    void NodeClickCB(const NodeMap::NodeData& data);
    void ShowAreaOfExpedition(int expeditionID);

    engine::Ref<UIDropdown> menuDropdown;
    engine::Ref<NodeMap::QuestMapController> mapController;
    engine::Ref<QuestSelectorArea> areaInfoController;
    engine::Ref<UIButton> goNextStage;
    engine::Ref<engine::Object> cantGoNextStageHint;
    engine::Ref<engine::Label> latestAreaName, latestQuestName;
    engine::Ref<CollectionAccess> idleGameQuickAccess;

    int selectAreaID = -1;
    int specifyArea = -1, specifyQuest = -1;  // the preset, until an area is shown
    bool isFirstTime = false;                 // the area that is shown stays when the choice is built anew

    FIELDS(QuestMapPanel, UIViewFlow, menuDropdown, mapController, areaInfoController, goNextStage,
           cantGoNextStageHint, latestAreaName, latestQuestName, idleGameQuickAccess)
    ACTIONS(OpenIdleGameMap, GoCollection, GoNextStage)
};
