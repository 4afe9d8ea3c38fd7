// The lobby's life: its entry, the duties after each refresh of the user data, and the return to the hub.
#include "game/lobby/LobbyMode.h"

#include "engine/base/Log.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/Widget.h"
#include "game/assets/FileManager.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/PopUpTurn.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/commands/WayFromDefeat.h"
#include "game/lobby/hints/UnlockAnimationController.h"
#include "game/lobby/rules/CharacterStepping.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/lobby/rules/Progress.h"
#include "game/lobby/rules/WayBack.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/lobby/widgets/LobbyActionButton.h"
#include "game/net/ServerAPI.h"
#include "game/shell/platform/NotificationsManager.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUpOptions.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// Waits until the platform has answered. The flag is shared with the callback, so it still exists
// if this routine ends with the lobby before the answer comes. An error is logged and counts as an
// answer too, so a failed restore doesn't hold up the entry.
engine::Routine<> RestorePurchases() {
    const auto isDone = std::make_shared<bool>(false);
    PlatformSDKManager::RestorePurchase([isDone](const std::string& error) {
        if (!error.empty()) engine::logError("[PlatformSDKManager] RestorePurchase Error: " + error);
        *isDone = true;
    });
    co_await engine::until([isDone] { return *isDone; });
}

}  // namespace

bool LobbyMode::IsInLobby() {
    return live && !live->IsCovered();
}

void LobbyMode::ResetStaticVariable() {
    LobbyDisplay::CardDisplayIndex = LobbyDisplay::indexStatus = 0;
    ForgetPutOffTutorials();
}

void LobbyMode::created() {
    if (live) engine::logWarning("WTF!? why instance not destroy.");
    live = this;
    // Arms TriggerAfterBackLobby, which uses the flag up, so that the way back from a battle is
    // looked for once for each lobby that is created.
    isBackLobby = true;
    BattleDataCache::isEnteringBattle = false;  // a forced re-login may have cut an entry short
    OptionalWidgets::Show(idleGameUI.get(), false);
    blocker.CustomBlockerStart(true, {}, false, 0, false);
    if (display.CVWidget) display.CVWidget->setAlpha(0);

    UIPopUp_::InitUIPopUp(UIInputRoot);
    if (UIPopUp_::ins) UIPopUp_::ins->object()->name = "MsgBox";  // as in every scene
    UIPopUpInput::InitUIPopUp(UIInputRoot);
    UIPopUpDoubleInput::InitUIPopUp(UIInputRoot);
    UIPopUpNoReply::InitUIPopUp(UIInputRoot);
    UIPopUpOptions::InitUIPopUp(UIInputRoot);

    RegisterActions();
    iapManager = lobbyHooks.shop.MakeIAPManager();
    SystemSFX::GetInstance().RefreshVolume();
}

void LobbyMode::RegisterActions() {
    // The handlers below are bound to this lobby, so the registrations made before are dropped
    // first.
    LobbyActionButton::Clear();
    LobbyActionButton::Register("ReturnToLobby", {this, &LobbyMode::ReturnToLobby});
    LobbyActionButton::Register("ChangeLobbyDisplay",
                                {this, [this] {
                                     // The refresh has to be requested before BackToLobby, because
                                     // BackToLobbysCallback reads and clears that request. In the
                                     // other order the idle game would be set up again one return
                                     // too late.
                                     display.ChangeLobbyDisplay({this, [this] {
                                                                     SetRefreshTeaammate();
                                                                     BackToLobby(CharacterStepping::First);
                                                                 }});
                                 }});
    LobbyActionButton::Register("SelectWarningTag", {this, [this] { stories.SelectWarningTag(); }});
    LobbyActionButton::Register("OpenMyProfile", {this, &LobbyMode::OpenMyProfile});
    LobbyActionButton::Register("ShowGemInfo", {this, &LobbyMode::ShowGemInfo});
    LobbyActionButton::Register("SkipAllReveals", {this, [this] { rewards.TriggerGachaAnimate(2); }});
    LobbyActionButton::Register("ChatWithWorld", {this, &LobbyMode::ChatWithWorld});
    LobbyActionButton::Register("OpenQuestMap", {this, [this] { OpenQuestMap(); }});
    LobbyActionButton::Register("SwitchUIVisible", {this, &LobbyMode::SwitchUIVisible});
}

void LobbyMode::started() {
    start(EnterLobby());
}

// A pass may end while a screen shows what it makes cheaper.
void LobbyMode::frame() {
    const ClientData& player = ClientData::instance();
    const auto ended = std::ranges::count_if(
        player.benefit, [&](const auto& benefit) { return !player.IsInForce(*benefit); });
    // Only a rising count matters. From 0 to 1 a benefit has just run out and the open screens
    // refresh their prices; from 1 to 0 new data has replaced the list, and the lower count is
    // merely stored as the new base.
    if (std::exchange(endedBenefits, ended) < ended) HasQuotes::RefreshShown();
}

engine::Routine<> LobbyMode::EnterLobby() {
    co_await engine::nextFrame();
    ResetUI();
    co_await engine::nextFrame();
    // Entries in the update list mean that the user data at hand is out of date, so it is fetched
    // first. Both branches end in GetUserDataCB, which starts Refresh.
    ServerAPI::UserDataAdditionUpdateList.empty() ? GetUserDataCB() : TriggerUpdateUserData();
}

void LobbyMode::TriggerUpdateUserData() {
    // The callback holds the overlay, which thereby lasts as long as the callback itself.
    ServerAPI::GetUserData({}, true, false, {this, [this, overlay = UILoading::Open()] { GetUserDataCB(); }});
}

void LobbyMode::GetUserDataCB() {
    NotificationsManager::GetInstance();
    start(Refresh());
}

// The lobby stays dark while the idle game leads through forced quests.
engine::Routine<> LobbyMode::Refresh() {
    ReplayBGM();
    co_await engine::nextFrame();
    // Has to come before the wait below, which watches the flag that this check may set for as
    // long as a forced quest runs.
    AutoCheckProgressByIdleGame();
    co_await engine::until([this] {
        const bool isChecking = idleGameUI && idleGameUI->isCheckingProgress;
        return !isChecking && !display.IsBackgroundOnItsWay();
    });
    blocker.CustomBlockerStart(false, {}, true, BlackBlocker::FADE_SECONDS, false);
    co_await engine::nextFrame();
    OptionalWidgets::Show(ProfileUI.get(), true);
    co_await engine::nextFrame();
    display.InitializeLobbyChar();
    co_await engine::nextFrame();
    // The duties wait for the platform's answer, so they start with the purchases already restored
    // or the error logged.
    co_await RestorePurchases();
    MustTriggerAfterEveryGetUserData();
}

void LobbyMode::AutoCheckProgressByIdleGame() {
    if (idleGameUI) idleGameUI->CheckProgressWithoutSetup();
}

// Works down a list of duties by priority: first profile, forced quest, way from a defeat,
// tutorial, pop-ups, and last the way back from a battle. Each one that takes over the screen
// returns, and the later ones wait for the next call. The order therefore decides what the player
// sees first.
void LobbyMode::MustTriggerAfterEveryGetUserData() {
    if (BattleDataCache::isEnteringBattle || UIPopManager::GetInstance()->IsPopping()) return;
    ShowCampaignEntrances();
    // The campaign strip above is refreshed even during a tutorial or an unlock animation;
    // everything from here on would disturb them.
    if (TutorialSystem::InTutorial() || UnlockAnimationController::IsPlaying()) return;
    display.UpdateLobbyDefaultView();
    if (Progress::IsFirstProfileDue()) return firstProfile.Open(idleGameUI);
    using enum LobbyIdleGame::ForcedQuest;
    const auto story = idleGameUI ? idleGameUI->GetForcedQuest() : None;
    if (story == GoesOn) return;
    if (WayFromDefeat::Follow()) {
        // Marks the arrival as dealt with. Otherwise a later call would still find the battle as
        // the last scene and could lead the player back to where it began.
        MySceneManager::LastScene = SceneType::LOBBY;
        return;
    }
    // Tutorials build on the story that waits, and begin in the hub: one would break off a running draw.
    const bool mayTeach = story != Waits && !uiHooks.lobby.isGachaOpen() && !IsCovered();
    if (mayTeach && OpenDueTutorial()) return;
    if (!Progress::IsTutorialOver()) {
        // No tutorial is due here, since OpenDueTutorial has just returned false. Past main quest
        // 13 the end flag is sent to the server, and its reply resumes the duties. Until then
        // pop-ups and the way back stay closed.
        if (mayTeach && Progress::HasPassedMainQuest(13)) EndTutorials();
        return;
    }
    QueueDailyPopUps();

    // What follows belongs to the arrival from another scene. The last line of this method sets
    // the mark that stops it from running again on later refreshes.
    if (MySceneManager::LastScene == SceneType::LOBBY) return;
    if (TriggerAfterBackLobby()) {
        // A screen has been opened over the hub. Without a lobby card the character is a full-size
        // picture, which is closed here unless a tutorial is running.
        if (!TutorialSystem::InTutorial() && !display.lobbyCard) CharacterCardCG::CloseActive();
    } else if (!lobbyHooks.story.eventRunning() && !(idleGameUI && idleGameUI->isCheckingProgress)) {
        display.GreetOrFallSilent();
    }
    MySceneManager::LastScene = SceneType::LOBBY;
}

void LobbyMode::QueueDailyPopUps() {
    // With a screen open only the notices are triggered. The flag makes BackToLobbysCallback run
    // the duties again once the player is back, and the pop-ups get their turn then.
    arePopUpsLate = UIViewFlow::isAnyOpen();
    if (arePopUpsLate) return notices.TriggerNotify(true);
    popUps.TriggerDailyPopUps();
    notices.TriggerNotify(false);
    popUps.TriggerLobbyPopUp(false);
    PopUpTurn::Pass("TriggerAfterEveryGetUserData");
}

void LobbyMode::ShowCampaignEntrances() {
    // The strip is opened once and kept; later calls only refresh it. If it could not be opened
    // the reference stays empty, and the next call tries again.
    if (lobbyCampaignUI) return lobbyCampaignUI->RefreshUI();
    const auto [bundle, asset] = ScreenName::ByConfig("2_lobby_campaignUI");
    if (engine::Object* strip = FileManager::OpenUI(bundle, asset, lobbyTopUI, true))
        lobbyCampaignUI = strip->get<CampaignEntrances>();
}

void LobbyMode::UpdateLobbyUI_campaign() {
    if (lobbyCampaignUI) lobbyCampaignUI->RefreshUI();
}

bool LobbyMode::TriggerTutorial(const std::string& bundleName, const std::string& uiName) {
    if (!OpenUI(bundleName, uiName, true)) return false;
    // Set only after the tutorial has opened, so a missing one leaves the way back from a battle
    // untouched.
    MySceneManager::LastScene = SceneType::LOBBY;
    return true;
}

// What can't be opened gives way to what comes after it.
bool LobbyMode::OpenDueTutorial() {
    for (std::string name = DueTutorial(); !name.empty(); name = DueTutorial()) {
        if (TriggerTutorial(TUTORIAL_BUNDLE, name)) return true;
        // DueTutorial has to pass over this name from now on, or the loop would ask for the same
        // missing screen forever.
        PutOffTutorial(name);
    }
    return false;
}

// The last tutorial does so itself, if it can be played.
void LobbyMode::EndTutorials() {
    const auto goOn = [this](const ServerAPI::UserDataReply&) {
        // Both are checked when the reply arrives, as the player may have left the hub meanwhile.
        // If the flag had not taken effect, going on would lead straight back to EndTutorials and
        // send the request again, without end.
        if (Progress::IsTutorialOver() && IsInLobby()) MustTriggerAfterEveryGetUserData();
    };
    ServerAPI::SetFlag(
        ProjectConfig::TUTORIAL_FLAG_END,
        Request(this, FailureDialog::Silent()).WithoutOverlay().WithoutLobbyDuties().Merge(goOn));
}

// True if something was opened in place of the hub, in which case the caller leaves out the
// greeting.
bool LobbyMode::TriggerAfterBackLobby() {
    // The exchange stands first so that the flag is used up even if the last scene was no battle.
    // Swapped, it would stay set and could act on a later call.
    if (!std::exchange(isBackLobby, false) || MySceneManager::LastScene != SceneType::BATTLE) return false;
    const WayBack way = WayBack::Find();
    switch (way.to) {
        case WayBack::To::Hub:
            return false;
        case WayBack::To::CharacterStories:
            return lobbyHooks.profile.WatchStory(way.assetID, BattleDataCache::cardList,
                                                 {this, [this] { BackToLobby(); }});
        case WayBack::To::MainStory:
            // The mark is cleared as it is read, so one battle begun from the map reopens the map
            // once. Without the mark the player stays in the hub.
            if (!std::exchange(BattleDataCache::isMapOpening, false)) return false;
            OpenQuestMap();
            return true;
        case WayBack::To::Command:
            CommandManager::Execute(way.command);
            if (way.forgetsBattle) BattleDataCache::ClearLastCache();
            return true;
    }
    return false;
}

void LobbyMode::ReturnToLobby() {
    CloseAllUI();
    BackToLobby();
}

void LobbyMode::BackToLobby(int overwriteManualType) {
    // The wish for a certain character counts only while the display keeps its character. For
    // example, First is passed on then, but becomes Any otherwise, and so does the default -1,
    // which would have kept the same one.
    BackToLobbysCallback(LobbyDisplay::KeepsItsCharacter() ? overwriteManualType : CharacterStepping::Any);
}

void LobbyMode::BackToLobbysCallback(int type) {
    // The request is cleared even in a lobby without an idle game. Setup runs before the card is
    // refreshed.
    if (std::exchange(needRefreshTeammate, false) && idleGameUI) idleGameUI->Setup();
    display.RefreshLobbyCard(type);
    display.GreetOrFallSilent();
    ReplayBGM();
    ResetNavToggle();
    UIPopManager::GetInstance()->UnlockPopup();
    UIPopManager::GetInstance()->TriggerPOPUI("BackToLobbysCallback");
    // Kept in a variable because End has to run on every return. Written directly into the
    // condition below, it would be skipped whenever the pop-ups are late.
    const bool wasAtAdvice = WayFromDefeat::End();
    if (std::exchange(arePopUpsLate, false) || wasAtAdvice) MustTriggerAfterEveryGetUserData();
}

void LobbyMode::ResetNavToggle() {
    for (const auto& toggle : navigateToggle)
        if (toggle) toggle->setValue(false);
}

// Brings the hub to its starting state before the user data is used. The profile stays hidden
// until Refresh shows it, and an old request to refresh the team is dropped.
void LobbyMode::ResetUI() {
    UIViewFlow::ClearViewFlow();
    OptionalWidgets::Show(ProfileUI.get(), false);
    display.UpdateBG();
    needRefreshTeammate = false;
}
