// A story's way from its loading to its end.
#include "game/story/EventMode.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/net/NetHooks.h"
#include "game/shell/SafeMemoryCleaner.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/script/StoryScript.h"
#include "game/story/widgets/UILogPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/ui/screens/UIButton.h"

std::string EventMode::adualtFlag() {
    return StoryScript::EditionWord(ProjectConfig::isAdult);
}

// Hosts load their story before the first frame, so all that it relies on is settled here.
void EventMode::created() {
    _isEndBySkip = false;
    autoMode.Begin();
    figures.Begin(*object());
    effects.Begin(*object());
    skeletalScene.Begin(*object());
    shake.Begin(scenery.backgroundRoot, scenery.CGFrame ? scenery.CGFrame->object() : nullptr,
                skeletalScene.SpineRoot);
    OptionalWidgets::Show(eventNameLabel, false);
    Clear();
}

void EventMode::started() {
    if (!TestPath.empty()) Load(TestPath);
    MusicManager::refreshVolume();
    SystemSFX::GetInstance().RefreshVolume();
    CVManager::GetManager().RefreshVolume();
}

void EventMode::frame() {
    if (_isClose) return;
    const float seconds = engine::time().frameTime;
    shake.Advance(seconds, figures.OnBothSides());
    autoMode.Advance(seconds);
    if (dialogs.IsTimeUp(seconds)) {
        locking = false;
        Next(true);
    } else if (dialogs.Type(seconds)) {
        autoMode.StartWaiting();
    }
    if (IsAutoDue()) Next(true);
}

void EventMode::HideButtons() {
    for (UIButton* button : {skipBtn.get(), autoBtn.get(), logBtn.get()})
        OptionalWidgets::Show(button, false);
}

void EventMode::SetEventList(EventNodes nodes) {
    _eventList = std::move(nodes);
    StoryScript::Link(_eventList, StoryScript::Audience::Present());
}

EventNode* EventMode::FindEventNode(const std::string& tag) const {
    return StoryScript::Find(_eventList, tag);
}

bool EventMode::Load(const std::string& name, const std::string& storyOutline, bool askBeforeSkip,
                     int startIndex, int endIndex) {
    Reset();
    showSkipPoPUP = askBeforeSkip;
    lastName = name;
    std::optional<EventNodes> nodes = StoryScript::Load(name);
    if (!nodes) return false;

    outline = storyOutline;
    SetEventList(wholeStory = std::move(*nodes));
    endIndex = std::min(endIndex, static_cast<int>(wholeStory.size()) - 1);
    const bool isPart = startIndex >= 0 && endIndex >= startIndex;
    if (isPart) SetEventList(StoryScript::CutOff(wholeStory, startIndex, endIndex));
    showing = CoRoutineHub::GetInstance()->start(Show(isPart ? startIndex : 0));
    return true;
}

void EventMode::ShowCustomEvent(EventNodes nodes) {
    if (nodes.empty()) return;
    Reset();
    SetEventList(wholeStory = std::move(nodes));
    showing = CoRoutineHub::GetInstance()->start(Show(0));
}

void EventMode::Reset() {
    showing.stop();
    waiting.stop();
    Clear();
    skeletalScene.ClearSpineCG();
    dialogs.Hide();
    if (LogPanel) LogPanel->Clear();
    currentNode = nullptr;
    pickedNode.reset();
    locking = false;
}

void EventMode::Clear() {
    figures.Clear();
    closeUp.Clear();
    effects.HideAll();
    scenery.HideImage();
    dialogs.Clear();
    if (storyProgress) storyProgress->setValue(0);
}

engine::Routine<> EventMode::Show(int startIndex) {
    ++eventRefCount;
    running = MakeHold([] { --eventRefCount; });
    _isClose = false;
    if (fadeController) fadeController->SetAlpha(1);
    object()->setActive(true);
    if (scenery.background) scenery.background->setTexture(nullptr);
    currentNode = _eventList.empty() ? nullptr : _eventList.front().get();

    locking = true;
    std::vector<std::string> backgrounds;
    for (const auto& node : _eventList)
        if (!node->background.empty() && std::ranges::count(backgrounds, node->background) == 0)
            backgrounds.push_back(node->background);
    start(StoryScenery::PrepareBackgrounds(std::move(backgrounds)));

    for (const auto& node : _eventList) {
        co_await figures.PreSetAsset(node.get());
        co_await closeUp.PreSetAsset(node.get());
    }
    if (_isClose) co_return;
    if (startIndex > 0) ReadSilentlyUpTo(startIndex);
    locking = false;

    // Before the first node, which may bring a fade of its own or end the story.
    if (fadeController) fadeController->FadeIn(FadeDuration, 0);
    Read(currentNode);
}

// Sets the stage as the nodes before a played part have left it.
void EventMode::ReadSilentlyUpTo(int startIndex) {
    EventNode* const start = _eventList[startIndex].get();
    isPreview = true;
    for (int count = 0; currentNode && currentNode != start && count < startIndex; ++count) {
        ReadNode(*currentNode);
        currentNode = currentNode->next;
    }
    isPreview = false;
    currentNode = start;
}

void EventMode::Close() {
    if (!std::exchange(_isClose, true)) CoRoutineHub::GetInstance()->start(FadeOutAndEnd());
}

engine::Routine<> EventMode::FadeOutAndEnd() {
    MusicManager::stop(0.5f);
    if (fadeController) fadeController->FadeOut(FadeDuration, 0);
    co_await engine::seconds(fadeController ? EndFadeDuration : 0);

    object()->destroy();
    SafeMemoryCleaner::UnloadUnusedAssets();
    if (netHooks.lobby.InTutorial()) shellHooks.lobby.SendTutorialEvent("wait_event_mode");
}
