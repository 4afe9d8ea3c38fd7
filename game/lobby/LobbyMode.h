#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Parts.h"
#include "game/lobby/FirstProfile.h"
#include "game/lobby/GuestScenes.h"
#include "game/lobby/LobbyDisplay.h"
#include "game/lobby/LobbyNotices.h"
#include "game/lobby/LobbyPopUps.h"
#include "game/lobby/LobbyRewards.h"
#include "game/lobby/LobbyScreens.h"
#include "game/lobby/LobbyStories.h"
#include "game/lobby/QuestEntry.h"

namespace engine {
class Toggle;
}
class CampaignEntrances;
class LobbyIdleGame;
class PurchaseService;
class UIWatchDog;
class WebViewPage;

// The controller of the lobby scene: the hub from which every screen opens, and to which battles, stories and
// the gacha return. It decides what comes when; what it shows is in the members below, each in a file of its
// own. What it needs of the features above it stands in LobbyHooks.h. Its routines and pending callbacks end
// with it.
class LobbyMode : public LobbyScreens {
  public:
    using SceneType = MySceneManager::Type;

    LobbyStories stories{*this};
    LobbyRewards rewards{*this};
    LobbyPopUps popUps{*this};
    LobbyNotices notices{*this, stories};
    LobbyDisplay display{*this};
    GuestScenes guestScenes{*this};
    QuestEntry questEntry{*this, stories, rewards, idleGameUI};

    // -- Life cycle and duties (LobbyMode.cpp) --

    inline static bool isBackLobby = false;  // the way back from a battle has not been looked for yet

    static LobbyMode* instance() { return live; }  // none outside the lobby scene
    static bool IsInLobby();                       // and no scene that was loaded into it covers it
    static void ResetStaticVariable();

    void created() override;
    void started() override;
    void frame() override;

    void TriggerUpdateUserData();
    // Opens what the player is owed: first profile, tutorial, pop-ups, the screen that a battle began on. It
    // may run at any time and repeats nothing.
    void MustTriggerAfterEveryGetUserData();
    bool TriggerTutorial(const std::string& bundleName, const std::string& uiName);  // false if it is missing
    void AutoCheckProgressByIdleGame();
    void UpdateLobbyUI_campaign();

    void ReturnToLobby();  // closes all screens first
    void BackToLobby(int overwriteManualType = -1);
    void BackToLobbysCallback(int type);  // `type` as for LobbyDisplay::RefreshLobbyCard
    void ResetNavToggle();
    void ResetUI();
    void SetRefreshTeaammate() { needRefreshTeammate = true; }
    bool IsNeededRefreshTeammate() const { return needRefreshTeammate; }

    // -- The quest map and the hub's own widgets (LobbyModeHub.cpp) --

    void OpenQuestMap();  // at the player's latest quest
    void OpenQuestMap(int areaID, int questID);
    void RefreshQuestMap();
    int GetMain_PlayerAreaID() const;  // both are -1 without an idle game
    int GetMain_PlayerQuestID() const;

    void SetUIVisible(bool active, bool effectBG);
    void SwitchUIVisible();
    void CloseLobbyUIWithoutNav(bool active);
    void SetLobbySpineActive(bool active);

    void CV() { display.CV(); }
    void CV_prev();
    void CV_next();

    void ChatWithWorld();
    void OpenMyProfile();
    void CopyClipboardAndNotice(const std::string& input);
    void OpenDebugPreview();  // for developers: opens any story, tutorial or quest by its name

    // -- Items and details (LobbyModeItems.cpp) --

    // Where to get the item, with a button to use it if it can be used at once.
    void ClickItem(int itemID, Action successCallback = {}, Action errorCallback = {});
    // The detail screen of a card, an item or a piece of equipment. `uiCloseCB` runs when it opens.
    void ShowProfile(int id, const std::vector<int>& idList = {}, Action uiCloseCB = {},
                     Action profileCloseCB = {}, bool letCardisMaxLV = false, bool canPreviewEvent = false);
    void ShowGemInfo();

    engine::Ref<LobbyIdleGame> idleGameUI;  // a lobby need not have one
    engine::Ref<WebViewPage> webView;
    PurchaseService* GetIAPManager() const { return iapManager.get(); }

  private:
    void RegisterActions();
    engine::Routine<> EnterLobby();
    void GetUserDataCB();
    engine::Routine<> Refresh();
    void ShowCampaignEntrances();
    bool OpenDueTutorial();
    void EndTutorials();
    void QueueDailyPopUps();
    bool TriggerAfterBackLobby();

    inline static engine::Ref<LobbyMode> live;

    FirstProfile firstProfile{*this};
    bool arePopUpsLate = false;  // they were due while a screen covered the hub
    bool needRefreshTeammate = false;
    ptrdiff_t endedBenefits = 0;  // since the server sent them
    engine::Ref<CampaignEntrances> lobbyCampaignUI;
    std::shared_ptr<PurchaseService> iapManager;

    // -- Set in the scene --
    engine::Ref<engine::Object> UIInputRoot, CanVisibleUIRoot, lobbyTopUI, lobbyCardBG, ProfileUI;
    std::vector<engine::Ref<engine::Toggle>> navigateToggle;
    engine::Ref<UIWatchDog> watchdog_worldChat;

    FIELDS(LobbyMode, LobbyScreens, UIInputRoot, CanVisibleUIRoot, lobbyTopUI, lobbyCardBG, ProfileUI,
           navigateToggle, watchdog_worldChat, idleGameUI, webView,
           (SpiritGatherEffectIdleGame, rewards.SpiritGatherEffectIdleGame))
    ACTIONS(CV, CV_prev, CV_next, OpenDebugPreview)
    PARTS(display)
};
