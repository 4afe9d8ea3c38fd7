/*
 * Shows the route in the lobby and keeps its clock. Setup reads the route, draws background, next
 * stage and team, and leaves the first status update to the following frame. From then on frame
 * drives everything: about once a second UpdateExpdStatus redraws time, finds and walking, and
 * once a period RefreshUserData takes its place, which may ask the server and then leads back to
 * UpdateExpdStatus. The two flags isInitialize and isStartCounting tie these together: clearing
 * the first makes the route be read again, clearing the second makes the team set off again.
 */
#include "game/expedition/route/IdleGame.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/expedition/ClockText.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/CollectionName.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

// Restarting puts a running tween back to its beginning, so callers must not ask for it on each
// tick of the clock.
void RestartOrStop(engine::Tween* tween, bool runs) {
    if (!tween) return;
    tween->setEnabled(runs);
    if (runs) tween->restart();
}

}  // namespace

// Null outside the lobby, and also if the lobby's idle game is of another class.
IdleGame* IdleGame::OfLobby() {
    const LobbyMode* lobby = LobbyMode::instance();
    return lobby ? dynamic_cast<IdleGame*>(lobby->idleGameUI.get()) : nullptr;
}

// The exchange stores whether the route is missing now and yields what was stored before, so a
// lasting gap is logged once. Finding the route again rearms the warning.
const Expedition* IdleGame::FindRoute() {
    const Expedition* route = Route::Find(main_Group);
    if (!std::exchange(hasWarned, !route) && !route) engine::logWarning("Why cannot find expedition!?");
    return route;
}

// Looks the route up directly, because FindRoute changes hasWarned and may log.
bool IdleGame::CanReceive() const {
    const Expedition* route = Route::Find(main_Group);
    return route && route->accumulateCount > 0;
}

// -- Set-up --

void IdleGame::InitializeData() {
    // Without a route isInitialize stays false, so the next Setup tries again.
    const Expedition* route = FindRoute();
    if (!route) return;
    main_expeditionID = route->id;
    selectInfo = ExpeditionData::GetDataInfo(main_expeditionID);
    const Route::Clock clock = Route::Clock::Of(main_expeditionID);
    updateExpdInterval = clock.period;
    updateExpdIntervalMax = clock.cap;
    SetEmpty();
    isInitialize = true;
}

void IdleGame::SetEmpty() {
    using namespace OptionalWidgets;
    Show(receivedReward, false);
    Show(goNextStage, false);
    ShowAll({canGoNextStageHint, cantGoNextStageHint}, false);
    Write(cumulativeTime, "");
    RestartOrStop(exploring_pos, false);
    RestartOrStop(exploring_u, false);
    isStartCounting = false;
}

void IdleGame::Setup() {
    if (!isInitialize) InitializeData();
    if (selectInfo) {
        // Kept in a member because UpdateExpdStatus puts it into one of two captions at every
        // update.
        questNameCache =
            engine::compose(Caption::Get("ui_map_area_quest"),
                            ExpeditionAreaData::GetAreaName(selectInfo->areaID), selectInfo->GetName());
        if (questBG) questBG->setTexture(FileManager::LoadBG(selectInfo->BattleBG));
    }
    OptionalWidgets::Show(questBG, selectInfo != nullptr);
    ShowNextStage();
    ShowTeam();
    // ShowTeam may have put other figures into the slots; with the flag cleared, the next
    // UpdateExpdStatus sets them walking even if the team was walking before.
    isStartCounting = false;
    CoRoutineHub::GetInstance()->start(UpdateInNextFrame());
}

// The members close up, but no slot beyond the number of widgets is shown.
void IdleGame::ShowTeam() {
    ClientData& data = ClientData::instance();
    std::vector<std::string> members = data.GetTeam(useTeamType, data.GetTeamStatus(useTeamType))->member;
    // Works on a copy, and cuts before it closes up: with three widgets, the members a, "", b, c
    // become a, "", b and then a, b. The third widget is hidden, and c does not move up.
    members.resize(teammates.size());
    std::erase(members, "");
    for (size_t i = 0; i < teammates.size(); ++i) {
        const auto card = i < members.size() ? OwnedCards::Find(members[i]) : nullptr;
        if (i < members.size() && !card) engine::logWarning("Invalid card asset ID: " + members[i]);
        OptionalWidgets::Show(teammates[i], card != nullptr);
        if (card && teammates[i]) teammates[i]->Setup_btChar_spine(card->GetSkinInfo());
    }
}

engine::Routine<> IdleGame::UpdateInNextFrame() {
    co_await engine::nextFrame();
    UpdateExpdStatus();
}

// -- The clock --

void IdleGame::frame() {
    const auto change = engine::Runtime::current().part<Route::DayWatch>().Check(ServerUtil::serverTime());
    // A new day takes the place of this frame's tick, so the timers below do not advance.
    if (change.serverDay || change.clientDay) return RefreshUserData(change);

    if (minutes.HasTurned()) LookForNextStage();
    secondsTimer += engine::time().frameTime;
    expdTimer += engine::time().frameTime;
    if (secondsTimer < 1) return;
    secondsTimer = 0;
    // nextUpdateExpdTime starts at 0, so the first full second already leads to a refresh; after
    // that a whole period has to pass. A period of 0 means no periodic refresh.
    if (expdTimer >= nextUpdateExpdTime && updateExpdInterval > 0)
        RefreshUserData({});
    else
        UpdateExpdStatus();
}

void IdleGame::RefreshUserData(Route::DayWatch::Change change) {
    // The timer is set back even if no request follows. Otherwise frame would end up here every
    // second once the period is over, and would no longer reach UpdateExpdStatus.
    expdTimer = 0;
    nextUpdateExpdTime = updateExpdInterval;
    if (!AutoUpdateUserData) return;
    std::vector<std::string> collections;
    if (change.serverDay) collections = APIData::CollectionName::GetDailyUpdateCollection();
    collections.emplace_back("Expedition");
    ServerAPI::GetUserData(collections, true, true, {this, &IdleGame::UpdateExpdStatus}, true,
                           change.clientDay);
}

void IdleGame::UpdateExpdStatus() {
    using namespace OptionalWidgets;
    const Expedition* route = FindRoute();
    if (!route) return;
    const bool isTaught =
        ClientData::instance().HasFlag(ConfigStringData::GetConfig("flag_tutorial_settleExpedition"));
    // Until the tutorial's flag is set, the time shown is a fixed one from the config, which does
    // not grow, and a negative value counts as 0.
    const int seconds = isTaught
                            ? ClockText::Since(route->startDateTime(), updateExpdIntervalMax)
                            : std::max(0, ConfigIntData::GetConfig("expedition_tutorial_cumulativeTime"));
    const bool isFull = seconds >= updateExpdIntervalMax;

    Show(receivedReward, true);
    Write(cumulativeTime, ClockText(seconds).Text());
    ShowFinds(seconds);
    // The walk is started once, since doing it each second would restart the tweens. With a cap of
    // 3600, second 3599 leaves the team walking, and 3600 stops it and clears isStartCounting, so
    // that it sets off again when the time drops below the cap.
    if (isFull || !isStartCounting) SetWalking(!isFull);
    Write(questName,
          Caption::Get(isFull ? "2_lobby_idleGame_autoExplore_reached" : "2_lobby_idleGame_autoExplore",
                       questNameCache));
    Show(idleGameReachHint, isFull);
    isStartCounting = !isFull;
}

// A spark more for each minute.
void IdleGame::ShowFinds(int seconds) {
    if (!findBox) return;
    // The box appears when the first period is complete. The division drops the rest: 150 seconds
    // make 2 sparks.
    findBox->setActive(seconds >= updateExpdInterval);
    if (auto* sparks = findBox->getBelow<engine::ParticleSystem>(true))
        sparks->maxCount = std::min(seconds / 60, updateExpdIntervalMax);
}

void IdleGame::SetWalking(bool isWalking) {
    RestartOrStop(exploring_pos, isWalking);
    RestartOrStop(exploring_u, isWalking);
    const std::string& animation = isWalking ? ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_WALK
                                             : ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE;
    for (MyUnitSprite* teammate : teammates) {
        // Hidden slots and figures whose skeleton has no data yet are passed over, so ShowTeam
        // must have filled the slots before.
        engine::Skeleton* figure =
            teammate && teammate->object()->isActive() ? teammate->GetBattleFigure() : nullptr;
        if (!figure || !figure->data()) continue;
        // Set only if it differs, so that repeated calls at the cap do not begin the same
        // animation anew.
        if (figure->animation() != animation) figure->setAnimation(animation);
        RestartOrStop(teammate->object()->get<engine::TweenPosition>(), isWalking);
    }
}
