#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"

class TutorialStep;

// The root of a tutorial: plays its steps one after the other and then destroys its object. While a step
// waits for an event, only the widget with that id takes a click; but where no finger gets at it, the next
// other touch ends the step.
class TutorialSystem : public engine::Component {
  public:
    inline static engine::Ref<TutorialSystem> ins;

    static bool InTutorial() { return ins != nullptr; }
    static TutorialSystem* GetInstance() { return ins; }
    static bool IsTutorial(const engine::Object* sceneObject);
    static bool IsCurrentWaittingEvent(const std::string& eventID, const std::string& targetID);
    static void Send(const std::string& eventName);  // to the running tutorial, if there is one
    static bool AllowsClick(engine::Component& widget, const std::string& id);
    static void RequestFailed();  // that of a step's own touch ends the tutorial

    void SendEvent(const std::string& eventName);
    std::string GetCurrentWaittingEventID() const;  // "" while none is awaited
    void Error();                                   // the player has pressed something else
    void Skip();
    void GiveUp();                       // ends it, and puts it off
    void PutOff() { isGivenUp = true; }  // it does not come again before the next login
    std::string Name() const;            // such as "Tutorial_3"
    void EventTest() { SendEvent(GetCurrentWaittingEventID()); }

    void created() override { ins = this; }
    void started() override;
    void frame() override;
    void destroyed() override;

  private:
    engine::Routine<> Play();
    bool IsOver() const;
    bool IsBetweenSteps() const;
    bool IsAwaitedInReach() const;
    void GiveUpStep();
    void Trace(const std::string& moment) const;

    engine::Ref<engine::Object> Caption;  // the error marker
    std::vector<engine::Ref<TutorialStep>> Step;
    bool forceTriggerNext = false;  // the lobby's duties follow its end, and with them the next tutorial
    engine::Ref<TutorialStep> current;
    double couldGoOnAt = 0;  // or had to wait, in game time
    bool hasActed = false;   // the player has touched what a step waited for
    bool isShut = false;     // what the step waits for was out of reach when last looked for
    bool isGivenUp = false;

    FIELDS(TutorialSystem, Component, Caption, Step, forceTriggerNext)
    ACTIONS(Skip, EventTest)
};

void StartTutorial();  // lets clicks, the back key and scene switches ask the tutorial
