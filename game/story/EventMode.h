#pragma once

#include <optional>

#include "engine/base/Handler.h"
#include "engine/base/Parts.h"
#include "engine/scene/Component.h"
#include "game/foundation/Hold.h"
#include "game/story/script/EventNode.h"
#include "game/story/stage/SkeletalScene.h"
#include "game/story/stage/StageShake.h"
#include "game/story/stage/StoryCloseUp.h"
#include "game/story/stage/StoryEffects.h"
#include "game/story/stage/StoryFigures.h"
#include "game/story/stage/StoryScenery.h"
#include "game/story/widgets/StoryAutoMode.h"
#include "game/story/widgets/StoryChoiceList.h"
#include "game/story/widgets/StoryDialogs.h"

namespace engine {
class AudioSource;
class Label;
class ProgressBar;
}  // namespace engine
class FadeController;
class UILogPanel;
class UIPopUp_;
class UISystem;

// The story player. A host makes its screen, calls Load and waits until the screen has destroyed itself.
//
// It walks from node to node and hands each to those who can show it: what stands on the stage is in stage/,
// the boxes, the choices and auto mode are in widgets/. EventMode.cpp loads and closes, …Reading.cpp walks,
// …Controls.cpp has the buttons, and …Commands.cpp the command words.
class EventMode : public engine::Component {
  public:
    using Action = engine::Handler<>;

    static bool eventRunning() { return eventRefCount > 0; }
    static bool isEndBySkip() { return _isEndBySkip; }
    static std::string adualtFlag();
    static bool IsCommand(const std::string& word);

    // Gets the text of an "input" command, and what lets the story go on.
    engine::Handler<const std::string&, Action> command_input_callback;

    // False for a story that is missing or broken. With both indices only that part is played.
    bool Load(const std::string& name, const std::string& outline = "", bool showSkipPoPUP = false,
              int startIndex = -1, int endIndex = -1);
    void ShowCustomEvent(EventNodes nodes);
    void HideButtons();  // skip, auto and log

    const EventNodes& EventList() const { return _eventList; }
    void SetEventList(EventNodes nodes);  // links them
    EventNode* FindEventNode(const std::string& tag) const;

    bool IsClose() const { return _isClose; }
    bool IsLock() const { return locking; }
    void SetLocker(bool isLocked) { locking = isLocked; }
    bool IsEventEnd() const { return !currentNode; }

    void ClickNext();
    void NextTo(int index);
    void AutoPlay();
    void Skip();
    void ShowLogPanel();
    void ShowSystemPanel();
    void Rewind();
    void Cancel() {}

    void created() override;
    void started() override;
    void frame() override;
    void destroyed() override { running.reset(); }

  private:
    enum class Then { GoOn, Wait };
    struct Command;

    // -- Loading and closing --
    void Reset();
    void Clear();
    engine::Routine<> Show(int startIndex);
    void ReadSilentlyUpTo(int startIndex);
    void Close();
    engine::Routine<> FadeOutAndEnd();

    // -- Reading --
    void Read(EventNode* node);
    Then ReadNode(const EventNode& node);
    void ReadLine(const EventNode& node);
    void ShowFigures(const EventNode& line);
    void ChangeNamedFigure(const EventNode& node);
    void Next(bool forceFadeFinish);
    bool IsAutoDue() const;

    // -- Controls --
    StoryChoices Choices() const;
    bool IsValidOption(int index) const;
    void TakeChoice(int index);
    void SkipWithOutline();
    void CloseBySkip();

    // -- Commands --
    static const Command* FindCommand(const std::string& word);
    Then RunCommand(const EventNode& node);
    void ClearStage();
    void PlaySpineAnimation(const EventNode& node);
    void Impact(const EventNode& node);
    void LockControls(const EventNode& node, bool areLocked);
    void SwitchToMovie();
    Then Fade(const EventNode& node);
    Then ShowSubTitle(const EventNode& node);
    void CloseSubTitle();
    Then WaitSeconds(const EventNode& node);
    Then WaitFlag(const EventNode& node);
    Then Switch(const EventNode& node);
    Then Input(const EventNode& node);
    Then ChangeScene(const EventNode& node);
    Then GoOnAfter(engine::Wait wait, bool forceFadeFinish);
    engine::Routine<> GoOnLater(engine::Wait wait, bool forceFadeFinish);

    inline static int eventRefCount = 0;
    inline static bool _isEndBySkip = false;

    // -- The stage --
    StoryScenery scenery;
    StoryFigures figures;
    StoryCloseUp closeUp;
    StoryEffects effects;
    SkeletalScene skeletalScene;
    StageShake shake;

    // -- What the player reads and does --
    StoryDialogs dialogs;
    StoryChoiceList choiceList;
    StoryAutoMode autoMode;

    // -- Set by the template --
    float FadeDuration = 0.45f;
    float EndFadeDuration = 1;
    std::string TestPath;  // a story that plays by itself
    engine::Ref<UILogPanel> LogPanel;
    engine::Ref<UISystem> systemPanel;
    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<UIButton> skipBtn, autoBtn, logBtn;
    engine::Ref<engine::Object> NormalSkipDiag, MovSkipDiag;
    engine::Ref<engine::ProgressBar> storyProgress;
    engine::Ref<engine::Label> eventNameLabel;
    engine::Ref<FadeController> fadeController;
    engine::Ref<engine::AudioSource> CV;

    // -- The story --
    std::string lastName;
    std::string outline;
    bool showSkipPoPUP = false;
    EventNodes wholeStory;  // a choice of a played part may lead out of it
    EventNodes _eventList;
    EventNode* currentNode = nullptr;
    // Where auto mode will follow a remembered choice to; null for the end
    std::optional<EventNode*> pickedNode;
    Hold running;  // its share of eventRefCount
    engine::RoutineHandle showing;
    engine::RoutineHandle waiting;  // the timer or flag of the current node
    bool locking = false;
    bool isPreview = false;  // nodes before a played part are being read
    bool isWaitingInput = false;
    bool _isClose = false;
    float cvlen = 0;  // of the line's voice, in seconds
    engine::Ref<engine::Object> subTitleGO;

    FIELDS(EventMode, Component, FadeDuration, EndFadeDuration, TestPath, LogPanel, systemPanel, MsgBox,
           skipBtn, autoBtn, logBtn, NormalSkipDiag, MovSkipDiag, storyProgress, eventNameLabel,
           fadeController, CV)
    ACTIONS(ClickNext, NextTo, AutoPlay, Skip, ShowLogPanel, ShowSystemPanel, Rewind, Cancel)
    PARTS(scenery, figures, closeUp, skeletalScene, dialogs, choiceList, autoMode)
};
