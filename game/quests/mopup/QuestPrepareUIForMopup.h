#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Toggle.h"
#include "game/quests/rules/MopUpLists.h"
#include "game/ui/cards/UIChangeQuality.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

class QuestSelectorMopup;

// Settles several mastered quests at once: the player ticks them and chooses one count for all.
class QuestPrepareUIForMopup : public UIViewFlow, public HasQuotes {
  public:
    using Action = engine::Handler<>;
    using List = MopUpLists::List;

    // The quests of areas, or on three tabs those of characters and those that drop bond gifts.
    enum class SetupType { None = 0, Normal = 1, Card = 2 };

    engine::Handler<const std::vector<ServerAPI::MopupInfomation>&, const Action&>
        mopUpCB;  // then the action

    // Shows the screen. With a `targetItemID` other than -1, only the quests that drop it.
    void SetupMopUpQuest(int targetItemID, SetupType setupType);
    void Rebuild();  // the tab that is shown

    void TriggerTab(engine::Toggle* toggle);  // its name ends in "_" and the tab's number
    void SelectAll();
    void CancelAll();
    void QuestSelectCB(QuestSelectorMopup* row);
    void AddMopUpQuality(int fakeID, int quality);
    void MopUpBattle();
    virtual void UpdateAP();
    void RefreshQuotes() override;

    void enabled() override;
    void frame() override;
    void disabled() override;

  private:
    bool isSpecificMopUp() const { return specificMopUpID != -1; }
    void SetupMopUpQuestData(int targetItemID, SetupType setupType);
    void SetCurrentData(MopUpQuestType tab);
    void ReSetupByType();
    void SortNFilterCB();

    // (QuestPrepareUIForMopupList.cpp)
    engine::Routine<> SetupCoroutine();
    void ShowTabs();
    List FilteredAndSorted(bool isAscending) const;
    engine::Routine<> SetupNormalScrollViewCoroutine();
    engine::Routine<> SetupRecycleScrollViewCoroutine();
    QuestSelectorMopup* CreateRow(const QuestSelectorMopupData& entry);
    bool FillRow(QuestSelectorMopup& row, const QuestSelectorMopupData& entry);
    std::vector<QuestSelectorMopup*> ShownRows() const;
    void ShowTicks();
    void SetupCount();
    void SetupTargetOwnItem();

    engine::Ref<UISortNFilterHint> sfoHint;
    engine::Ref<BaseScrollView> areaQuestScrollView, charaQuestScrollView, inkQuestScrollView;
    engine::Ref<UIButton> btnSelectAll, btnCancelAll, btnMopUp;
    engine::Ref<UIChangeQuality> qualityMopUp;
    engine::Ref<engine::Label> apNowLabel, apPredictLabel;
    std::string apEnoughColor, apNotEnoughColor;  // mark-up
    engine::Ref<engine::Object> tabToggleRoot;
    std::vector<engine::Ref<engine::Toggle>> defaultTabToggle;  // both in the order of MopUpQuestType
    std::vector<engine::Ref<engine::Object>> pageRoot;
    engine::Ref<UIItem> uiCurrency;

    SetupType setupType = SetupType::None;
    int specificMopUpID = -1;
    MopUpQuestType currentTypeDisplay = MopUpQuestType::Default;
    engine::Ref<BaseScrollView> currentQuestScrollView;
    List canMobUpQuestList;      // of all tabs
    List currentMobUpQuestList;  // of this one
    List sortMobUpQuestList;     // as it shows them
    List selectContents;         // in the order in which they were ticked
    int countMopUp = 0;
    int maxMopUp = 0;
    int shownPoints = 0;
    bool isTriggerTab = false;  // the build comes from another tab or mode
    bool isFirstEnter = true;   // no build has ended since it was shown
    engine::RoutineHandle building;

    FIELDS(QuestPrepareUIForMopup, UIViewFlow, sfoHint, areaQuestScrollView, charaQuestScrollView,
           inkQuestScrollView, btnSelectAll, btnCancelAll, btnMopUp, qualityMopUp, apNowLabel, apPredictLabel,
           tabToggleRoot, defaultTabToggle, pageRoot, apEnoughColor, apNotEnoughColor, uiCurrency)
    ACTIONS(TriggerTab, SelectAll, CancelAll, MopUpBattle)
};
