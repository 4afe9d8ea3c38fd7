/*
 * Takes a battle from its result to the lobby or to the offer of another one. Begin and
 * AddRestPoint prepare the records during the build; ExitBattle completes them in BattleDataCache,
 * which the steps share, and sends the report. The verdict on the answer then leads to the result
 * screen, another try, a message or the lobby. Both ways home end in Leave, which lets only the
 * first call through.
 */
#include "game/battle/client/result/BattleSettlement.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/result/ExitBattleVerdict.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "game/battle/core/BattleUnitData.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/userdata/ClientData.h"

void BattleSettlement::Begin(Row<BattleMapInformation> map, std::shared_ptr<PlayerData> supporterData) {
    this->map = std::move(map);
    this->supporterData = std::move(supporterData);
    BattleDataCache::restPoint.clear();
    // Both lists are emptied together, because a unit's record and its callback are matched by
    // index.
    unitsAtEnd.clear();
}

void BattleSettlement::AddRestPoint(const BattleUnitData& unit, UnitAtEnd atEnd) {
    // These are the values at the start; CompleteRestPoints later overwrites hp, wave and battle.
    BattleDataCache::restPoint.push_back(
        {unit.id, unit.Team, unit.hp, unit.maxHp, unit.assetID, unit.wave_id, unit.battle_id});
    unitsAtEnd.push_back(std::move(atEnd));
}

void BattleSettlement::ExitBattle(BATTLE_RESULT result) {
    // A second call, even with another result, ends here. Sending the report again therefore goes
    // through SendReport.
    if (std::exchange(hasEnded, true)) return;
    engine::time().setTimeScale(1);
    const BATTLE_MODE mode = BattleDataCache::battleMode;
    if (mode == BATTLE_MODE::PRACTICE || mode == BATTLE_MODE::MEMORY) return LeaveUnreported();

    if (result == BATTLE_RESULT::WIN) BattleDataCache::starType = EarnedStars(*map, host.GetPassedTurns());
    host.PlayEndMusic(result);
    BattleDataCache::result = result;
    CompleteRestPoints();
    // Copied once the result and rest records are complete, and before any ClearSetting.
    // EnterQuest still takes area, quest, type and team from the copy after the cache has been
    // cleared.
    cacheCopy = BattleDataCacheCopy();
    SendReport();
}

void BattleSettlement::LeaveUnreported() {
    // Has to come before BackToLobby, since Leave clears the settings.
    BattleDataCache::KeepAsLast();
    BackToLobby();
}

std::vector<int> BattleSettlement::EarnedStars(const BattleMapInformation& map, int passedTurns) {
    std::vector<int> earned;
    for (int i = 0; i < std::ssize(map.starType); i++) {
        const StarCondition condition = map.starType[i];
        const std::vector<int>* limit = map.GetStarCondition(i);
        // The limit itself still counts: with a limit of 10, a victory after 10 turns earns the
        // star and one after 11 doesn't. A condition without a limit is not met.
        const bool isInTime = limit && !limit->empty() && limit->front() >= passedTurns;
        if (condition == StarCondition::Victory || (condition == StarCondition::PassedInTurns && isInTime))
            earned.push_back(static_cast<int>(condition));
    }
    return earned;
}

void BattleSettlement::CompleteRestPoints() const {
    for (size_t i = 0; i < std::min(unitsAtEnd.size(), BattleDataCache::restPoint.size()); i++) {
        BattleDataCache::PointData& point = BattleDataCache::restPoint[i];
        // The unit is looked up only now, so the record gets its final state. One that gives null
        // is written down with zeros.
        const BattleUnitData* unit = unitsAtEnd[i]();
        point.hp = unit ? int{unit->hp} : 0;
        point.wave = unit ? unit->wave_id : 0;
        point.battle = unit ? unit->battle_id : 0;
    }
}

void BattleSettlement::Send(GatedCommand send, ServerAPI::callback_sro cb) {
    CoRoutineHub::GetInstance()->start(SendWhenFree(send, std::move(cb)));
}

// Both parameters are taken by value, as the coroutine outlives the call that started it. `send`
// returns false while it can't go out, and is then tried again in the next frame with a fresh copy
// of the callback.
engine::Routine<> BattleSettlement::SendWhenFree(GatedCommand send, ServerAPI::callback_sro cb) {
    while (!send(cb)) co_await engine::nextFrame();
}

void BattleSettlement::SendReport() {
    Send(ServerAPI::ExitBattle, {this, &BattleSettlement::ExitBattleCB});
}

void BattleSettlement::ExitBattleCB(const ServerResponseObject& response) {
    using Kind = ExitBattleVerdict::Kind;
    engine::time().setTimeScale(1);
    const ExitBattleVerdict verdict = JudgeExitBattle(response);
    switch (verdict.kind) {
        case Kind::Accepted:
            return ShowResult(*verdict.reply);
        case Kind::Unanswered:
            apiRetryTimes++;
            // With the limit back at -1 and the counter at 0 or more, the next TryAgain goes
            // straight to the lobby.
            apiRetryTimeMax = -1;
            return ServerAPI::ShowSystemMessage(verdict.message, {this, &BattleSettlement::SendReport});
        case Kind::TryAgain:
            return RetrySilently();
        case Kind::GiveUp:
            return BackToLobby();
        case Kind::Refused:
            return Fail(verdict.message);
    }
}

// Five times in a row, and never once the player has had to send the report again by hand.
void BattleSettlement::RetrySilently() {
    // Both start at -1, so the first call passes and sets the limit to 3. The counter then goes 0,
    // 1, 2, 3, 4, with a report sent at each step; the sixth call finds 4 > 3 and gives up.
    if (apiRetryTimes > apiRetryTimeMax) return BackToLobby();
    apiRetryTimes++;
    apiRetryTimeMax = 3;
    SendReport();
}

void BattleSettlement::ShowResult(const APIData::ExitBattleResult& reply) {
    // Set before any way out of here, because Leave passes it on to the host.
    isReportAccepted = true;
    if (reply.updateList)
        std::ranges::copy(*reply.updateList, std::back_inserter(ServerAPI::UserDataAdditionUpdateList));
    host.OnReportAccepted(BattleDataCache::result);

    const bool isWin = BattleDataCache::result == BATTLE_RESULT::WIN;
    engine::Object* screen = OpenResultScreen(isWin);
    host.CloseControllUI();
    // A victory needs its rewards to be shown; a defeat goes on without them.
    if (!screen || (isWin && !reply.finalRewards)) return BackToLobby();
    if (auto* result = screen->get<UIBattleRes>()) return InitializeResultScreen(*result, reply.finalRewards);
    screen->setActive(true);
}

engine::Object* BattleSettlement::OpenResultScreen(bool isWin) const {
    std::string bundle = isWin ? map->winResultPrefab_bundle : map->loseResultPrefab_bundle;
    std::string asset = isWin ? map->winResultPrefab_asset : map->loseResultPrefab_asset;
    // The map's own screen comes first, then the configured one, then the host's panel. A victory
    // turns to the configuration if either name is missing, a defeat only if the bundle is; a
    // defeat with a bundle but no asset gets the host's panel.
    if (bundle.empty() || (isWin && asset.empty())) {
        const std::string key = isWin ? "x_btSettle" : "x_btSettle_lose";
        bundle = ConfigStringData::GetConfig(key + "_uiBundle");
        asset = ConfigStringData::GetConfig(key + "_uiAsset");
    }
    engine::Object* screen = nullptr;
    if (!bundle.empty() && !asset.empty())
        screen = FileManager::OpenUI(bundle, asset, host.GetResultPanelParent(), false);
    return screen ? screen : host.GetFallbackPanel(isWin);
}

void BattleSettlement::InitializeResultScreen(UIBattleRes& screen,
                                              const std::shared_ptr<BattleResult>& rewards) {
    using Action = UIBattleRes::Action;
    const std::string title = "x_btSettle_winTitle_normal";
    const UIBattleRes::Members members =
        ClientData::instance().GetTeam(BattleDataCache::type(), BattleDataCache::teamID)->member;
    const Action back(this, &BattleSettlement::BackToLobby);
    const Action loop(this, [this] { SettleAutoLoopCB(BattleDataCache::lastType); });

    // The order decides: a map with `canAutoNext` offers the next quest whatever its type.
    if (map->canAutoNext)
        return screen.Initialize(title, rewards, members,
                                 Action(this, &BattleSettlement::BackToLobbyNoMoreAutoNext),
                                 Action(this, &BattleSettlement::SettleAutoNextCB));
    if (BattleDataCache::IsPvP() || BattleDataCache::Is3v3())
        return screen.Initialize(title, rewards, members, back, loop);
    if (map->teamType() == BATTLE_TYPE::PVE_WB || map->teamType() == BATTLE_TYPE::PVE_RB)
        return screen.Initialize_PVE(title, rewards, members, back, loop);

    const bool isSeries = map->mapSpeedBattleType == MapSpeedBattleType::AutoContinuous;
    if (!isSeries || BattleDataCache::autoContinuousCounter < 2)
        return screen.Initialize(title, rewards, members, back);
    // At 3 the counter drops to 2 and another round is offered; at 1 only the way back is left.
    BattleDataCache::autoContinuousCounter--;
    screen.Initialize(title, rewards, members, back, Action(this, &BattleSettlement::SettleAutoAgainCB),
                      true);
}

void BattleSettlement::BackToLobby() {
    Leave(false);
}

void BattleSettlement::BackToLobbyNoMoreAutoNext() {
    Leave(true);
}

void BattleSettlement::Leave(bool stopsAutoNext) {
    if (std::exchange(hasLeft, true)) return;
    loading.reset();
    BattleDataCache::ClearSetting();
    // This and the counter are set after ClearSetting, so these values hold whatever it resets.
    BattleDataCache::noMoreAutoNext = stopsAutoNext;
    BattleDataCache::autoContinuousCounter = 0;
    engine::time().setTimeScale(1);
    host.LeaveBattle(isReportAccepted);
}

void BattleSettlement::Fail(const std::string& message) {
    // Ends the loading hold before the message comes up; the message's callback then leads to the
    // lobby.
    loading.reset();
    ServerAPI::ShowSystemMessage(message, {this, &BattleSettlement::BackToLobby});
}
