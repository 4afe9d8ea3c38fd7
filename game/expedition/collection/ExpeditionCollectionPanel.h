#pragma once

#include "engine/base/Dictionary.h"
#include "game/expedition/collection/ExpeditionCollectionUpgradeObject.h"
#include "game/ui/screens/UIViewFlow.h"

class DataSource;
class Localizer;
class OpenLobbyUIButton;
class UITaskGroupViewer;

// Raises abilities of all cards with the finds of the routes. Several steps are planned, then sent at once.
class ExpeditionCollectionPanel : public UIViewFlow {
  public:
    // Through the button if there is one, else as a root screen.
    static void Open(OpenLobbyUIButton* button, int expeditionID, engine::Handler<int> closed);

    void SetExpedition(int expeditionID, int group);
    void NextExpedition() { Step(1); }
    void LastExpedition() { Step(-1); }
    void Refresh();

    void Auto();
    void UpgradeReset();
    void Confirm();
    void UpgradeObjectUpgradeCallback(ExpeditionCollectionUpgradeObject* row, int toLevel);

    // It hears of the last expedition shown at every later close too, once however often it is added.
    void AddCloseCallback(const engine::Handler<int>& listener);
    void Close() override;

    void created() override;
    void enabled() override;

  private:
    void Step(int direction);
    void ShowTotals();
    bool ShowRows();
    void ShowTasks();
    void RefreshButtons();
    std::vector<ExpeditionCollectionUpgradeObject*> ShownRows() const;

    engine::Ref<DataSource> resultDataSource;
    engine::Ref<Localizer> totalProgressLocalizer;
    std::vector<engine::Ref<ExpeditionCollectionUpgradeObject>> upgradeObjectList;
    engine::Ref<UIButton> resetButton, allUpgradeButton, confirmButton;
    engine::Ref<engine::Label> expeditionNameLabel;
    engine::Ref<UITaskGroupViewer> taskGroupViewer;
    engine::Event<int> closeCallbackWithExpeditionID;

    Row<ExpeditionInformation> expeditionInfo;
    int currentExpeditionID = -1, currentGroup = -1;
    std::vector<int> expeditionList;
    engine::Dictionary<std::string, int> abilityUpgradeDic;  // the levels to reach, by ability
    int TotalCollectionLevel = 0;                            // counts one ability of each expedition
    int CurrentCollectionLevel = 0;                          // counts all

    FIELDS(ExpeditionCollectionPanel, UIViewFlow, resultDataSource, totalProgressLocalizer, upgradeObjectList,
           resetButton, allUpgradeButton, confirmButton, expeditionNameLabel, taskGroupViewer,
           closeCallbackWithExpeditionID, TotalCollectionLevel, CurrentCollectionLevel)
    ACTIONS(NextExpedition, LastExpedition, Auto, UpgradeReset, Confirm, UpgradeObjectUpgradeCallback)
};
