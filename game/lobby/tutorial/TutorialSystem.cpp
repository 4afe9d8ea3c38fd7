#include "game/lobby/tutorial/TutorialSystem.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/tutorial/OutsideTutorial.h"
#include "game/lobby/tutorial/TutorialStep.h"
#include "game/net/NetHooks.h"
#include "game/net/UICaptcha.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/UIPopUp_.h"

namespace {

// Refusing these would leave the player no way on.
bool IsBeyondTutorial(const engine::Object& widget) {
    return widget.getAbove<UIPopUp_>() || widget.getAbove<UICaptcha>() || widget.getAbove<OutsideTutorial>();
}

// A frame later, since the lobby still knows the dying tutorial. `home` is gone if the whole scene has ended.
engine::Routine<> RunDutiesAfterTutorial(engine::Ref<engine::Object> home) {
    co_await engine::nextFrame();
    if (home && netHooks.lobby.IsInLobby()) netHooks.lobby.MustTriggerAfterEveryGetUserData();
}

}  // namespace

void StartTutorial() {
    uiHooks.clickGate = TutorialSystem::AllowsClick;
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

bool TutorialSystem::AllowsClick(engine::Component& widget, const std::string& id) {
    const std::string awaited = ins ? ins->GetCurrentWaittingEventID() : "";
    if (awaited.empty()) return true;
    if (!MatchesAwaitedEvent(awaited, id) && IsBeyondTutorial(*widget.object())) return true;
    if (!IsAwaitedClick(awaited, widget, id)) {
        ins->Error();
        return false;
    }
    ins->SendEvent(awaited);
    return true;
}

void TutorialSystem::SendEvent(const std::string& eventName) {
    if (current) current->SendWaitEvent(eventName);
}

std::string TutorialSystem::GetCurrentWaittingEventID() const {
    return current ? current->waitingEvent : "";
}

void TutorialSystem::Error() {
    if (!Caption) return engine::logWarning("Error Caption is null.");
    Caption->setActive(false);
    Caption->setActive(true);
}

void TutorialSystem::Skip() {
    SystemSFX::GetInstance().Play("ui_no");
    object()->destroy();
}

void TutorialSystem::started() {
    Trace("START");
    start(Play());
}

engine::Routine<> TutorialSystem::Play() {
    if (netHooks.lobby.IsInLobby()) TutorialStep::ClearUI();
    for (TutorialStep* step : Step)
        if (step) step->object()->setActive(false);
    for (const engine::Ref<TutorialStep>& step : Step) {
        if (!step) continue;
        current = step;
        step->object()->setActive(true);
        while (step && step->object()->isActive()) co_await engine::nextFrame();
    }
    object()->destroy();
}

void TutorialSystem::destroyed() {
    Trace("END");
    if (forceTriggerNext && netHooks.lobby.IsInLobby())
        CoRoutineHub::GetInstance()->start(RunDutiesAfterTutorial(object()->parent()));
}

void TutorialSystem::Trace(const std::string& moment) const {
    const int64_t tenThousandths = engine::time().now().ticks % engine::TimeSpan::SECOND / 1000;
    engine::logWarning(
        fmt::format("[CheckThresold]MS:{:04} TutorialSys.[{}] {}", tenThousandths, moment, object()->name));
}
