#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/battle/core/MopupInfomation.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/quests/selector/AreaScreens.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/effects/time/UITimePeriod.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

class CashierButton_list;
class MapIconNode;
class QuestMap;
class QuestPrepareUIForMopup;
class QuestPrepareUIForNormal;
class QuestSelectorQuest;

// The screen on which the player picks an area, and then one of its quests. Its static entries are the one
// road into a quest, for all other screens too. Its routines run on CoRoutineHub, so they go on while it is
// hidden.
class QuestSelector : public UIViewFlow, public HasQuotes {
  public:
    using Action = engine::Handler<>;

    // -- The road into a quest (QuestSelectorEntry.cpp) --
    // Asks about used-up plays, then opens the preparation; a pure story goes straight to `cb_prepareDone`,
    // by which the caller enters the quest. `cb_close` also runs if no preparation opens for want of a row or
    // screen. `questType` is "" before any callback, and the team type once the formation is open.
    static void ForceIntoQuest(int areaID, int questID, Action cb_recoverDone, Action cb_endMopUp,
                               Action cb_prepareDone, Action cb_close, std::string& questType);
    static void ForceIntoQuest(int areaID, int questID, Action cb_prepareDone);
    static void ForceIntoMopUp(bool isCard, int targetItemID, Action closed = {});
    // `endAPICB` runs after a success, when its result has been closed.
    static void MopUpCB(const std::vector<ServerAPI::MopupInfomation>& infoList, const std::string& teamType,
                        Action endAPICB);
    static void AskRecoverAreaLimitTimes(const BattleAreaInformation& area, Action recoverCB);
    static void AskRecoverQuestLimitTimes(const BattleMapInformation& quest, Action recoverCB);

    // -- Life and the pass that decides what is shown (QuestSelector.cpp) --
    int specifyArea = -1;
    int specifyQuest = -1;  // 0: the area that was entered has none

    void PresetSelect(int area, int quest);
    void PresetSelect(AreaCategory category);

    void created() override;
    void enabled() override;
    void disabled() override;
    void Close() override;
    virtual void Close_ForUI();  // and back to the hub
    void RefreshQuotes() override;

    virtual void GetProgressCB(APIData::AreaListAndProgress& reply);
    virtual engine::Routine<> ProcessSelectorUI();

    // -- Areas (QuestSelectorAreas.cpp) --
    virtual void SelectArea(int areaID, bool callbyAreaList);  // marks it; the marked one is entered
    void RefreshAreaUI(const BattleAreaInformation* area);
    void ShowPlaysOfAreas();
    void EnterArea();
    void BackArea();
    void EnterMopup() { ForceIntoMopUp(false, -1, {this, &QuestSelector::ShowPlaysOfAreas}); }
    void CheckPlayLogLimitInfo();

    // -- Quests (QuestSelectorQuests.cpp) --
    virtual engine::Routine<> SetupQuestList();
    virtual void SortNFilterCB_quest();
    virtual void SelectQuest(int areaID, int questID);
    virtual void PrepareAskOk();
    virtual void ExitBattleCB();
    void EnterQuest();

    std::string selectQuestType() const { return _selectQuestType.empty() ? "normal" : _selectQuestType; }

  protected:
    static void Run(engine::Routine<> routine);
    void LeaveHub(const std::string& track);
    void RequestProgress();  // ends in GetProgressCB
    void MarkAreaRows(int areaID);

    engine::Ref<engine::Label> nameLabel, infoLabel;
    engine::Ref<UITimePeriod> timeHint;
    engine::Ref<BaseScrollView> areaScrollView, questScrollView;
    bool isPreSelect = false;  // the selection comes from a preset or from a battle

  private:
    // What a walk through the area's quests has listed.
    struct Listing {
        int rows = 0;
        BaseScrollView::RowList newRows;
        std::map<int, int> openByFilter;
        engine::Ref<QuestSelectorQuest> centreRow;
        engine::Ref<MapIconNode> centreNode;
        int centrePlace = 0;
    };

    static constexpr int VIEW_SIZE = 5;          // rows in view
    static constexpr int VIEW_CENTER_RANGE = 2;  // rows at either end that are never centred
    static constexpr int ROWS_A_FRAME = 30;

    void DropUnavailablePreset();
    engine::Routine<bool> ReturnToQuest();
    engine::Routine<> ShowAreas();
    void UpdateTabBySpecifyArea();
    static void ShowTab(UITab* bar, const std::string& key);
    static void SortLike(const UITab* bar, BaseScrollView& list);
    void SwitchTab(bool goQuest);
    engine::Object* ShowScreen(const std::string& bundle, const std::string& asset, bool isVideo = false);
    void ShowEmptyScreen();

    engine::Routine<> SetupAreaList(AreaCategory category);
    BaseScrollViewObject* CreateAreaRow(int areaID);
    void MarkArea(int areaID);
    void EnterMarkedArea();
    void SortNFilterCB_area();

    void SetupQuestTabs(const BattleMapData::Quests& quests);
    void ShowQuestTabOf(int questID);
    void ShowOffers(const BattleAreaInformation* area);
    void ShowAreaMap(const BattleAreaInformation* area);
    engine::Routine<Listing> ListQuests(BattleMapData::Quests quests);
    QuestSelectorQuest* FillQuestRow(BaseScrollViewObject* oldRow, const BattleMapData::Quest& quest);
    engine::Routine<> AwaitQuestList();
    void ShowTower(int unlisted);
    void LockEmptyTabs(const BattleMapData::Quests& quests, const Listing& listing);
    engine::Routine<> Centre(Listing listing, int questCount);

    inline static engine::Ref<QuestPrepareUIForNormal> prepareQuestPage;
    inline static engine::Ref<QuestPrepareUIForMopup> prepareMopupPage;

    engine::Ref<engine::Object> infoRoot, prefabRoot;
    engine::Ref<engine::Label> playLogLimit;
    engine::Ref<engine::Object> playLogInfoBtn;
    bool directlyEnterAreaWhenSelect = false;
    engine::Ref<UITab> areaUItab, questUItab;
    engine::Ref<engine::Object> enterArea, backAreaBtn, backMenuBtn, mopupBtn;
    engine::Ref<CashierButton_list> cashierBtnForList;
    engine::Ref<engine::Object> towerTop, towerFog;
    int towerFogExploreCount = 1;  // the fog lifts when no more quests than these are unlisted

    AreaScreens screens;
    engine::Ref<QuestMap> mapPrefab;
    std::vector<int> openArea;
    AreaCategory specifyCategory = AreaCategory::NONE;
    std::string _selectQuestType;
    int lastSelectQusetID = -1;  // in this area
    bool isProcessingSelector = false;
    bool isEnteringArea = false;  // whose list is shown even if the chosen quest is closed
    bool resetViewToTop_area = false;
    bool isFirstTimeSetupQuest = true;

    FIELDS(QuestSelector, UIViewFlow, infoRoot, nameLabel, infoLabel, timeHint, prefabRoot, playLogLimit,
           playLogInfoBtn, directlyEnterAreaWhenSelect, areaUItab, areaScrollView, enterArea, questUItab,
           questScrollView, towerTop, towerFog, towerFogExploreCount, backAreaBtn, backMenuBtn, mopupBtn,
           cashierBtnForList)
    ACTIONS(EnterArea, EnterQuest, EnterMopup, BackArea, Close_ForUI, CheckPlayLogLimitInfo)
};
