/*
 * Runs a tutorial's steps in order and decides which clicks get through meanwhile. StartTutorial
 * hands static functions to the hooks, and these reach the running tutorial through `ins`. Play
 * switches on one step at a time as `current`, and AllowsClick compares each click with the event
 * that this step waits for. frame() and SendEvent keep `couldGoOnAt`, from which AllowsClick tells
 * whether the player has been stuck long enough to be let out. Every ending destroys the object,
 * so destroyed() is the place that puts the tutorial off and resumes the lobby's duties.
 */
#include "game/lobby/tutorial/TutorialSystem.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/lobby/tutorial/TouchReach.h"
#include "game/lobby/tutorial/TutorialAnchor.h"
#include "game/lobby/tutorial/TutorialStep.h"
#include "game/net/NetHooks.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// How long the awaited widget must have been out of reach before another touch may end the step.
constexpr double PATIENCE = 3;  // seconds
// A widget missing for less than this does not yet count as shut off, as its screen may still be
// opening.
constexpr double ARRIVAL = 1;   // of a screen's widgets

// The dialog that a step waits for takes only its answer.
bool IsFree(const engine::Component& widget, const std::string& awaited) {
    if (!TouchReach::IsBeyondTutorial(*widget.object())) return false;
    const auto* dialog = widget.object()->getAbove<UIPopUp_>();
    const engine::Object* answer = dialog && !awaited.empty() ? TutorialAnchor::FindWidget(awaited) : nullptr;
    // Without a dialog, an awaited event or a widget found for it, the click is free. If the
    // answer lies in the same dialog, the dialog's other buttons are not.
    return !answer || !answer->isBelow(dialog->object());
}

// A frame later, since the lobby still knows the dying tutorial, and not before the player has read what is
// shown. `home` is gone if the whole scene has ended. After a tutorial that was given up the player is free
// to look around first.
engine::Routine<> RunDutiesAfterTutorial(engine::Ref<engine::Object> home, bool isGivenUp) {
    const auto isElsewhere = [] { return UIViewFlow::isAnyOpen() || uiHooks.lobby.isGachaOpen(); };
    co_await engine::nextFrame();
    co_await engine::until(
        [=] { return !home || !(TouchReach::IsWaitedFor() || (isGivenUp && isElsewhere())); });
    // Asked again after the wait, during which the player may have left the lobby.
    if (home && netHooks.lobby.IsInLobby()) netHooks.lobby.MustTriggerAfterEveryGetUserData();
}

}  // namespace

// The hooks are static functions that cope with a missing tutorial, so they can stay set between
// tutorials.
void StartTutorial() {
    uiHooks.clickGate = TutorialSystem::AllowsClick;
    uiHooks.requestFailed = TutorialSystem::RequestFailed;
    netHooks.lobby.InTutorial = TutorialSystem::InTutorial;
    shellHooks.lobby.SendTutorialEvent = TutorialSystem::Send;
}

bool TutorialSystem::IsTutorial(const engine::Object* sceneObject) {
    return sceneObject && sceneObject->get<TutorialSystem>();
}

bool TutorialSystem::IsCurrentWaittingEvent(const std::string& eventID, const std::string& targetID) {
    return MatchesAwaitedEvent(eventID, targetID);
}

void TutorialSystem::Send(const std::string& eventName) {
    if (ins) ins->SendEvent(eventName);
}

// A click that is not awaited passes if its widget is free. Otherwise, with nothing awaited, it is
// stopped only between two steps. With an event awaited, the right click moves the script on, and
// a wrong one shows the error marker until the awaited widget has been out of reach for PATIENCE;
// then it ends the step and goes through.
bool TutorialSystem::AllowsClick(engine::Component& widget, const std::string& id) {
    if (!ins) return true;
    const std::string awaited = ins->GetCurrentWaittingEventID();
    const bool isAwaited = !awaited.empty() && MatchesAwaitedEvent(awaited, id);
    if (!isAwaited && IsFree(widget, awaited)) return true;
    if (awaited.empty()) return !ins->IsBetweenSteps();
    if (IsAwaitedClick(awaited, widget, id)) {
        // From now on a failed request may come from this touch, and RequestFailed ends the
        // tutorial.
        ins->hasActed = true;
        ins->SendEvent(awaited);
        return true;
    }
    if (TouchReach::IsWaitedFor() || ins->IsAwaitedInReach() ||
        !engine::time().hasPassed(PATIENCE, ins->couldGoOnAt)) {
        ins->Error();
        return false;
    }
    ins->GiveUpStep();
    return true;
}

// Before the player has acted, a failed request is not the tutorial's concern, and once the last
// step closes there is nothing left to give up.
void TutorialSystem::RequestFailed() {
    if (ins && ins->hasActed && !ins->IsOver()) ins->GiveUp();
}

void TutorialSystem::SendEvent(const std::string& eventName) {
    // The next step of the script gets the full patience, counted from this event.
    couldGoOnAt = engine::time().gameTime;
    if (current) current->SendWaitEvent(eventName);
}

// Returns a copy, so the name that AllowsClick passes on stays intact when the step changes its
// `waitingEvent`.
std::string TutorialSystem::GetCurrentWaittingEventID() const {
    return current ? current->waitingEvent : "";
}

void TutorialSystem::Error() {
    if (!Caption) return engine::logWarning("Error Caption is null.");
    // Switching it off first makes the marker appear anew even if it is still shown from the last
    // wrong click.
    Caption->setActive(false);
    Caption->setActive(true);
}

// Leaves `isGivenUp` alone, so a skipped tutorial is put off only if its way was shut or PutOff
// was called before.
void TutorialSystem::Skip() {
    SystemSFX::GetInstance().Play("ui_no");
    object()->destroy();
}

std::string TutorialSystem::Name() const {
    const std::string& key = object()->name;
    const size_t begin = std::min(key.find("Tutorial"), key.size());
    // "Lobby_Tutorial_3(Clone)" gives "Tutorial_3": it begins at 6 and the bracket is at 16, so 10
    // characters are taken. Without a bracket the rest of the name is taken, and without
    // "Tutorial" the result is empty.
    return key.substr(begin, key.find('(') - begin);
}

void TutorialSystem::started() {
    Trace("START");
    start(Play());
}

void TutorialSystem::frame() {
    const bool isWaiting = TouchReach::IsWaitedFor();
    if (isWaiting || IsAwaitedInReach()) couldGoOnAt = engine::time().gameTime;
    // During a wait the clock has just been set, so a new verdict would be false. The old one is
    // kept, because destroyed() needs it if the player leaves during that wait.
    if (!isWaiting) isShut = engine::time().hasPassed(ARRIVAL, couldGoOnAt);
}

bool TutorialSystem::IsAwaitedInReach() const {
    const std::string awaited = GetCurrentWaittingEventID();
    // With nothing awaited the player is not stuck, so the clock of patience does not run.
    if (awaited.empty()) return true;
    engine::Object* widget = TutorialAnchor::FindWidget(awaited);
    return widget && TouchReach::Includes(*widget);
}

// Its last step closes over a game that goes on.
bool TutorialSystem::IsOver() const {
    // `current` is tested first: it is taken from `Step`, so back() then has an element.
    return current && current == Step.back() && current->IsOver();
}

// True before the first step begins and in the moment between the closing of one step and the
// start of the next.
bool TutorialSystem::IsBetweenSteps() const {
    return !IsOver() && (!current || current->IsOver());
}

void TutorialSystem::GiveUp() {
    // Set before the object is destroyed, because destroyed() reads it.
    isGivenUp = true;
    object()->destroy();
}

// In the hub the steps that follow still play, so that nobody hears of the same thing at each login.
void TutorialSystem::GiveUpStep() {
    if (!netHooks.lobby.IsInLobby() || uiHooks.lobby.isGachaOpen()) return GiveUp();
    isGivenUp = true;
    // `current` is set here, since AllowsClick gets this far only with an awaited event, and that
    // comes from the current step. Play then goes on to the next one.
    current->End();
}

engine::Routine<> TutorialSystem::Play() {
    if (netHooks.lobby.IsInLobby()) TutorialStep::ClearUI();
    // All steps are hidden first, so that none shows before its turn.
    for (TutorialStep* step : Step)
        if (step) step->object()->setActive(false);
    for (const engine::Ref<TutorialStep>& step : Step) {
        // An empty entry in the list is passed over.
        if (!step) continue;
        current = step;
        step->object()->setActive(true);
        while (step && step->object()->isActive()) co_await engine::nextFrame();
    }
    object()->destroy();
}

void TutorialSystem::destroyed() {
    Trace("END");
    if (isGivenUp || isShut) PutOffTutorial(Name());  // a shut way may be why the player has left the scene
    // The hub carries the routine, because this object is going away. It gets the parent to watch,
    // which outlives the tutorial unless the scene ends too.
    if ((forceTriggerNext || isGivenUp) && netHooks.lobby.IsInLobby())
        CoRoutineHub::GetInstance()->start(RunDutiesAfterTutorial(object()->parent(), isGivenUp));
}

void TutorialSystem::Trace(const std::string& moment) const {
    // The part of the current second that has passed, to tell apart moments close together in the
    // log.
    const int64_t tenThousandths = engine::time().now().ticks % engine::TimeSpan::SECOND / 1000;
    engine::logWarning(
        fmt::format("[CheckThresold]MS:{:04} TutorialSys.[{}] {}", tenThousandths, moment, object()->name));
}
