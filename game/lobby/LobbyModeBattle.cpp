// From the lobby into a quest: its battle, or a story that is played here and then reported as won.
#include "game/lobby/LobbyMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/client/result/ExitBattleVerdict.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/points/UIRecoverPoint.h"
#include "game/lobby/rules/Progress.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/shell/AndroidBackManager.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// The kind of points that a battle of this type costs, if they can be bought.
Row<DefPointInformation> PointsOfBattle(const std::string& type) {
    // Normal battles cost ap; for the other types the arena's row names the points. A null row
    // means that nothing can be bought, and EnterBattleFailed then shows the plain failure dialog.
    if (type == BATTLE_TYPE::NORMAL) return DefPointData::GetDataInfo(DefPointType::ap);
    const auto arena = ClientData::instance().GetPVPInfo(type);
    return arena ? DefPointData::GetDataInfo(arena->defPointKey) : nullptr;
}

// Puts the refusal and the offer into one dialog. Agreeing opens UIRecoverPoint with `recovered`;
// the other answer has an empty action, so the entry stays ended. The lambda holds copies because
// the player answers after this call has returned.
void OfferPoints(const std::string& refusal, const DefPointInformation& points, engine::Handler<> recovered) {
    // The ids of these rows double as DefPointType values, so the cast needs no table.
    const auto kind = static_cast<DefPointType>(points.id);
    const std::string question =
        kind == DefPointType::ap
            ? Caption::Get("2_lobby_recoverPoint_askAP")
            : engine::compose(Caption::Get("2_lobby_recoverPoint_askOther"), points.GetName());
    UIPopUp_::Open(
        Caption::Get("uipop_system"), refusal + "\n" + question,
        [kind, recovered] { UIRecoverPoint::Open(kind, recovered); }, UIPopUp_::Action());
}

}  // namespace

// Records the quest in BattleDataCache, where the later steps read it back, and then asks the
// server. The answer goes on in EnterBattleCB or EnterBattleFailed.
void LobbyMode::EnterBattleInit(int area, int quest, const std::string& type, Action cb,
                                Action recoverPointCB, Action notEnteredCB) {
    // A second tap is dropped here without any callback. The first flag is up while an entry runs,
    // the second while LeaveLobby waits to switch scenes.
    if (BattleDataCache::isEnteringBattle || isLeavingLobby) return;
    entryOverlay = UILoading::Open();
    BattleDataCache::isEnteringBattle = true;
    BattleDataCache::areaID = area;
    BattleDataCache::questID = quest;
    BattleDataCache::SetType(type);
    BattleDataCache::teamID = ClientData::instance().GetTeamStatus(type);
    BattleDataCache::isLobbyMode = false;
    // The flag is only raised here: a value that is already true stays, even if the map has been
    // closed since.
    if (!BattleDataCache::isMapOpening) {
        BattleDataCache::isMapOpening = GetOpenQuestMap() != nullptr;
        engine::logInfo(
            engine::compose("Set BattleDataCache.isMapOpening: {0}", BattleDataCache::isMapOpening));
    }
    // Kept as members because the reply comes later. btCB runs once a story's win is reported,
    // btRecoverPointCB is passed on to the points offer, and btNotEnteredCB runs when the entry
    // ends in EndEntry.
    btCB = std::move(cb);
    btRecoverPointCB = std::move(recoverPointCB);
    btNotEnteredCB = std::move(notEnteredCB);

    // The request's own dialog is silent because EnterBattleFailed chooses between the points
    // offer and the failure message.
    const bool isSent =
        ServerAPI::EnterBattle(Request(this, FailureDialog::Silent())
                                   .OnFailure({this, &LobbyMode::EnterBattleFailed})
                                   .Read<APIData::EnterBattleResult>({this, &LobbyMode::EnterBattleCB}));
    // With no request under way the entry has to be wound up at once. Otherwise isEnteringBattle
    // would stay true and the check at the top would drop the entries that follow.
    if (!isSent) EndEntry();
}

void LobbyMode::EnterBattleCB(APIData::EnterBattleResult& reply) {
    // A reply that arrived can still be a refusal: a non-empty `result` carries its text, and an
    // empty one means that the entry was accepted.
    if (!reply.result.empty())
        return EnterBattleFailed(reply.errorCode, LanguageLoader::ProcessString(reply.result));
    BattleDataCache::randomSeed = reply.randomSeed;
    const auto quest = BattleMapData::GetDataInfo(BattleDataCache::areaID, BattleDataCache::questID);
    // A quest without a row is treated like one with a fight; only a pure story is handled inside
    // the lobby.
    if (!quest || !quest->isPureStory) return EnterBattleGoBattleScene();

    const bool isNew = !BattleDataCache::alreadyPassedBattleBeforEnter;
    // A story is skipped only on its first pass, in the current main area, with the tutorial over
    // and the player's setting for main stories off. A quest that was passed before is played in
    // full.
    const bool isSkipped = isNew && quest->areaID == MainInfo::areaID() && idleGameUI &&
                           Progress::IsTutorialOver() &&
                           !ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_playEventWhenMainStory);
    if (isSkipped) {
        // Takes the place of the caller's callback, so that the win leads straight to the next
        // main quest.
        btCB = {this, &LobbyMode::EnterNextMainQuest};
        return EnterBattlePureStory();
    }

    // The capture copies the old btCB before the member is overwritten, so `callers` is the
    // caller's callback and not this lambda itself. The last step lifts the black that the fade
    // below leaves behind.
    btCB = {this, [this, callers = btCB] {
                callers();
                if (idleGameUI) idleGameUI->AutoCheckProgress();
                CustomBlockerStart(false, {}, true, FADE_SECONDS, true);
            }};
    // Runs when the fade's time is over, so the loading overlay goes only behind the black. The
    // end of the story leads to EnterBattlePureStory.
    const auto play = [this, quest] {
        entryOverlay = nullptr;
        TriggerEvent(quest->story, quest->GetOutline(false), {this, &LobbyMode::EnterBattlePureStory},
                     quest->showSkipPoPUP, -1, -1, quest->storyTag);
    };
    // The `false` keeps the blocker up after the fade; btCB, or a refused report in
    // ExitBattleFailed, takes it away.
    FadeToBlack(FADE_SECONDS, play, false, true);
}

// Receives both failed requests and refusals inside a reply. Only NOT_ENOUGH_DEF_POINT with points
// that can be bought leads to the offer; the rest gets the dialog.
void LobbyMode::EnterBattleFailed(int errorCode, const std::string& errorRes) {
    const FailureDialog failure = {.lost = "2_lobby_quest_enterBattle",
                                   .refused = "2_lobby_quest_enterBattle"};
    const auto points =
        errorCode == ServerAPI::NOT_ENOUGH_DEF_POINT ? PointsOfBattle(BattleDataCache::type()) : nullptr;
    points ? OfferPoints(failure.Text(errorCode, errorRes), *points, btRecoverPointCB)
           : failure.Show(errorCode, errorRes);
    // An arena's preparation stays open with its rival, for another try.
    EndEntry(points && BattleDataCache::type() != BATTLE_TYPE::NORMAL);
}

// The common end of an entry that didn't succeed. With `keepsRecord` the quest and rival stay in
// BattleDataCache; without it they are cleared.
void LobbyMode::EndEntry(bool keepsRecord) {
    BattleDataCache::isEnteringBattle = false;
    if (!keepsRecord) BattleDataCache::ClearSetting();
    entryOverlay = nullptr;
    // The member is emptied before the call, so the callback runs once per entry, and an entry
    // that it starts can store its own without losing it.
    std::exchange(btNotEnteredCB, {})();
}

void LobbyMode::EnterBattleGoBattleScene() {
    // isEnteringBattle stays true until the lobby is really left, which may have to wait for a
    // tutorial. The back key's lock lives in the capture and so lasts as long as the callback.
    LeaveLobby(SceneType::BATTLE, [this, backKey = AndroidBackManager::HoldLock()] {
        BattleDataCache::isEnteringBattle = false;
        entryOverlay = nullptr;
    });
}

// No battle takes place, so the victory star and the win that a battle would have left are written
// here before the report.
void LobbyMode::EnterBattlePureStory() {
    BattleDataCache::starType.push_back(static_cast<int>(StarCondition::Victory));
    BattleDataCache::result = BATTLE_RESULT::WIN;
    start(ReportPureStory());
}

engine::Routine<> LobbyMode::ReportPureStory() {
    entryOverlay = UILoading::Open();
    // Waits for other requests to finish before the win is sent; the overlay is opened first and
    // covers this wait too.
    co_await engine::until([] { return !ServerAPI::IsDoingAPI(); });
    ServerAPI::ExitBattle({this, &LobbyMode::ExitBattleCB});
}

// On a retry the entry stays open and BattleDataCache still holds the win, so ReportPureStory can
// send it again. A refusal shows the message and ends the entry.
void LobbyMode::ExitBattleFailed(const std::string& message, bool canRetry) {
    const Action again(this, [this] { start(ReportPureStory()); });
    if (canRetry) return ServerAPI::ShowSystemMessage(message, AwaitedAnswer(again).Then(again));
    ServerAPI::ShowSystemMessage(message, {});
    // A story that was played has left the screen black, a skipped one hasn't, so the blocker is
    // lifted only if it is up.
    if (customBlackBlocker && customBlackBlocker->object()->isActive())
        CustomBlockerStart(false, {}, true, FADE_SECONDS, true);
    EndEntry();
}

void LobbyMode::ExitBattleCB(const ServerResponseObject& response) {
    entryOverlay = nullptr;
    const ExitBattleVerdict verdict = JudgeExitBattle(response);
    if (!verdict.IsAccepted())
        return ExitBattleFailed(verdict.message, verdict.kind != ExitBattleVerdict::Kind::Refused);

    const APIData::ExitBattleResult& reply = *verdict.reply;
    ClientData& data = ClientData::instance();
    // The team and the noMoreAutoNext flag have to be read before ClearSetting. The flag goes into
    // a member because EnterNextMainQuest needs it afterwards.
    const auto team = data.GetTeam(BattleDataCache::type(), BattleDataCache::teamID);
    wasNoMoreAutoNext = BattleDataCache::noMoreAutoNext;
    BattleDataCache::ClearSetting();

    const auto& rewards = reply.finalRewards;
    // Rewards with any experience use the full settle screen, others the one for rewards alone.
    if (data.HasFlag("TutorialGacha") && rewards && rewards->HasReward())
        OpenSettleScreen(ScreenName::ByConfig(rewards->HasAnyExp() ? "x_btSettle" : "x_btSettle_onlyReward"),
                         "x_btSettle_winTitle_normal2", rewards, team->member, {});

    const Action reported = btCB;  // it may start the next entry, which replaces it
    // Without changed data the callback runs at once. Otherwise it waits for GetUserData, so that
    // it sees the new state, and the captured overlay stays up until then.
    if (!reply.updateList || reply.updateList->empty()) return reported();
    ServerAPI::GetUserData(*reply.updateList, true, true,
                           {this, [reported, overlay = UILoading::Open()] { reported(); }});
}

// After a skipped story the main story goes on by itself.
void LobbyMode::EnterNextMainQuest() {
    if (!idleGameUI) return;
    // Looks one quest further in the same area: after quest 4 of area 2 it asks for quest 5 of
    // area 2, and past the area's last quest the row is null.
    const auto next =
        BattleMapData::GetDataInfo(BattleDataCache::lastAreaID, BattleDataCache::lastQuestID + 1);
    // btNotEnteredCB is handed on, so the first caller still hears of it if a later quest in the
    // chain can't be entered.
    if (next && !wasNoMoreAutoNext)
        return EnterBattleInit(next->areaID, next->questID, next->teamType(),
                               {idleGameUI.get(), &LobbyIdleGame::AutoCheckProgress}, {}, btNotEnteredCB);
    if (next || idleGameUI->isCheckingProgress) idleGameUI->AutoCheckProgress();
}

void LobbyMode::LeaveLobby(SceneType goWhere, Action leaveLobbyCallBack) {
    // Raised before the routine starts, so that no entry begins while Leave waits for a tutorial.
    isLeavingLobby = true;
    start(Leave(goWhere, std::move(leaveLobbyCallBack)));
}

engine::Routine<> LobbyMode::Leave(SceneType goWhere, Action leaveLobbyCallBack) {
    co_await engine::until([] { return !TutorialSystem::InTutorial(); });
    UIViewFlow::ClearViewFlow(true);
    // With NONE the loading screens are left as they are.
    if (goWhere != SceneType::NONE) UILoading::ResetAll();
    isLeavingLobby = false;
    // Runs before the switch, while the lobby's members can still be used, as the battle's
    // callback does with entryOverlay.
    leaveLobbyCallBack();
    MySceneManager::SwitchScene(goWhere);
}
