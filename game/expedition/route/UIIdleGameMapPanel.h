#pragma once

#include <map>

#include "engine/widgets/Picture.h"
#include "game/quests/map/IdleGameMapController.h"
#include "game/social/ListFill.h"
#include "game/ui/screens/UIViewFlow.h"

class ExpeditionAreaInformation;
class OpenLobbyUIButton;
class UIDropdown;

// The map of the routes, area by area: what each brings, and the way to collect or to change over.
class UIIdleGameMapPanel : public UIViewFlow {
  public:
    static constexpr auto SCREEN_KEY = "2_lobby_IdleGameMapPanel";

    // Both are false if there is nothing to show. A `currentExpeditionID` of -1 is the player's route.
    bool Setup(int selectExpedID, engine::Handler<int> StartExpeditionCB, int currentExpeditionID,
               bool onlySelectArea);
    bool SetupByQuestArea(int questAreaID);
    void Refresh(int currentExpeditionID);

    void SelectArea(int areaID);
    void NodeClickCB(const NodeMap::NodeData& data);

    void StartExpedition();
    void GoQuickIdleGame();
    void GoCollection();
    void GoQuestMap();

    void frame() override { UpdateExpdStatus(); }

  private:
    bool ListAreas(const ExpeditionInformation& selected, bool onlySelectArea);
    void SetupArea();
    int DefaultExpedition() const;
    void ShowNodes();
    engine::Routine<> CentreOnSelection();
    void UpdateUI();
    void ShowArea(const ExpeditionAreaInformation& area);
    void ShowSelection();
    void UpdateExpdStatus();
    void ShowAreaOfExpedition(int expeditionID);

    engine::Ref<UIDropdown> menuDropdown;
    engine::Ref<NodeMap::IdleGameMapController> mapController;
    engine::Ref<BaseScrollView> mapScrollView, predictedStuff_ScrollView;
    engine::Ref<engine::Label> areaNameLabel, expedNameLabel, statusLabel, cumulativeTime;
    engine::Ref<engine::Picture> areaBGTexture, areaLogoTexture;
    std::string areaBGTexture_defaultName;
    engine::Ref<UIButton> startBtn;
    engine::Ref<engine::Object> statusRoot, idleGameReachHint, quickIdleGameBtn, collectionBtn;
    engine::Ref<OpenLobbyUIButton> collectionLobbyUIBtn;

    int currentExpeditionID = -1;
    int selectAreaID = -1, selectExpeditionID = -1;
    int askedExpeditionID = -1;  // outranks its area's default, for the one selection that the set-up makes
    std::vector<int> areaList;   // the open ones
    std::map<int, Rows<ExpeditionInformation>> infoList;  // by area
    engine::Handler<int> StartExpeditionCB;
    ListFill nodeListing, rewardListing;

    FIELDS(UIIdleGameMapPanel, UIViewFlow, menuDropdown, mapController, mapScrollView, areaNameLabel,
           expedNameLabel, areaBGTexture, areaBGTexture_defaultName, areaLogoTexture,
           predictedStuff_ScrollView, startBtn, statusLabel, statusRoot, idleGameReachHint, cumulativeTime,
           quickIdleGameBtn, collectionBtn, collectionLobbyUIBtn)
    ACTIONS(StartExpedition, GoQuickIdleGame, GoCollection, GoQuestMap)
};
