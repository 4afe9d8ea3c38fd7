#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "game/masterdata/records/Stuff.h"

class BattleResult;
class LobbyScreens;
class VellumSpiritGatherEffect;
struct ScreenName;

// Shows rewards that the server has granted: revealed one by one, listed, or settled with their experience.
class LobbyRewards : public engine::Referable {
  public:
    using Action = engine::Handler<>;

    explicit LobbyRewards(LobbyScreens& lobby) : lobby(lobby) {}

    // -- Lists. `uiType` 0 is the plain one, 1 the battle's screen, 2 offers a retry. --

    // Both answer whether a screen was shown. The first takes the client state's rewards or bonuses, which
    // may be those of an older reply.
    bool ShowRewardResult(const std::string& titleKey, int uiType, Action closeCB, Action okCB,
                          bool isRewardList);
    bool ShowRewards(const std::string& titleKey, std::vector<Stuff> rewards, int uiType = 0,
                     Action closeCB = {}, Action okCB = {});

    // -- Reveals, one by one --

    void RevealRewards(const std::vector<Stuff>& rewards, Action endCallback);
    // Lists them too. `closeCB` runs once, also without a list.
    void RevealAndShowRewards(const std::string& titleKey, const std::vector<Stuff>& rewards,
                              Action closeCB = {});
    void TriggerGachaAnimate(int skipType);  // the next reveal; 1 and 2 skip all that are left
    void ShowGachaAnimate(const Stuff& actualReward, Action endCallback);

    // -- The settlement, with experience --

    void OpenRewardSettleOrRewardResult(const std::string& titleKey, const std::string& settleResponseResult,
                                        std::shared_ptr<BattleResult> settleRewards,
                                        const std::string& settleOverwriteUI, std::vector<Stuff> rewardList,
                                        int uiType, Action closeCB, Action okCB, bool isRewardList);
    bool OpenRewardSettleUI(const std::string& titleKey, std::shared_ptr<BattleResult> rewards,
                            const std::string& overwriteUI, Action closeCB);
    bool OpenRewardSettleUI(const std::string& titleKey, const std::string& responseResult, Action closeCB);
    // `isExpUpdated`: the client state has the experience that is settled.
    bool OpenSettleScreen(const ScreenName& name, const std::string& titleKey,
                          std::shared_ptr<BattleResult> rewards, std::vector<std::string> memberList,
                          Action closeCB, bool isExpUpdated = true);

    engine::Ref<VellumSpiritGatherEffect> SpiritGatherEffectIdleGame;  // set in the scene
    void PlayIdleGameGather();                                         // sparks fly to the idle game

  private:
    bool ShowAsBattleResult(const std::string& titleKey, std::vector<Stuff> rewards, Action closeCB);
    engine::Routine<> RevealLater(std::vector<Stuff> rewards, Action endCallback);

    LobbyScreens& lobby;
    engine::Ref<engine::Object> revealOnShow;
    std::deque<Stuff> gachaAnimateQueue;
    Action gachaAnimateEndCallback;
};
