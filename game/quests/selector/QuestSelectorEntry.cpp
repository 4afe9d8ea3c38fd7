// The road into a quest or a mop-up. Its two pages serve every screen in turn, so each entry replaces all
// their callbacks.
#include "game/quests/selector/QuestSelector.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/points/UIRecoverPoint.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/quests/mopup/QuestPrepareUIForMopup.h"
#include "game/quests/prepare/Preparing.h"
#include "game/quests/prepare/QuestPrepareUIForNormal.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/teams/UITeamForNormal.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

// `place` is the area, or the area and the quest.
void AskRecoverPlays(DefPointType type, bool canRecover, const std::vector<int>& place,
                     const std::string& kind, const engine::Handler<>& recoverCB) {
    const Row<DefPointInformation> point = DefPointData::GetDataInfo(type);
    // Recovery is offered while the count logged for this place is below the limit: with
    // consume_limit at 3, counts 0 to 2 offer it and 3 brings the refusal.
    if (point && canRecover &&
        point->consume_limit > ClientData::instance().GetPlayLogCount(point->GetPlayLogKey(place))) {
        // An area has no second number, so -1 stands for the quest.
        UIRecoverPoint::Open(type, recoverCB, place[0], place.size() > 1 ? place[1] : -1);
        return;
    }
    // For "quest" the keys are "2_lobby_quest_cantPlay_reachLimit_title" and "_msg". The refusal
    // also gets recoverCB, so a caller must not take that callback as proof that plays were
    // restored.
    const std::string key = "2_lobby_" + kind + "_cantPlay_reachLimit";
    UIPopUp_::Open(Caption::Get(key + "_title"), Caption::Get(key + "_msg"), recoverCB);
}

// `end` runs when it has been closed, or at once if there is nothing to show.
void ShowMopUpResult(const std::shared_ptr<BattleResult>& rewards, const std::vector<std::string>& members,
                     const engine::Handler<>& end) {
    LobbyMode* lobby = LobbyMode::instance();
    // Each early way out still calls `end`, because the caller's remaining steps hang on it.
    if (!lobby || !rewards || !(rewards->HasAnyExp() || rewards->HasReward())) return end();

    const std::string key = rewards->HasAnyExp() ? "x_btSettle" : "x_btSettle_onlyReward";
    const engine::Object* screen = lobby->OpenUIByConfig(key);
    auto* result = screen ? screen->get<UIBattleRes>() : nullptr;
    if (!result) {
        engine::logWarning(screen ? "Din't attach UIBattleRes." : "Cannot open UI.");
        return end();
    }
    // Holds its own copies, since it runs after this function has returned. The screen is released
    // under the same key that opened it, and only then does `end` go on.
    const auto close = [lobby, key, end] {
        lobby->ReleaseUI(ConfigStringData::GetConfig(key + "_uiBundle"),
                         ConfigStringData::GetConfig(key + "_uiAsset"));
        end();
    };
    result->Initialize("2_lobby_questInfo_MopUpFinish", rewards, members, {lobby, close}, true);
}

}  // namespace

// -- A quest --

void QuestSelector::ForceIntoQuest(int areaID, int questID, Action cb_prepareDone) {
    // The short form has no use for the team type, so a local takes it.
    std::string questType;
    ForceIntoQuest(areaID, questID, {}, {}, std::move(cb_prepareDone), {}, questType);
}

void QuestSelector::ForceIntoQuest(int areaID, int questID, Action cb_recoverDone, Action cb_endMopUp,
                                   Action cb_prepareDone, Action cb_close, std::string& questType) {
    questType.clear();
    const auto area = BattleAreaData::GetDataInfo(areaID);
    // Without an area there is no quest either, so the one check below covers both, and `area` can
    // be read after it.
    const BattleMapData::Quest quest =
        area ? BattleMapData::GetDataInfo(areaID, questID, area.get()) : nullptr;
    if (!quest) {
        engine::logWarning(engine::compose("Cannot find map data at {0}:{1}", areaID, questID));
        return cb_close();
    }
    // The area's limit comes before the quest's. Either question ends this call: the entry does
    // not resume by itself, so cb_recoverDone has to start it again if wanted.
    if (!area->CanUse()) return AskRecoverAreaLimitTimes(*area, cb_recoverDone);
    if (!quest->CanUse()) return AskRecoverQuestLimitTimes(*quest, cb_recoverDone);
    if (quest->isPureStory) return cb_prepareDone();

    if (!Preparing::Fetch(prepareQuestPage, "2_lobby_questPrepare", "[QuestPrepareUIForNormal]"))
        return cb_close();
    prepareQuestPage->closeCB = cb_close;
    // The page's own `done` runs before the caller's callback, and both wait until the mop-up has
    // succeeded and its result is closed.
    prepareQuestPage->mopUpCB = [cb_endMopUp](const BattleMapData::Quest& mopped, int count,
                                              const Action& done) {
        MopUpCB({{mopped, count}}, mopped->teamType(), [done, cb_endMopUp] {
            done();
            cb_endMopUp();
        });
    };
    // The count is stored before cb_prepareDone, by which the caller enters the quest, so it is in
    // place when the battle begins.
    prepareQuestPage->autoContinuousCB = [cb_prepareDone](int count) {
        BattleDataCache::autoContinuousCounter = count;
        cb_prepareDone();
    };
    if (!prepareQuestPage->Setup(quest, cb_prepareDone, nullptr, std::nullopt)) return;
    if (!prepareQuestPage->OpenFormation()) return cb_close();
    // Set last, so a caller that finds a team type here knows that the formation has opened.
    questType = quest->teamType();
}

void QuestSelector::AskRecoverAreaLimitTimes(const BattleAreaInformation& area, Action recoverCB) {
    AskRecoverPlays(DefPointType::sp_battleareatimes, area.canRecoverPlayLogLimit, {area.id}, "area",
                    recoverCB);
}

void QuestSelector::AskRecoverQuestLimitTimes(const BattleMapInformation& quest, Action recoverCB) {
    AskRecoverPlays(DefPointType::sp_battletimes, quest.canRecoverPlayLogLimit, {quest.areaID, quest.questID},
                    "quest", recoverCB);
}

// -- Mopping up --

void QuestSelector::ForceIntoMopUp(bool isCard, int targetItemID, Action closed) {
    using enum QuestPrepareUIForMopup::SetupType;
    if (!Preparing::Fetch(prepareMopupPage, "2_lobby_mopupPrepare", "[QuestPrepareUIForMopup]")) return;
    // Drops the callback of the previous entry during setup. The new one needs the formation,
    // which is fetched below; if that fails, none stays behind.
    prepareMopupPage->closeCB = nullptr;
    prepareMopupPage->isRootUI = !isAnyOpen();  // opened over the hub, it hands the hub back
    prepareMopupPage->mopUpCB = [](const std::vector<ServerAPI::MopupInfomation>& order, const Action& done) {
        MopUpCB(order, BATTLE_TYPE::NORMAL, done);
    };
    prepareMopupPage->SetupMopUpQuest(targetItemID, isCard ? Card : Normal);

    UITeamForNormal* team = Preparing::FetchFormation();
    if (!team) return;
    // This flag is static and outlasts the page, so it is raised before the formation is set up
    // and lowered again by closeCB.
    UITeam::hasMemoryCard = true;
    team->SetupWithOutQuest(false);
    team->SetupBonusForMember(-1, -1);
    team->Setup({{BATTLE_TYPE::NORMAL}});
    team->SetupFriendStatus(false, -1, {});
    // Lowers the flag and closes the formation before `closed` runs, so the caller's screen goes
    // on with both already undone.
    prepareMopupPage->closeCB = {team, [team, closed] {
                                     UITeam::hasMemoryCard = false;
                                     team->CloseWithOpener();
                                     closed();
                                 }};
    team->ReOpen();
}

void QuestSelector::MopUpCB(const std::vector<ServerAPI::MopupInfomation>& infoList,
                            const std::string& teamType, Action endAPICB) {
    // The request below is handed none of this, so the order, type and team go into the cache
    // before it is sent; a failure clears the setting again.
    BattleDataCache::mopupInfoList = infoList;
    BattleDataCache::SetType(teamType);
    const int teamID = BattleDataCache::teamID = ClientData::instance().GetTeamStatus(teamType);

    // Captures by value, because the reply arrives after this function and its parameters are
    // gone.
    const auto settled = [=](APIData::ExitBattleResult& reply) {
        const auto canPlay = [](const auto& line) { return QuestPlays::CanPlay(*line.questInfo); };
        // With two quests, one still playable keeps the preparation page open; if neither is, it
        // closes. The test for an empty list matters because none_of is true for one.
        const bool isUsedUp = !infoList.empty() && std::ranges::none_of(infoList, canPlay);
        if (isUsedUp && prepareQuestPage && prepareQuestPage->object()->isActiveInScene())
            prepareQuestPage->Close();
        // Uses the team number taken when the request was made, so a later change of team does not
        // alter whose members are shown.
        ShowMopUpResult(reply.finalRewards, ClientData::instance().GetTeam(teamType, teamID)->member,
                        endAPICB);
    };
    const std::string caption = "2_lobby_questInfo_MopUpBattle";
    // Both kinds of failure show the same caption, and endAPICB does not run after either.
    ServerAPI::MopUpBattle(Request(nullptr, {.lost = caption, .refused = caption})
                               .OnFailure([](int, const std::string&) { BattleDataCache::ClearSetting(); })
                               .MergeAndRead<APIData::ExitBattleResult>(settled));
}
