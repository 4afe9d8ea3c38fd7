#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "game/foundation/Hold.h"
#include "game/masterdata/records/Stuff.h"
#include "game/shell/MySceneManager.h"

namespace engine {
class Camera;
class Label;
class Picture;
class Toggle;
class Widget;
}  // namespace engine

namespace APIData {
struct EnterBattleResult;
}

class BattleResult;
class CampaignEntrances;
class Card;
class ChangeAvatar;
class CharacterPicture;
class LobbyIdleGame;
class MobileScreenOrientation;
class Notify;
class PurchaseService;
class ServerResponseObject;
class UILoginBonusPanel;
class UISortNFilter;
class UITagSelectPanel;
class UIViewAnimate;
class UIWatchDog;
class UserInfo;
class UserInfoPrivate;
class VellumSpiritGatherEffect;
class WebViewPage;
struct ScreenName;

// The controller of the lobby scene: the hub from which every screen opens, and to which battles, stories and
// the gacha return. What it needs of the features above it stands in LobbyHooks.h. Its routines and pending
// callbacks end with it.
class LobbyMode : public engine::Component {
  public:
    using Action = engine::Handler<>;
    using SceneType = MySceneManager::Type;

    static constexpr float FADE_SECONDS = 1.45f;  // of the black blocker, unless it is in a hurry

    // -- Life cycle and duties (LobbyMode.cpp) --

    inline static bool isBackLobby = false;       // the way back from a battle has not been looked for yet
    inline static int tmpLastLevel = 1;           // before the last merge that changed it
    inline static bool isLevelUpAnimate = false;  // a level-up sheet is owed from outside the lobby

    static LobbyMode* instance() { return live; }  // none outside the lobby scene
    static bool IsInLobby();                       // and no scene that was loaded into it covers it
    static void ResetStaticVariable();

    void created() override;
    void started() override;

    void TriggerUpdateUserData();
    // Opens what the player is owed: first profile, tutorial, pop-ups, the screen that a battle began on. It
    // may run at any time and repeats nothing.
    void MustTriggerAfterEveryGetUserData();
    void TriggerTutorial(const std::string& bundleName, const std::string& uiName);
    void AutoCheckProgressByIdleGame();
    void UpdateLobbyUI_campaign();

    void ReturnToLobby();  // closes all screens first
    void BackToLobby(int overwriteManualType = -1);
    void BackToLobbysCallback(int type);  // `type` as for RefreshLobbyCard
    void ResetNavToggle();
    void ResetUI();
    void SetRefreshTeaammate() { needRefreshTeammate = true; }
    bool IsNeededRefreshTeammate() const { return needRefreshTeammate; }

    // -- Screens (LobbyModeScreens.cpp) --

    // The lobby's one object of that screen, loaded at the first use. A root screen closes all others, and is
    // none if it shows already.
    engine::Object* OpenUI(const std::string& bundleName, const std::string& uiName, bool active,
                           bool isRoot = false, engine::Object* overwriteRoot = nullptr);
    // The screen that the configuration names under `key` + "_uiBundle" and "_uiAsset".
    engine::Object* OpenUIByConfig(const std::string& key, bool active = false, bool isRoot = false);
    template <class T>
    T* OpenUIByConfig(const std::string& key, bool active = false, bool isRoot = false) {
        engine::Object* screen = OpenUIByConfig(key, active, isRoot);
        return screen ? screen->get<T>() : nullptr;
    }
    engine::Object* GetUI(const std::string& bundleName, const std::string& uiName) const;  // loads nothing
    engine::Object* GetUIByConfig(const std::string& key) const;
    void ReleaseUI(const std::string& bundleName, const std::string& uiName);  // destroys it
    std::vector<engine::Object*> GetActiveUIs() const;
    void CloseAllUI();
    bool IsCharaProfileUIActive() const;
    UITagSelectPanel* GetTagSelectUI();
    UISortNFilter* GetSortNFilterUI(const std::string& bundleName = "", const std::string& assetName = "");

    engine::Object* GetRootTransform() const;  // the parent of all screens
    engine::Object* GetCGRootTransform() const { return CGRoot; }

    void OpenQuestMap();  // at the player's latest quest
    void OpenQuestMap(int areaID, int questID);
    void RefreshQuestMap();
    int GetMain_PlayerAreaID() const;  // both are -1 without an idle game
    int GetMain_PlayerQuestID() const;

    // The first call for a scene decides `closeLobby` and `cb` for all later ones.
    void LoadSceneIntoLobby(SceneType target, bool closeLobby, Action cb);
    void ReleaseScene(SceneType target, bool forceDestroy);
    engine::Object* GetScene(SceneType target) const;

    void SetUIVisible(bool active, bool effectBG);
    void SwitchUIVisible();
    void CloseLobbyUIWithoutNav(bool active);
    void SwitchLobbyUI(bool active);  // what a full screen hides

    // -- Battles (LobbyModeBattle.cpp) --

    // Enters a quest: its battle, or its story and then the report. `cb` runs after the report of a pure
    // story, `recoverPointCB` after points were bought for it, `notEnteredCB` if it ends with neither battle
    // nor report. While another entry runs, the call does nothing at all.
    void EnterBattleInit(int area, int quest, const std::string& type, Action cb = {},
                         Action recoverPointCB = {}, Action notEnteredCB = {});
    void EnterBattleGoBattleScene();  // with the battle record as it stands
    void SetCallbackNoParam(Action cb) { btCB = std::move(cb); }
    void LeaveLobby(SceneType goWhere, Action leaveLobbyCallBack = {});  // once no tutorial runs

    // -- Items and details (LobbyModeItems.cpp) --

    // Where to get the item, with a button to use it if it can be used at once.
    void ClickItem(int itemID, Action successCallback = {}, Action errorCallback = {});
    // The detail screen of a card, an item or a piece of equipment. `uiCloseCB` runs when it opens.
    void ShowProfile(int id, const std::vector<int>& idList = {}, Action uiCloseCB = {},
                     Action profileCloseCB = {}, bool letCardisMaxLV = false, bool canPreviewEvent = false);
    void ShowGemInfo();

    // -- Rewards (LobbyModeRewards.cpp). `uiType` 0 is the list, 1 the battle's screen, 2 offers a retry. --

    // Both answer whether a screen was shown. The first takes the client state's rewards or bonuses, which
    // may be those of an older reply.
    bool ShowRewardResult(const std::string& titleKey, int uiType, Action closeCB, Action okCB,
                          bool isRewardList);
    bool ShowRewards(const std::string& titleKey, std::vector<Stuff> rewards, int uiType = 0,
                     Action closeCB = {}, Action okCB = {});
    // Reveals them one by one; the second then lists them. Its `closeCB` runs once, also without a list.
    void RevealRewards(const std::vector<Stuff>& rewards, Action endCallback);
    void RevealAndShowRewards(const std::string& titleKey, const std::vector<Stuff>& rewards,
                              Action closeCB = {});
    void TriggerGachaAnimate(int skipType);  // the next reveal; 1 and 2 skip all that are left
    void ShowGachaAnimate(const Stuff& actualReward, Action endCallback);

    void OpenRewardSettleOrRewardResult(const std::string& titleKey, const std::string& settleResponseResult,
                                        std::shared_ptr<BattleResult> settleRewards,
                                        const std::string& settleOverwriteUI, std::vector<Stuff> rewardList,
                                        int uiType, Action closeCB, Action okCB, bool isRewardList);
    bool OpenRewardSettleUI(const std::string& titleKey, std::shared_ptr<BattleResult> rewards,
                            const std::string& overwriteUI, Action closeCB);
    bool OpenRewardSettleUI(const std::string& titleKey, const std::string& responseResult, Action closeCB);
    void PlayIdleGameGather();  // sparks fly to the idle game

    // -- Pop-ups (LobbyModePopUps.cpp, LobbyModeNotifies.cpp): each is queued, and shown if told so. --

    bool triggerLoginBonusByGetUserData = false;  // by the daily duty, not by the player

    void TriggerLevelUp(int before_level);
    void TriggerAnnouncement(bool forceShow);
    void TriggerLoginBonusPage(bool forceShow);
    void OpenLoginPanel(bool forceShow);
    UILoginBonusPanel* CreateLoginPanel(const std::string& campaignID);
    void TriggerNotify(bool triggerPOPUP);
    void TriggerLobbyPopUp(bool forceShow);

    // -- Stories and the first profile (LobbyModeStories.cpp) --

    // `cb` runs once: when the story is over, was refused or could not be played.
    void TriggerEvent(const std::string& name, const std::string& outline, Action cb,
                      bool showSkipPoPUP = false, int startIndex = -1, int endIndex = -1,
                      const std::vector<int>& tagList = {});
    void SelectWarningTag(Action cb = {});
    void ChangeProfileFirst(const UserInfo& userdata, const UserInfoPrivate& userdataprivate, Action cb,
                            Action failCB);
    void OpenDebugPreview();  // for developers: opens any story, tutorial or quest by its name

    // -- Character, music, background and blocker (LobbyModeDisplay.cpp) --

    inline static int CardDisplayIndex = 0;
    inline static int indexStatus = 0;  // see rules/CharacterStepping.h

    void RefreshLobbyCard(int type);  // 0 any, 1 previous, 2 next, 3 first, -1 the same
    void InitializeLobbyChar();
    void ChangeLobbyDisplay();
    void SetLobbySpineActive(bool active);
    void CV();
    void CV_prev();
    void CV_next();
    void ForceStopCV();
    void ReplayBGM();
    void UpdateBG();

    // Fades to black or from it. A later fade drops this one's `endCallback`; FadeToBlack counts the seconds
    // itself, so its `then` always runs.
    void CustomBlockerStart(bool isBeginingAtAlphaZero, Action endCallback, bool needCloseBlockerWhenEnd,
                            float duration, bool isSkipUIAnimate);
    void FadeToBlack(float duration, Action then, bool needCloseBlockerWhenEnd = false,
                     bool isSkipUIAnimate = false);
    void GetCustomBlockerState(bool& isActive, bool& isBlack) const;

    // -- Shortcuts (LobbyMode.cpp) --

    engine::Ref<LobbyIdleGame> idleGameUI;  // a lobby need not have one
    engine::Ref<WebViewPage> webView;

    void ChatWithWorld();
    void OpenMyProfile();
    void CopyClipboardAndNotice(const std::string& input);
    PurchaseService* GetIAPManager() const { return iapManager.get(); }

  private:
    // A scene that stands beside the lobby's own.
    struct GuestScene {
        bool needCloseLobby = false;
        Action finishedCB;
        engine::SceneHandle scene = {};
        engine::Ref<engine::Object> root = {};
    };
    struct Story;

    void RegisterActions();
    engine::Routine<> EnterLobby();
    void GetUserDataCB();
    engine::Routine<> Refresh();
    void ShowCampaignEntrances();
    void QueueDailyPopUps();
    bool arePopUpsLate = false;  // they were due while a screen covered the hub
    bool TriggerAfterBackLobby();
    void After(float seconds, Action action);

    void CloseOpenScreens(bool isForRoot);
    void PrepareView(const std::string& key, engine::Object& screen, bool active);
    engine::Object* GetOpenQuestMap() const;
    engine::Routine<> LoadScene(SceneType target);

    void EnterBattleCB(APIData::EnterBattleResult& reply);
    void EnterBattleFailed(int errorCode, const std::string& errorRes);
    void EndEntry(bool keepsRecord = false);
    void EnterBattlePureStory();
    engine::Routine<> ReportPureStory();
    void ExitBattleCB(const ServerResponseObject& response);
    void ExitBattleFailed(const std::string& message, bool canRetry);
    void EnterNextMainQuest();
    engine::Routine<> Leave(SceneType goWhere, Action leaveLobbyCallBack);

    bool ShowAsBattleResult(const std::string& titleKey, std::vector<Stuff> rewards, Action closeCB);
    bool OpenSettleScreen(const ScreenName& name, const std::string& titleKey,
                          std::shared_ptr<BattleResult> rewards, std::vector<std::string> memberList,
                          Action closeCB);

    bool ShowPopUpBanner(int id, Action done);
    bool ShowNotify(const Notify& notify, Action done);
    void ReportNotify(const Notify& notify, Action done);

    void OpenFirstProfile();
    engine::Routine<> MoniterAutoIntoProgressThanCloseChangeProfileUI(
        engine::Ref<ChangeAvatar> changeAvatarUI);
    engine::Routine<> PlayStory(Story story);

    void UpdateLobbyDefaultView();
    static bool KeepsItsCharacter();
    void ShowCharacter(const Card& card);
    void SetupCVPopUpTarget();
    void GreetOrFallSilent();
    engine::Routine<> FadeBlocker(float target, float duration, Action end);

    inline static engine::Ref<LobbyMode> live;

    // Set in the scene
    engine::Ref<engine::Object> VellumRoot, CGRoot, UIInputRoot;
    engine::Ref<engine::Camera> VellumCamera;
    engine::Ref<engine::Object> CanVisibleUIRoot, lobbyTopUI, lobbyCardBG, ProfileUI;
    std::vector<engine::Ref<engine::Object>> forceCloseWhenIntoQuest;
    std::vector<engine::Ref<engine::Toggle>> navigateToggle;
    engine::Ref<engine::Picture> BG;
    engine::Ref<engine::Widget> CG, CVTrigger, CVWidget, customBlackBlocker;
    engine::Ref<engine::Label> CVNameLabel, CVMessageLabel;
    engine::Ref<engine::Object> changeCV_prev, changeCV_next;
    engine::Ref<UIViewAnimate> CGRenderView, customUIAnimate;
    engine::Ref<CharacterPicture> lobbyCard;  // without it the character is a full-size picture
    engine::Ref<MobileScreenOrientation> gyro;
    engine::Ref<UIWatchDog> watchdog_worldChat;
    engine::Ref<VellumSpiritGatherEffect> SpiritGatherEffectIdleGame;

    engine::Dictionary<std::string, engine::Ref<engine::Object>> uiList;
    std::string lastSelectUIKey;
    std::map<SceneType, GuestScene> guestScenes;
    engine::Ref<CampaignEntrances> lobbyCampaignUI;
    std::shared_ptr<PurchaseService> iapManager;
    bool needRefreshTeammate = false;

    Action btCB, btRecoverPointCB, btNotEnteredCB;
    Hold entryOverlay;
    bool isLeavingLobby = false;
    bool wasNoMoreAutoNext = false;  // as the last report found it

    engine::Routine<> RevealLater(std::vector<Stuff> rewards, Action endCallback);
    engine::Ref<engine::Object> revealOnShow;
    std::deque<Stuff> gachaAnimateQueue;
    Action gachaAnimateEndCallback;

    std::map<std::string, engine::Ref<UILoginBonusPanel>> loginBonusPanelList;
    std::vector<int64_t> notifyQueue;  // the stamps of those that this lobby has taken in hand
    std::vector<int> failedBanners;

    engine::Ref<CharacterPicture> CVTarget;
    engine::RoutineHandle fadeSequence;
    bool isBlockerInAction = false;

    FIELDS(LobbyMode, engine::Component, VellumRoot, CGRoot, UIInputRoot, VellumCamera, CanVisibleUIRoot,
           lobbyTopUI, lobbyCardBG, ProfileUI, forceCloseWhenIntoQuest, navigateToggle, BG, CG, CVTrigger,
           CVWidget, customBlackBlocker, CVNameLabel, CVMessageLabel, changeCV_prev, changeCV_next,
           CGRenderView, customUIAnimate, lobbyCard, gyro, watchdog_worldChat, SpiritGatherEffectIdleGame,
           idleGameUI, webView)
    ACTIONS(CV, CV_prev, CV_next, OpenDebugPreview)
};
