/*
 * Declares a screen that loads one campaign, draws it in steps and leads from it into battles.
 * Setup gives the key; enabling the screen then queries the server or takes the stored campaign,
 * and TakeCampaign puts it into `campaignInfo` before the routine in `refreshing` draws it. A
 * query stops that routine first, so the drawing methods can read `campaignInfo` unchecked.
 * EnterPVE asks for a quest, TakeStage keeps the answer in `stage`, and PrepareBattleOkCB starts
 * the battle from it. Derived screens change the lookup, the drawing and the regular update by
 * overriding virtual methods.
 */
#pragma once

#include <optional>

#include "game/cards/tiles/UICard.h"
#include "game/events/campaign/StageReply.h"
#include "game/events/ranking/UIRankInfo.h"
#include "game/lobby/points/UIPlayLogConsumeButton.h"
#include "game/lobby/points/UIRecoverPointButton.h"
#include "game/lobby/tutorial/TutorialPage.h"
#include "game/lobby/widgets/HelpAndInfoSystem.h"
#include "game/masterdata/language/Localizer_Vellum2D.h"
#include "game/net/apidata/CampaignInfo.h"
#include "game/shell/CommandType.h"
#include "game/social/ListFill.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/effects/time/RefreshButton.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIViewFlow.h"

class QuestPrepareUI;
struct BattleStart;

// The screen of the campaign whose key is `displayType`, and the base of the boss's and the arenas'. It
// stands alone or is the first layer of a UICampaignQuest. Its template may leave out any widget.
class UICampaignInfo : public UIViewFlow {
  public:
    using Action = engine::Handler<>;

    engine::Ref<UIViewFlow> uICampaignQuest;  // its host, if any
    Action moppedUpCB;                        // the host's, for its list of quests
    // Null until the first campaign is taken and again after a failed query, so code outside a
    // refresh has to check it.
    std::shared_ptr<CampaignInfo> campaignInfo;

    // -- Life, the query and the buttons (UICampaignInfo.cpp) --
    void Setup(std::string _type) { displayType = std::move(_type); }
    // Asks the server again and redraws everything. Setup must have given the key before.
    virtual void UpdateCampaign();
    virtual void AutoUpdate() {}  // every `autoUpdateTime` seconds

    void SwitchActive(bool active);
    void SwitchFadeObject(bool active);
    // True at once when the template has no cover, so a routine waiting on it cannot hang for want
    // of one.
    bool IsEnterFadeOutOfDuration() const {
        return !enterFadeObject || enterFadeActiveDuration >= enterFadeDuration;
    }
    bool IsInitialize() const { return isInitializing; }
    bool GetIsRefreshingByPlayer() const { return isRefreshingByPlayer; }
    void SetRefreshingByPlayer(bool val) { isRefreshingByPlayer = val; }
    void PlayBGM();

    virtual void ClickBtnShop(UIButton* btn);
    virtual void ClickBtnGacha(UIButton* btn);
    virtual void ClickBtnTask();
    virtual void ClickBtnTaskGroup();
    virtual void ClickActivityRankReward();
    virtual void ClickCampaignRankReward_knight();

    void enabled() override;
    void frame() override;
    void Close() override;

    // -- Into a battle (UICampaignInfoBattle.cpp) --
    void EnterPVE(int questID);
    virtual void PrepareBattleOkCB();

  protected:
    // What the server has set up for the open preparation.
    struct Stage {
        // The server's map, handed to the battle as its `overwriteRes`.
        ServerMap::Reply map;
        BattleMapData::Quest quest;
        // Stays empty unless the caller of TakeStage names an enemy.
        std::string enemyUID = {};
    };

    void Load();
    Request GetRefreshAPICB(const std::string& failedKey);  // for a query without which the screen closes
    void CloseWithHost();
    // False while no campaign is known, so callers need no null check of their own.
    bool IsRunning() const { return campaignInfo && campaignInfo->IsInTime(); }
    // An override may narrow the search. Null makes TakeCampaign close the screen.
    virtual std::shared_ptr<CampaignInfo> FindCampaign() const;
    bool TakeCampaign();  // without one the screen closes
    // Calls the virtual RefreshUI, so a derived screen's own drawing runs.
    void StartRefresh() { refreshing.Start(RefreshUI()); }

    // -- Showing it (UICampaignInfoRefresh.cpp) --
    virtual engine::Routine<> RefreshUI();
    // The part shared with overrides of RefreshUI. It leaves the flags and the cover to them.
    engine::Routine<> ShowCampaign();
    virtual void SetupHelperAndInfo();

    virtual void EnterPVECB(StageReply& reply);
    // Building the request already marks the screen as entering a battle, so build it only to send
    // it at once.
    Request EntryRequest(const std::string& failedKey);
    // False when the server's map could not be applied. The player has then been told why, and
    // `stage` is unchanged.
    bool TakeStage(const ServerMap::Reply& map, const ServerMap& applied, const std::string& enemyUID = "");

    engine::Ref<engine::Label> title;
    engine::Ref<UIRankInfo> rankInfo;
    engine::Ref<RefreshButton> refreshThings;
    engine::Ref<UIPlayLogConsumeButton> uiRefreshBtn;
    engine::Ref<engine::Object> refreshFreeHint;
    engine::Ref<HelpAndInfoSystem> helperAndInfo;

    // Its quest is empty until the first successful TakeStage.
    Stage stage;
    // Keeps a second press from sending another entry while the first is on its way.
    bool isEnteringBattle = false;
    bool isInitializing = false;
    bool isRefreshingByPlayer = false;  // from a query to the end of the refresh that follows it

  private:
    void GetCampaignInfoCB();
    void RunCommandOfButton(const std::vector<engine::Ref<UIButton>>& buttons, const UIButton* pressed,
                            const std::vector<int>& ids, CommandType type);

    void ShowPictures();
    void ShowButtons();
    void ShowItems();
    void ShowRankings();
    void ShowPoints();
    void ShowTime();
    engine::Routine<> ShowBonusCards();
    void ShowIntroductions();

    BattleStart BattleOnStage() const;
    void AskMopUp(const BattleMapData::Quest& quest, int counter, const Action& endCB);
    void AfterMopUp(const BattleMapData::Quest& quest);

    engine::Ref<engine::Object> enterFadeObject;  // covers the screen while it loads
    // The least number of seconds that the cover stays, for a refresh that waits on
    // IsEnterFadeOutOfDuration.
    float enterFadeDuration = 0;
    // What is hidden while the host shows its quests. The screen itself stays active, so its
    // queries and callbacks go on working.
    std::vector<engine::Ref<engine::Object>> switchActiveRoot;
    engine::Ref<Localizer_Vellum2D> logo;
    engine::Ref<engine::Object> bannerTransform;
    engine::Ref<engine::Picture> bannerTexture, bgTex;
    engine::Ref<engine::Container> btnGrid, btnTable;
    // Matched by place with the campaign's `shops` and `gachas`.
    std::vector<engine::Ref<UIButton>> btn_shop, btn_gacha;
    std::vector<engine::Ref<UITemplateCard>> displayItem;
    std::vector<engine::Ref<UIItem>> displayItem_updateSelfVer;
    engine::Ref<engine::Object> entrance_task, entrance_taskGroup, bonusCard_entrance;
    engine::Ref<UICard> displayCard;
    engine::Ref<UIButton> btn_enterBattle, btn_activityRankReward, btn_campaignRankReward_knight,
        btn_addPoint;
    engine::Ref<UIRecoverPointButton> btn_addPointScript;
    engine::Ref<engine::Label> activityTime, bonusHint;
    engine::Ref<BaseUITable> bonusCard_table;
    std::vector<engine::Ref<engine::Object>> intro_entrance;
    std::vector<engine::Ref<TutorialPage>> intro_page;
    // When false, enabling the screen shows the campaign that ClientData already has, without
    // asking the server.
    bool queryWhenEnable = true;
    float autoUpdateTime = -1;  // 0 and below: never

    // The result of the last SetBanner, passed back in at the next refresh.
    engine::Ref<engine::Object> banner;
    // The page that the last EnterPVECB opened, kept so that it can be closed from here.
    engine::Ref<UIViewFlow> preparation;
    // Empty when the campaign has no such ranking or none was found, which also hides the matching
    // reward button.
    std::optional<Ranking> myRanking;
    std::optional<RankingKnight> knightRanking;
    // Seconds left until the next AutoUpdate.
    float counter = 0;
    float enterFadeActiveDuration = 0;
    // Holds the running RefreshUI, so that a new query or Close can stop it halfway.
    ListFill refreshing;

    // The members from `banner` down are not listed, since the code fills them as it runs.
    FIELDS(UICampaignInfo, UIViewFlow, enterFadeObject, enterFadeDuration, switchActiveRoot, title, logo,
           bannerTransform, bannerTexture, bgTex, btnGrid, btnTable, btn_shop, btn_gacha, displayItem,
           displayItem_updateSelfVer, entrance_task, entrance_taskGroup, displayCard, rankInfo,
           btn_activityRankReward, btn_campaignRankReward_knight, btn_addPointScript, btn_addPoint,
           activityTime, refreshThings, uiRefreshBtn, refreshFreeHint, bonusCard_entrance, bonusCard_table,
           bonusHint, helperAndInfo, intro_entrance, intro_page, queryWhenEnable, btn_enterBattle,
           autoUpdateTime)
    ACTIONS(ClickBtnShop, ClickBtnGacha, ClickBtnTask, ClickBtnTaskGroup, ClickActivityRankReward,
            ClickCampaignRankReward_knight)
};
