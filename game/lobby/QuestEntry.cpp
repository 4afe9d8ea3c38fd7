/*
 * Takes the player from the lobby into a battle or a pure story. EnterBattleInit fills
 * BattleDataCache, keeps the caller's callbacks and asks the server; EnterBattleCB then leaves for
 * the battle scene, plays the story or skips it. A pure story is reported as a won battle, and
 * ExitBattleCB turns the reply into a reward pop-up and the caller's callback. The callbacks and
 * the record outlive each request in shared state, so only one entry may run at a time. Refused
 * entries end in EndEntry, which frees that state again.
 */
#include "game/lobby/QuestEntry.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/client/result/ExitBattleVerdict.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/LobbyRewards.h"
#include "game/lobby/LobbyScreens.h"
#include "game/lobby/LobbyStories.h"
#include "game/lobby/PopUpTurn.h"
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

constexpr auto STORY_RESULT = "StoryResult";  // in the queue of pop-ups

// The kind of points that a battle of this type costs, if they can be bought.
Row<DefPointInformation> PointsOfBattle(const std::string& type) {
    if (type == BATTLE_TYPE::NORMAL) return DefPointData::GetDataInfo(DefPointType::ap);
    const auto arena = ClientData::instance().GetPVPInfo(type);
    return arena ? DefPointData::GetDataInfo(arena->defPointKey) : nullptr;
}

void OfferPoints(const std::string& refusal, const DefPointInformation& points, engine::Handler<> recovered) {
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

void QuestEntry::EnterBattleInit(int area, int quest, const std::string& type, Action cb,
                                 Action recoverPointCB, Action notEnteredCB) {
    EnterBattleInit({.areaID = area, .questID = quest, .type = type}, std::move(cb),
                    std::move(recoverPointCB), std::move(notEnteredCB));
}

void QuestEntry::EnterBattleInit(BattleStart battle, Action cb, Action recoverPointCB, Action notEnteredCB) {
    // A second entry would overwrite the record and callbacks of the first. It is turned away
    // without running any of its own callbacks.
    if (BattleDataCache::isEnteringBattle || isLeavingLobby) return;
    entryOverlay = UILoading::Open();
    // Team and supporter are filled in here, whatever the caller has put into the record.
    battle.teamID = ClientData::instance().GetTeamStatus(battle.type);
    battle.supporterUID = BattleDataCache::supporterUID;
    battle.isEnteringBattle = true;
    BattleDataCache::Start(std::move(battle));
    // Once true it is kept, so a map that has closed since is not forgotten.
    if (!BattleDataCache::isMapOpening) {
        BattleDataCache::isMapOpening = lobby.GetOpenQuestMap() != nullptr;
        engine::logInfo(
            engine::compose("Set BattleDataCache.isMapOpening: {0}", BattleDataCache::isMapOpening));
    }
    // Stored before the request goes out, because both outcomes read them.
    btCB = std::move(cb);
    btRecoverPointCB = std::move(recoverPointCB);
    btNotEnteredCB = std::move(notEnteredCB);

    const bool isSent = ServerAPI::EnterBattle(
        Request(&lobby, FailureDialog::Silent())
            .WithoutLobbyDuties()
            .OnFailure({this, &QuestEntry::EnterBattleFailed})
            .MergeAndRead<APIData::EnterBattleResult>({this, &QuestEntry::EnterBattleCB}));
    // Without a request no reply will come to end the entry, so it ends here and the caller is
    // told.
    if (!isSent) EndEntry();
}

void QuestEntry::EnterBattleCB(APIData::EnterBattleResult& reply) {
    // A filled result is a refusal inside a reply that did arrive; it takes the same path as a
    // failed request.
    if (!reply.result.empty())
        return EnterBattleFailed(reply.errorCode, LanguageLoader::ProcessString(reply.result));
    BattleDataCache::randomSeed = reply.randomSeed;
    const auto quest = BattleMapData::GetDataInfo(BattleDataCache::areaID, BattleDataCache::questID);
    // A quest without master data goes to the battle scene too.
    if (!quest || !quest->isPureStory) return EnterBattleGoBattleScene();

    const bool isNew = !BattleDataCache::alreadyPassedBattleBeforEnter;
    // All of these must hold: first pass, the current main area, an idle game, the tutorial over,
    // and the setting for playing such stories off.
    const bool isSkipped = isNew && quest->areaID == MainInfo::areaID() && idleGame &&
                           Progress::IsTutorialOver() &&
                           !ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_playEventWhenMainStory);
    if (isSkipped) {
        // Replaced, not wrapped: once the skipped story is reported, the next main quest follows.
        btCB = {this, &QuestEntry::EnterNextMainQuest};
        return EnterBattlePureStory();
    }

    // The caller's callback is copied into the new one, as btCB itself is overwritten here. It
    // runs first, then the idle game checks its progress, and the black is lifted last.
    btCB = {this, [this, callers = btCB] {
                callers();
                if (idleGame) idleGame->AutoCheckProgress();
                lobby.blocker.CustomBlockerStart(false, {}, true, BlackBlocker::FADE_SECONDS, true);
            }};
    // Runs when the screen is black. TriggerEvent also calls back if the story was declined or
    // could not be played, so the quest is reported in those cases too.
    const auto play = [this, quest] {
        entryOverlay = nullptr;
        stories.TriggerEvent(quest->story, quest->GetOutline(false),
                             {this, &QuestEntry::EnterBattlePureStory}, quest->showSkipPoPUP, -1, -1,
                             quest->storyTag);
    };
    lobby.blocker.FadeToBlack(BlackBlocker::FADE_SECONDS, play, false, true);
}

void QuestEntry::EnterBattleFailed(int errorCode, const std::string& errorRes) {
    const FailureDialog failure = {.lost = "2_lobby_quest_enterBattle",
                                   .refused = "2_lobby_quest_enterBattle"};
    // Read before EndEntry clears the record. Short of points in a normal battle: an offer, and
    // the record is cleared. Short in an arena: an offer, and the record stays. With another error
    // there is no offer, and the record is cleared.
    const auto points =
        errorCode == ServerAPI::NOT_ENOUGH_DEF_POINT ? PointsOfBattle(BattleDataCache::type()) : nullptr;
    points ? OfferPoints(failure.Text(errorCode, errorRes), *points, btRecoverPointCB)
           : failure.Show(errorCode, errorRes);
    // An arena's preparation stays open with its rival, for another try.
    EndEntry(points && BattleDataCache::type() != BATTLE_TYPE::NORMAL);
}

void QuestEntry::EndEntry(bool keepsRecord) {
    BattleDataCache::isEnteringBattle = false;
    if (!keepsRecord) BattleDataCache::ClearSetting();
    entryOverlay = nullptr;
    // Comes last and empties the member first, so a callback that starts another entry is accepted
    // and the callback stored by that entry is not lost.
    std::exchange(btNotEnteredCB, {})();
}

void QuestEntry::EnterBattleGoBattleScene() {
    // The entry counts as running until Leave calls this, just before the scene changes. The
    // captured lock holds the back key for the same time.
    LeaveLobby(MySceneManager::Type::BATTLE, [this, backKey = AndroidBackManager::HoldLock()] {
        BattleDataCache::isEnteringBattle = false;
        entryOverlay = nullptr;
    });
}

void QuestEntry::EnterBattlePureStory() {
    // No battle is fought to set these, so the victory is written into the record before the
    // report is sent.
    BattleDataCache::starType.push_back(static_cast<int>(StarCondition::Victory));
    BattleDataCache::result = BATTLE_RESULT::WIN;
    lobby.start(ReportPureStory());
}

engine::Routine<> QuestEntry::ReportPureStory() {
    entryOverlay = UILoading::Open();
    // The report waits until other server calls have finished.
    co_await engine::until([] { return !ServerAPI::IsDoingAPI(); });
    ServerAPI::ExitBattle({this, &QuestEntry::ExitBattleCB});
}

void QuestEntry::ExitBattleFailed(const std::string& message, bool canRetry) {
    const Action again(this, [this] { lobby.start(ReportPureStory()); });
    // The record has not been cleared at this point, so another try reports the same result.
    if (canRetry) return ServerAPI::ShowSystemMessage(message, AwaitedAnswer(again).Then(again));
    ServerAPI::ShowSystemMessage(message, {});
    // A skipped story never faded to black, so there may be nothing to lift.
    if (lobby.blocker.IsShown())
        lobby.blocker.CustomBlockerStart(false, {}, true, BlackBlocker::FADE_SECONDS, true);
    EndEntry();
}

void QuestEntry::ExitBattleCB(const ServerResponseObject& response) {
    entryOverlay = nullptr;
    const ExitBattleVerdict verdict = JudgeExitBattle(response);
    if (!verdict.IsAccepted())
        return ExitBattleFailed(verdict.message, verdict.kind != ExitBattleVerdict::Kind::Refused);

    const APIData::ExitBattleResult& reply = *verdict.reply;
    ClientData& data = ClientData::instance();
    // Team and auto-next flag both come from the record, so they are read before ClearSetting.
    const auto team = data.GetTeam(BattleDataCache::type(), BattleDataCache::teamID);
    wasNoMoreAutoNext = BattleDataCache::noMoreAutoNext;
    BattleDataCache::ClearSetting();

    const bool needsFetch = reply.updateList && !reply.updateList->empty();
    // Shared by the pop-up and the fetch, as either may come first. With an empty update list it
    // is true at once; with two entries it is false until GetUserData calls back, and the
    // settlement reads it when its turn comes.
    const auto isFetched = std::make_shared<bool>(!needsFetch);
    const auto& won = reply.finalRewards;
    if (data.HasFlag("TutorialGacha") && won && won->HasReward()) {
        // In the queue of pop-ups, for notices and tutorials wait until it has been read.
        PopUpTurn::Queue(&lobby, STORY_RESULT, [=, this, members = team->member](Action done) {
            return rewards.OpenSettleScreen(
                ScreenName::ByConfig(won->HasAnyExp() ? "x_btSettle" : "x_btSettle_onlyReward"),
                "x_btSettle_winTitle_normal2", won, members, done, *isFetched);
        });
        // Gets an idle queue going; if another pop-up has the turn, this one waits behind it.
        PopUpTurn::Pass(STORY_RESULT);
    }

    const Action reported = btCB;  // it may start the next entry, which replaces it
    if (!needsFetch) return reported();
    // The overlay lives in the callback, so it stays up until the data has arrived.
    ServerAPI::GetUserData(*reply.updateList, true, true, {this, [=, overlay = UILoading::Open()] {
                                                               *isFetched = true;
                                                               reported();
                                                           }});
}

// After a skipped story the main story goes on by itself.
void QuestEntry::EnterNextMainQuest() {
    if (!idleGame) return;
    // Looks only within the same area: after quest 4 it asks for quest 5, and finds none at the
    // end of the area.
    const auto next =
        BattleMapData::GetDataInfo(BattleDataCache::lastAreaID, BattleDataCache::lastQuestID + 1);
    if (next && !wasNoMoreAutoNext)
        return EnterBattleInit(next->areaID, next->questID, next->teamType(),
                               {idleGame.get(), &LobbyIdleGame::AutoCheckProgress}, {}, btNotEnteredCB);
    // With a next quest but auto-next stopped, progress is checked anyway; with none, only if a
    // check is already under way.
    if (next || idleGame->isCheckingProgress) idleGame->AutoCheckProgress();
}

void QuestEntry::LeaveLobby(MySceneManager::Type goWhere, Action leaveLobbyCallBack) {
    // Set before the routine starts, since that may wait for a tutorial, and no entry may begin
    // meanwhile.
    isLeavingLobby = true;
    lobby.start(Leave(goWhere, std::move(leaveLobbyCallBack)));
}

engine::Routine<> QuestEntry::Leave(MySceneManager::Type goWhere, Action leaveLobbyCallBack) {
    co_await engine::until([] { return !TutorialSystem::InTutorial(); });
    UIViewFlow::ClearViewFlow(true);
    if (goWhere != MySceneManager::Type::NONE) UILoading::ResetAll();
    isLeavingLobby = false;
    // Runs before the switch, while the lobby's objects are still there for the callback to use.
    leaveLobbyCallBack();
    MySceneManager::SwitchScene(goWhere);
}
