/*
 * Shows what the player has won: as a list, as a battle settlement, or as card reveals one after
 * another with a list behind them. The methods that open a screen return false if none was opened,
 * and closeCB is then not run, so the caller must go on by itself. Reveals share one queue and one
 * end callback: RevealRewards fills them, and TriggerGachaAnimate takes a reward at a time and is
 * called again when its reveal ends. A batch that arrives during a reveal waits in RevealLater,
 * because filling the queue replaces what is in it.
 */
#include "game/lobby/LobbyRewards.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyScreens.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/ui/cards/UIRewardRes.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/userdata/ClientData.h"

namespace {

// Values of uiType. Another value, such as the 0 from RevealAndShowRewards, gives the plain list.
constexpr int AS_BATTLE_RESULT = 1, WITH_RETRY = 2;

// Null for text that cannot be read as well as for a reply without rewards; the callers treat both
// as nothing to settle.
std::shared_ptr<BattleResult> RewardsIn(const std::string& replyText) {
    APIData::EnterBattleResult reply;
    return engine::readJson(replyText, reply).hasValue() ? reply.rewards : nullptr;
}

}  // namespace

bool LobbyRewards::ShowRewardResult(const std::string& titleKey, int uiType, Action closeCB, Action okCB,
                                    bool isRewardList) {
    const ClientData& data = ClientData::instance();
    // The chosen list is passed by value, so the filtering in ShowRewards does not touch
    // ClientData.
    return ShowRewards(titleKey, isRewardList ? data.rewardList : data.bonusList, uiType, closeCB, okCB);
}

bool LobbyRewards::ShowRewards(const std::string& titleKey, std::vector<Stuff> rewards, int uiType,
                               Action closeCB, Action okCB) {
    if (rewards.empty()) return false;
    // Amounts of 5, 0 and 2 leave 5 and 2 on the screen.
    std::erase_if(rewards, [](const Stuff& reward) { return reward.amount <= 0; });
    if (uiType == AS_BATTLE_RESULT) return ShowAsBattleResult(titleKey, std::move(rewards), closeCB);

    const std::string key = uiType == WITH_RETRY ? "ui_rewardRes_retry" : "ui_rewardRes";
    engine::Object* screen = lobby.OpenUI(ConfigStringData::GetConfig(key + "_bundle"),
                                          ConfigStringData::GetConfig(key + "_asset"), true);
    auto* list = screen ? screen->get<UIRewardRes>() : nullptr;
    if (list) list->Setup(titleKey, std::move(rewards), closeCB, okCB);
    // The pointer becomes the result: false if the screen did not open or has no UIRewardRes, and
    // then neither callback was handed over.
    return list;
}

bool LobbyRewards::ShowAsBattleResult(const std::string& titleKey, std::vector<Stuff> rewards,
                                      Action closeCB) {
    auto* screen = lobby.OpenUIByConfig<UIBattleRes>("x_btSettle");
    if (!screen) return false;
    // Only the loot is filled in, which lets the battle screen show rewards that came from
    // elsewhere.
    const auto result = std::make_shared<BattleResult>();
    result->loots = std::move(rewards);
    screen->Initialize(titleKey, result, {}, closeCB, true);
    UIViewFlow::PutUIToTheTop(screen->object(), screen->object()->get<UIViewFlow>());
    return true;
}

void LobbyRewards::OpenRewardSettleOrRewardResult(const std::string& titleKey,
                                                  const std::string& settleResponseResult,
                                                  std::shared_ptr<BattleResult> settleRewards,
                                                  const std::string& settleOverwriteUI,
                                                  std::vector<Stuff> rewardList, int uiType, Action closeCB,
                                                  Action okCB, bool isRewardList) {
    // Text, if given, replaces settleRewards even when it cannot be read; the result is then null
    // and the plain rewardList is used.
    if (!settleResponseResult.empty()) settleRewards = RewardsIn(settleResponseResult);
    if (settleRewards && settleRewards->HasAnyExp()) {
        OpenRewardSettleUI(titleKey, settleRewards, settleOverwriteUI, closeCB);
        return;
    }
    // A result without experience needs no settlement screen: its items replace rewardList and are
    // shown as a list.
    if (settleRewards) {
        const std::vector<BattleReward> stuffs = settleRewards->GetRewardStuffs();
        rewardList.assign(stuffs.begin(), stuffs.end());
    }
    // Stored first because ShowRewardResult reads the list from ClientData. With isRewardList
    // false it shows bonusList instead.
    ClientData::instance().rewardList = std::move(rewardList);
    ShowRewardResult(titleKey, uiType, closeCB, okCB, isRewardList);
}

bool LobbyRewards::OpenRewardSettleUI(const std::string& titleKey, const std::string& responseResult,
                                      Action closeCB) {
    return OpenRewardSettleUI(titleKey, RewardsIn(responseResult), "", closeCB);
}

bool LobbyRewards::OpenRewardSettleUI(const std::string& titleKey, std::shared_ptr<BattleResult> rewards,
                                      const std::string& overwriteUI, Action closeCB) {
    if (!rewards || !(rewards->HasReward() || rewards->HasAnyExp())) return false;
    // The config key depends on experience: with it, an overwriteUI of "abc_" gives
    // "x_btSettle_abc_uiBundle"; without it, overwriteUI is ignored and the key is
    // "x_btSettle_onlyReward_uiBundle".
    const std::string prefix = "x_btSettle_" + (rewards->HasAnyExp() ? overwriteUI : "onlyReward_");
    const ScreenName name = {ConfigStringData::GetConfig(prefix + "uiBundle"),
                             ConfigStringData::GetConfig(prefix + "uiAsset")};
    return OpenSettleScreen(name, titleKey, std::move(rewards), {}, closeCB);
}

// The screen serves once: closing releases it.
bool LobbyRewards::OpenSettleScreen(const ScreenName& name, const std::string& titleKey,
                                    std::shared_ptr<BattleResult> rewards,
                                    std::vector<std::string> memberList, Action closeCB, bool isExpUpdated) {
    engine::Object* opened = lobby.OpenUI(name.bundle, name.asset, false);
    auto* screen = opened ? opened->get<UIBattleRes>() : nullptr;
    if (!screen) {
        engine::logInfo(opened ? "Din't attach UIBattleRes." : "Cannot open UI.");
        return false;
    }
    // Captures the name by value, as it runs long after this call. The screen is released before
    // closeCB, which may therefore open the same one afresh.
    const Action release(this, [this, name, closeCB] {
        lobby.ReleaseUI(name.bundle, name.asset);
        closeCB();
    });
    screen->Initialize(titleKey, std::move(rewards), std::move(memberList), release, isExpUpdated);
    return true;
}

void LobbyRewards::RevealRewards(const std::vector<Stuff>& rewards, Action endCallback) {
    if (revealOnShow && revealOnShow->isActiveInScene()) {
        lobby.start(RevealLater(rewards, std::move(endCallback)));
        return;
    }
    // Replaces both the queue and the callback, which is why a batch still being shown is kept
    // away from here by the test above.
    gachaAnimateQueue.assign(rewards.begin(), rewards.end());
    gachaAnimateEndCallback = std::move(endCallback);
    TriggerGachaAnimate(0);
}

// A late answer brings rewards while others are still being shown.
engine::Routine<> LobbyRewards::RevealLater(std::vector<Stuff> rewards, Action endCallback) {
    const ScreenName list = {ConfigStringData::GetConfig("ui_rewardRes_bundle"),
                             ConfigStringData::GetConfig("ui_rewardRes_asset")};
    const auto isShown = [](const engine::Object* screen) { return screen && screen->isActiveInScene(); };
    // Waits for the reward list too, since a batch from RevealAndShowRewards goes on to that list
    // after its last reveal.
    co_await engine::until(
        [=, this] { return !isShown(revealOnShow) && !isShown(lobby.GetUI(list.bundle, list.asset)); });
    // Tests again whether a reveal is showing, so if another batch got in first this one goes back
    // to waiting.
    RevealRewards(rewards, std::move(endCallback));
}

void LobbyRewards::RevealAndShowRewards(const std::string& titleKey, const std::vector<Stuff>& rewards,
                                        Action closeCB) {
    RevealRewards(rewards, [=, this] {
        // The same action serves for closing, for confirming and for a list that could not be
        // opened, so closeCB is reached in each case.
        const Action closed = AwaitedAnswer().Then(closeCB);
        if (!ShowRewards(titleKey, rewards, 0, closed, closed)) closed();
    });
}

// Takes one step through the queue. With two rewards, the first call shows one, its end calls this
// again for the other, and the third call finds the queue empty and finishes. A skipType of 1 or 2
// drops the rest and finishes at once.
void LobbyRewards::TriggerGachaAnimate(int skipType) {
    if (skipType == 1 || skipType == 2) {
        gachaAnimateQueue.clear();
        if (revealOnShow) revealOnShow->setActive(false);
    }
    if (gachaAnimateQueue.empty()) {
        // The member is emptied before the callback runs, because the callback may start a new
        // batch and store its own.
        std::exchange(gachaAnimateEndCallback, {})();
        CharacterCardCG::OpenActive();
        return lobby.ReplayBGM();
    }
    const Stuff reward = gachaAnimateQueue.front();
    // Removed before it is shown: a reveal that fails calls back into TriggerGachaAnimate at once,
    // and would meet the same reward again without end.
    gachaAnimateQueue.pop_front();
    ShowGachaAnimate(reward, {this, [this] { TriggerGachaAnimate(0); }});
}

// A reward that cannot be revealed is logged and passed over through endCallback, so the rest of
// the queue still runs.
void LobbyRewards::ShowGachaAnimate(const Stuff& actualReward, Action endCallback) {
    engine::Object* reveal = lobbyHooks.gacha.GetGachaPrefab(actualReward);
    if (!reveal) {
        engine::logInfo("Cannot find currectly card animate prefab.");
        return endCallback();
    }
    UIViewFlow::PutUIToTheTop(reveal);
    if (!lobbyHooks.gacha.SetupReveal(*reveal, actualReward, endCallback)) {
        engine::logInfo("Cannot attach Gacha script.");
        return endCallback();
    }
    // Set only once the reveal is ready. RevealRewards reads it to see whether one is showing, and
    // a skip uses it to hide the reveal.
    revealOnShow = reveal;
    reveal->setActive(true);
}

void LobbyRewards::PlayIdleGameGather() {
    // Does nothing while there is no effect object to play.
    if (SpiritGatherEffectIdleGame) SpiritGatherEffectIdleGame->Play();
}
