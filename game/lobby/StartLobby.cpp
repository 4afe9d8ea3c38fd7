/*
 * Fills the hook tables of the net, UI, shell and battle code with functions of the lobby, so that
 * a call on a hook ends up here. StartLobby first resets static state, then sets the hooks, then
 * adds the command presets and starts the tutorial. Hooks that need a lobby ask
 * LobbyMode::instance() at the moment of the call, so they can be set before one exists; without a
 * lobby they do nothing, or give null or false. The others work on static state or on managers and
 * need no lobby.
 */
#include "game/lobby/StartLobby.h"

#include "game/battle/client/BattleClientHooks.h"
#include "game/foundation/FoundationHooks.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/commands/PanelPresets.h"
#include "game/lobby/commands/QuestPresets.h"
#include "game/lobby/hints/HintManager.h"
#include "game/lobby/hints/UnlockAnimationController.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/lobby/widgets/LobbyProfileUI.h"
#include "game/masterdata/cards/CardData.h"
#include "game/net/NetHooks.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/UIHooks.h"
#include "game/ui/figures/FigureHooks.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// Calls an operation of the lobby, if there is one.
template <class Owner, class... Arguments>
auto InLobby(void (Owner::*operation)(Arguments...)) {
    // The lambda keeps the member pointer but not the lobby, so the hook stays usable when one
    // lobby goes and another comes. It gives nothing back, which is why hooks with a result are
    // written out one by one below.
    return [operation](Arguments... arguments) {
        if (LobbyMode* lobby = LobbyMode::instance()) (lobby->*operation)(arguments...);
    };
}

// The player is back in the hub, unless the screen has closed only to make way for something else.
engine::Routine<> WelcomeBack(LobbyMode* lobby) {
    // Gives whatever closed the screen a frame to put up a blocker or a loading screen; the wait
    // below would otherwise find nothing in the way and end at once.
    co_await engine::nextFrame();
    // Goes on when no blocker covers the lobby and the count of loading screens is back at 0. The
    // blocker also reports whether it is black, which makes no difference here.
    co_await engine::until([lobby] {
        bool isCovered = false, isBlack = false;
        lobby->blocker.GetCustomBlockerState(isCovered, isBlack);
        return !isCovered && UILoading::Counter() == 0;
    });
    // These checks come after the wait because the state may have changed meanwhile: the lobby may
    // have been left, a tutorial begun, or another view, the gacha or a story event opened. In
    // each of these cases BackToLobby is not called.
    if (!LobbyMode::IsInLobby() || TutorialSystem::InTutorial()) co_return;
    if (!UIViewFlow::isAnyOpen() && !uiHooks.lobby.isGachaOpen() && !lobbyHooks.story.eventRunning())
        lobby->BackToLobby();
}

// Two of these hooks just leave a note in a static field, the last level and the wish for a fresh
// profile display, so they work with no lobby present.
void AnswerNet() {
    auto& hooks = netHooks.lobby;
    hooks.IsInLobby = LobbyMode::IsInLobby;
    hooks.MustTriggerAfterEveryGetUserData = InLobby(&LobbyMode::MustTriggerAfterEveryGetUserData);
    hooks.SetTmpLastLevel = [](int level) { LobbyPopUps::tmpLastLevel = level; };
    hooks.SetNeedForceUpdateUI = [] { LobbyProfileUI::needForceUpdateUI = true; };
    hooks.UpdateHint = [](const std::vector<HintType>& types) {
        HintManager::GetInstance().UpdateHint(types);
    };
}

// The hooks with a result have a fixed answer for the time without a lobby: OpenUI gives null and
// ShowRewardResult gives false.
void AnswerUI() {
    auto& hooks = uiHooks.lobby;
    hooks.IsInLobby = LobbyMode::IsInLobby;
    hooks.OpenUI = [](const std::string& bundle, const std::string& asset, bool active, bool isRoot) {
        LobbyMode* lobby = LobbyMode::instance();
        return lobby ? lobby->OpenUI(bundle, asset, active, isRoot) : nullptr;
    };
    hooks.CloseAllUI = InLobby(&LobbyMode::CloseAllUI);
    hooks.ReturnToLobby = InLobby(&LobbyMode::ReturnToLobby);
    // Controls and card picture come back at once, but BackToLobby has to wait for WelcomeBack,
    // since the closing screen may be about to open something else.
    hooks.handBackControls = [] {
        LobbyMode* lobby = LobbyMode::instance();
        if (!lobby) return;
        lobby->SwitchLobbyUI(true);
        lobby->ResetNavToggle();
        CharacterCardCG::OpenActive();
        lobby->start(WelcomeBack(lobby));
    };
    hooks.MustTriggerAfterEveryGetUserData = InLobby(&LobbyMode::MustTriggerAfterEveryGetUserData);
    // Generic so that it passes on whatever arguments the hook is declared with.
    hooks.ShowRewardResult = [](const auto&... arguments) {
        LobbyMode* lobby = LobbyMode::instance();
        return lobby && lobby->rewards.ShowRewardResult(arguments...);
    };
    hooks.playIdleGameGather = [] {
        if (LobbyMode* lobby = LobbyMode::instance()) lobby->rewards.PlayIdleGameGather();
    };
    // The type arrives as a plain int and becomes the enum here; closeCB travels inside the
    // command.
    hooks.ExecuteCommand = [](int type, int param1, int param2, engine::Handler<> closeCB) {
        CommandManager::Execute(CommandData(static_cast<CommandType>(type), param1, param2, closeCB));
    };
    // This one belongs to figureHooks, not to the table filled above.
    figureHooks.OpenCardPicture = [](const CardInformation& cardInfo, const Card* card,
                                     engine::Object* root) {
        // Open may give no picture, so the result is checked before its object is handed out.
        const CharacterCardCG* picture =
            CharacterCardCG::Open(CardData::GetDataInfo(cardInfo.id), card, root);
        return picture ? picture->object() : nullptr;
    };
}

void AnswerShell() {
    auto& hooks = shellHooks.lobby;
    hooks.FadeToBlack = [](float seconds) {
        if (LobbyMode* lobby = LobbyMode::instance()) lobby->blocker.FadeToBlack(seconds, {});
    };
    // The same reset that StartLobby runs first, here for the shell to call again later.
    hooks.ResetStaticVariable = LobbyMode::ResetStaticVariable;
    hooks.SetFirstTime = [] {
        LobbyPopUps::isLevelUpAnimate = false;
    };  // the next login may be another player's
    // Gives a bare pointer that the lobby goes on owning, so fetch it anew for each use and don't
    // keep it.
    hooks.webViewPage = [] {
        const LobbyMode* lobby = LobbyMode::instance();
        return lobby ? lobby->webView.get() : nullptr;
    };
    hooks.ExecuteCommand = [](const CommandData& command) { CommandManager::Execute(command); };
    hooks.ExecuteCommandText = [](const std::string& json) { CommandManager::Execute(json); };
    hooks.RebuildIdleGameTeamOnReturn = InLobby(&LobbyMode::SetRefreshTeaammate);
}

void AnswerBattle() {
    auto& hooks = battleClientHooks.lobby;
    hooks.TriggerLevelUp = [](int levelBefore) {
        if (LobbyMode* lobby = LobbyMode::instance()) lobby->popUps.TriggerLevelUp(levelBefore);
    };
    // Sets a static flag, so a battle can leave it behind for the lobby that comes after;
    // StartLobby and SetFirstTime clear it.
    hooks.SetLevelUpAnimate = [] { LobbyPopUps::isLevelUpAnimate = true; };
    hooks.IsTutorial = [](engine::Object& screen) { return TutorialSystem::IsTutorial(&screen); };
}

}  // namespace

void StartLobby() {
    // The static state is cleaned before any hook is set, so a value noted through a hook is not
    // wiped by this start.
    LobbyMode::ResetStaticVariable();
    LobbyPopUps::isLevelUpAnimate = false;
    foundationHooks.resets.unlockAnimations = UnlockAnimationController::Clear;
    AnswerNet();
    AnswerUI();
    AnswerShell();
    AnswerBattle();
    AddQuestPresets();
    AddPanelPresets();
    StartTutorial();
}
