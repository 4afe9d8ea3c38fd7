#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/motion/TweenValue.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/lobby/tutorial/TutorialScript.h"
#include "game/lobby/tutorial/Typewriter.h"
#include "game/ui/cards/CharacterPicture.h"

// One step of a tutorial: fades in, plays its script and hides itself, which tells the tutorial to go on.
class TutorialStep : public engine::Component {
  public:
    using EventNode = TutorialNode;

    std::string SkipFlag;           // a player who has it does not see this step
    std::string EventName;          // the script
    bool speaksOnceAQuest = false;  // later the script begins with its second node
    std::string waitingEvent;

    static void ClearUI();  // closes the lobby's screens and the dialog

    bool Load(const std::string& name);
    void ShowCustomEvent(std::vector<EventNode> nodes);
    void Next();  // the player's tap
    void NextTo(int index);
    void Skip();
    void End();
    void SendWaitEvent(const std::string& eventName);
    bool IsLock() const { return locking; }
    bool IsOver() const { return isClosing || !object()->isActive(); }

    void started() override;
    void frame() override;

  private:
    // Playing (TutorialStep.cpp)
    engine::Routine<> Show(double lockTime);
    engine::Routine<> Close();
    void Fade(float from, float to, double seconds);
    bool IsWaiting() const;
    void Read();
    bool Speak(const EventNode& node);  // true if the line waits for a tap
    void ShowSpeaker(const EventNode& node);
    void ShowNameBox(const std::string& name);
    void ShowTyped();
    void Clear();

    // Commands (TutorialStepCommands.cpp)
    void Execute(const EventNode& node);
    void ChangeScene(const EventNode& node);
    void SwitchChildren(const EventNode& node, bool isOn);
    void MoveFigure(int axis, float target);
    void Pause(engine::Routine<> wait);
    engine::Routine<> ReadAfter(engine::Routine<> wait);
    engine::Routine<> WaitForFlag(std::string waitingFlag);

    engine::Ref<engine::Label> Text;
    engine::Ref<engine::Label> NameLabel;  // its parent is the name box
    engine::Ref<CharacterPicture> CurrentSprite;
    float TypingSpeed = 0.0051f;

    TutorialScript script;
    Typewriter typewriter;
    int CurrentFace = -1;
    std::vector<std::string> requestedFlags;
    bool locking = false;   // while it appears
    bool isPaused = false;  // for a time, a flag or the server
    bool isClosing = false;
    engine::TweenHandle fading;

    FIELDS(TutorialStep, Component, Text, NameLabel, SkipFlag, EventName, speaksOnceAQuest, CurrentSprite,
           TypingSpeed)
    ACTIONS(Next, NextTo, Skip)
};
