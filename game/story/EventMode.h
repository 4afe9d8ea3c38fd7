#pragma once

#include <glm/vec3.hpp>
#include <map>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/foundation/Hold.h"
#include "game/lobby/tutorial/Typewriter.h"
#include "game/story/script/EventNode.h"

namespace engine {
class AudioSource;
class Container;
class Label;
class Picture;
class ProgressBar;
class Skeleton;
class TrackEntry;
struct SkeletonEvent;
}  // namespace engine
class BaseScrollView;
class EventDialog;
class FadeController;
class MyUnitSprite;
class StoryChoices;
class UIButton;
class UILogPanel;
class UIPopUp_;
class UISystem;

// The story player. A host makes its screen, calls Load and waits until the screen has destroyed itself.
//
// EventMode.cpp loads and closes, …Reading.cpp walks from node to node, …Controls.cpp has the buttons and the
// choices, …Commands.cpp the command words, …Stage.cpp the scenery and …Figures.cpp those who stand in it.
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
    enum class Side { Left, Right };
    struct Command;

    struct Figure {
        engine::Ref<MyUnitSprite> sprite;
        std::string look;  // that it has been set up with
        engine::RoutineHandle setup;
    };
    using Figures = std::map<std::string, Figure>;

    // How a face figure comes onto the stage.
    struct Entrance {
        bool isHighlight = true;
        float fadeFrom = 1, fadeTo = 1, fadeDuration = 0;
    };

    // -- Loading and closing --
    void Reset();
    engine::Routine<> Show(int startIndex);
    void ReadSilentlyUpTo(int startIndex);
    void Close();
    engine::Routine<> FadeOutAndEnd();

    // -- Reading --
    void Read(EventNode* node);
    Then ReadNode(const EventNode& node);
    void ReadLine(const EventNode& node);
    void OpenDialog(const EventNode& node, const std::string& speaker);
    EventDialog* DialogFor(const std::string& style) const;
    void HideDialogs();
    void Next(bool forceFadeFinish);
    void Type(float seconds);
    bool IsAutoDue() const;

    // -- Controls --
    StoryChoices Choices() const;
    bool IsValidOption(int index) const;
    void ShowChoices(const EventNode& node);
    void HideChoices();
    void TakeChoice(int index);
    void SkipWithOutline();
    void CloseBySkip();
    void SetAuto(bool isOn);
    void PauseAuto();
    void ResumeAuto();
    Action ResumeAutoLater();
    void LockSkip(bool isLocked);

    // -- Commands --
    static const Command* FindCommand(const std::string& word);
    Then RunCommand(const EventNode& node);
    void CharOn(const EventNode& node);
    void CharOff(const EventNode& node);
    void CharMove(const EventNode& node);
    void CharHighlight(const EventNode& node);
    void WipeOn(const EventNode& node);
    void WipeOff(const EventNode&) { inWipeMode = false; }
    void WipeClose(const EventNode&);
    void ImageOn(const EventNode& node);
    void ImageOff(const EventNode&);
    void DownloadImage(const EventNode& node);
    void ClearBackground(const EventNode&);
    void ClearStage(const EventNode&);
    void ClearCutscenes(const EventNode&);
    void FxAtCentre(const EventNode& node) { ShowFx(node.param, {0, 0, 0}); }
    void FxOpen(const EventNode& node) { ShowFx(node.param, {node.x, node.y, 0}); }
    void FxClose(const EventNode& node);
    void Impact(const EventNode& node);
    void SpineOn(const EventNode& node);
    void SpineAnimation(const EventNode& node);
    void SpineOff(const EventNode&) { ClearSpineCG(); }
    void SetFlag(const EventNode& node);
    void Lock(const EventNode& node);
    void Unlock(const EventNode& node);
    void MovieMode(const EventNode&);
    void Mute(const EventNode&);
    Then Fade(const EventNode& node);
    Then ShowSubTitle(const EventNode& node);
    Then WaitSeconds(const EventNode& node);
    Then WaitFlag(const EventNode& node);
    Then Switch(const EventNode& node);
    Then Input(const EventNode& node);
    Then ChangeScene(const EventNode& node);
    Then GoOnAfter(engine::Wait wait, bool forceFadeFinish);
    engine::Routine<> GoOnLater(engine::Wait wait, bool forceFadeFinish);
    void CloseSubTitle();

    // -- Scenery --
    void Clear();
    void ClearSpineCG();
    static std::string BackgroundPath(const std::string& name);
    static engine::Routine<> PrepareBackgrounds(std::vector<std::string> names);  // to be there when shown
    void ShowBackground(const std::string& name);
    void SetupBackGroundObject(const std::string& fileName);
    void HideBackgroundObject();
    void ShowCutscene(const std::string& name);
    void FadeFrameIn();
    engine::Object* GetFx(const std::string& fxName, bool needInstantiate);
    void ShowFx(const std::string& fxName, const glm::vec3& position);
    engine::Object* DuplicateSpineRoot();
    void HandleEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);
    void Shake(float seconds);

    // -- Figures --
    static MyUnitSprite* Registered(const Figures& figures, const std::string& key);
    static Figure* Register(Figures& figures, const std::string& key, MyUnitSprite* original,
                            engine::Object* root, const EventNode& node);
    void Dress(Figure& figure, const std::string& assetName, int faceID, Action ready);
    engine::Routine<> Dressing(Figure* figure, std::string assetName, int faceID, Action ready);
    engine::Routine<> PreSetAsset(const EventNode* node);
    MyUnitSprite* FetchFace(const std::string& key, engine::Object* root, const std::string& assetName,
                            const EventNode& node, Entrance entrance);
    MyUnitSprite* FetchWipeFace(const std::string& key, const EventNode& node, float wipeChaScale);
    void SetFaceActive(const std::string& key, bool isActive);
    void SetWipeActive(const std::string& key, bool isActive);
    void HideWipesBut(const std::string& key);
    void ShowWipe(const glm::vec3& cameraPosition);
    void RestoreWipe();
    void ShowMainCharacter(const EventNode& node);
    void ShowLineFigures(const EventNode& node);
    void ShowSpeaker(const EventNode& node);
    void ShowNewSpeaker(const EventNode& node);
    void ShowInCloseUp(const EventNode& node);
    void PlaceSpeaker(Side side, float moveFrom);
    void ChangeSpeakingSpineOrder(MyUnitSprite* speaker, std::initializer_list<MyUnitSprite*> others);
    void ChangeNamedFigure(const EventNode& node);
    void ShowChoiceFigure(const EventNode& node);

    inline static int eventRefCount = 0;
    inline static bool isAuto = false;
    inline static bool _isEndBySkip = false;

    // -- Set by the template --
    float FadeDuration = 0.45f;
    float EndFadeDuration = 1;
    int spineOrder = 232;
    float TypingSpeed = 0.0051f;  // the least seconds between two characters
    std::string TestPath;         // a story that plays by itself

    engine::Ref<EventDialog> NormalDialog;
    std::vector<engine::Ref<EventDialog>> dialogStyleList;
    engine::Ref<UILogPanel> LogPanel;
    engine::Ref<UISystem> systemPanel;
    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<UIButton> nextBtn, skipBtn, autoBtn, logBtn;
    engine::Ref<engine::Object> autoSymbol, lockImg, NormalSkipDiag, MovSkipDiag;
    std::vector<engine::Ref<UIButton>> disableWhenLockSkip;
    engine::Ref<engine::ProgressBar> storyProgress;
    engine::Ref<engine::Label> eventNameLabel;
    engine::Ref<FadeController> fadeController;
    engine::Ref<engine::AudioSource> CV;
    engine::Ref<BaseScrollView> EventOptionScrollView;
    engine::Ref<engine::Object> EventOptionUIObject;

    engine::Ref<engine::Object> backgroundRoot, CutsceneRoot, SpineRoot, SpineRootPrefab;
    engine::Ref<engine::Picture> background, CGFrame;
    engine::Ref<MyUnitSprite> FaceChar, FaceWipe, FaceSwitch;
    engine::Ref<engine::Object> FaceLeftRoot, FaceRightRoot, FaceSwitchUI;
    engine::Ref<engine::Container> FaceGrid;
    engine::Ref<engine::Object> WipeRoot, Wipe, WipeCam;  // a close-up, filmed by a camera of its own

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
    engine::Ref<engine::Object> subTitleGO;

    // -- The line --
    engine::Ref<EventDialog> currentDialog;  // none while all are hidden
    std::string message;
    Typewriter typewriter;
    float _d = 0;  // seconds since the last typed character
    float cvlen = 0;

    // -- Auto mode and the skip lock --
    bool isAutoPaused = false;
    bool Auto_cache = false;       // what follows the pause
    bool lock_Auto_cache = false;  // and the lock
    bool isSkipLocked = false;
    int spineAnimationLockCount = -1;  // nodes over which an animation is still spread
    float spineAnimationLen = 0;       // the least seconds for each
    bool spine_lock_cache = false;     // skipping was locked before that animation

    // -- The stage --
    Figures faceList, wipeList;
    Figure choiceFigure;
    std::map<std::string, engine::Ref<engine::Object>> fxList, backgroundObjs;
    std::string currentBackgroundObjKey;
    engine::Ref<MyUnitSprite> currentFaceLeft, currentFaceRight, currentSprite;
    int CurrentFace = -1;
    Side LastFacePosition = Side::Left;
    int faceSortOrder_base = 0;
    int face_counter = 0;
    bool inWipeMode = false;
    std::string currentWipeKey;
    glm::vec3 wipeCamCacheOffset{0};
    engine::Ref<engine::Object> cutsceneObject;
    engine::Ref<engine::Skeleton> spineObject;
    glm::vec3 BGPos{0}, CGPos{0}, SpinePos{0};  // where they rest
    float ShakeTime = 0;

    FIELDS(EventMode, Component, FadeDuration, EndFadeDuration, spineOrder, TypingSpeed, TestPath,
           NormalDialog, dialogStyleList, LogPanel, systemPanel, MsgBox, nextBtn, skipBtn, autoBtn, logBtn,
           autoSymbol, lockImg, NormalSkipDiag, MovSkipDiag, disableWhenLockSkip, storyProgress,
           eventNameLabel, fadeController, CV, EventOptionScrollView, EventOptionUIObject, backgroundRoot,
           CutsceneRoot, SpineRoot, SpineRootPrefab, background, CGFrame, FaceChar, FaceWipe, FaceSwitch,
           FaceLeftRoot, FaceRightRoot, FaceSwitchUI, FaceGrid, WipeRoot, Wipe, WipeCam)
    ACTIONS(ClickNext, NextTo, AutoPlay, Skip, ShowLogPanel, ShowSystemPanel, Rewind, Cancel)
};
