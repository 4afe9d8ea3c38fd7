// From node to node, and a line from its first character to its last.
#include "game/story/EventMode.h"

#include <unordered_set>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/media/AudioClip.h"
#include "engine/scene/Object.h"
#include "engine/widgets/ProgressBar.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/RegText.h"
#include "game/shell/avatar/AvatarMode.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/script/StoryChoices.h"
#include "game/story/script/StoryScript.h"
#include "game/story/script/StoryTiming.h"
#include "game/story/widgets/EventDialog.h"
#include "game/story/widgets/StoryVoice.h"
#include "game/story/widgets/UILogPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/ui/screens/UIButton.h"

namespace {

// Such boxes show their whole line at once, and may go on by themselves.
bool IsBorderless(const std::string& boxOrStyle) {
    return boxOrStyle.starts_with("noborder");
}

// The prologue asks for the gender with a choice whose targets say it in their tags.
void SwitchAvatarGender(const std::string& tag) {
    AvatarMode* creation = AvatarMode::GetInstance();
    if (!creation || tag.empty()) return;
    if (tag.find(ConfigStringData::GetConfig("1_avatar_prologueGenderTag")) == std::string::npos) return;
    creation->SetGender(
        static_cast<int>(tag.find("female") != std::string::npos ? Gender::FEMALE : Gender::MALE));
}

}  // namespace

// Reads on until a node waits.
void EventMode::Read(EventNode* node) {
    currentNode = node;
    pickedNode.reset();
    std::unordered_set<const EventNode*> met;
    while (currentNode) {
        if (!met.insert(currentNode).second) {
            engine::logError(engine::compose("[EventMode] {0} runs in a circle at node {1}.", lastName,
                                             currentNode->index));
            currentNode = nullptr;
            break;
        }
        if (ReadNode(*currentNode) == Then::Wait) return;
        currentNode = currentNode->next;
    }
    Close();
}

EventMode::Then EventMode::ReadNode(const EventNode& node) {
    waiting.stop();
    isWaitingInput = false;
    cvlen = 0;
    if (storyProgress) storyProgress->setValue((node.index + 1.f) / _eventList.size());
    if (spineAnimationLockCount >= 0 && spineAnimationLockCount-- == 0 && !spine_lock_cache) LockSkip(false);
    HideChoices();

    if (!node.command.empty()) return RunCommand(node);
    ReadLine(node);
    return Then::Wait;
}

void EventMode::ReadLine(const EventNode& node) {
    SwitchAvatarGender(node.tag);
    if (!node.music.empty()) MusicManager::play(node.music, 0.3f, 0.3f);
    if (!node.background.empty()) ShowBackground(node.background);
    ShowLineFigures(node);
    if (isPreview) return;

    const std::string speaker = MiscUtilities::RegText(node.name);
    message = engine::replaceAll(MiscUtilities::RegText(node.message), "\\n", "\n");
    if (LogPanel) LogPanel->Add(speaker, message, node.cv);
    if (!node.sound.empty()) SystemSFX::GetInstance().Play(node.sound);
    if (!node.cv.empty() && CV) {
        const auto clip = FileManager::LoadVoice(node.cv);
        PlayStoryVoice(*CV, clip);
        if (clip) cvlen = static_cast<float>(clip->length());
    }
    if (!node.prefab.empty()) ShowCutscene(node.prefab);
    OpenDialog(node, speaker);
}

void EventMode::OpenDialog(const EventNode& node, const std::string& speaker) {
    const std::string style =
        node.style.empty() && node.IsMainCharacterLine() ? "self" : engine::toLowerAscii(node.style);
    HideDialogs();
    currentDialog = DialogFor(style);
    if (!currentDialog) return;

    const bool goesOnByItself = IsBorderless(style) && node.autoNext > 0;
    currentDialog->AutoNext = goesOnByItself ? node.autoNext : EventDialog::NEVER;
    if (goesOnByItself) locking = true;
    if (IsBorderless(style) && nextBtn) nextBtn->playAudioSFX = false;
    typewriter.Start(message);
    _d = 0;
    currentDialog->Setup(speaker, message, style);
    currentDialog->object()->setActive(true);
    if (IsBorderless(currentDialog->object()->name)) typewriter.ShowAll();
    currentDialog->UpdateMessageLabel(typewriter.shown());
}

EventDialog* EventMode::DialogFor(const std::string& style) const {
    if (style.empty()) return NormalDialog;
    for (EventDialog* box : dialogStyleList)
        if (box && engine::toLowerAscii(box->object()->name).starts_with(style)) return box;
    return NormalDialog;
}

void EventMode::HideDialogs() {
    OptionalWidgets::Show(NormalDialog, false);
    for (EventDialog* box : dialogStyleList) OptionalWidgets::Show(box, false);
    currentDialog = nullptr;
}

void EventMode::Next(bool forceFadeFinish) {
    _d = 0;
    if (!currentNode) return engine::logInfo("currentNode is null.");
    if (locking || isWaitingInput || ShakeTime > 0 || _isClose) return;
    if (!currentNode->option.empty() && !pickedNode) {
        if (const EventNodeOption* remembered = isAuto ? Choices().Remembered() : nullptr)
            pickedNode = remembered->next;
        return;
    }

    CloseSubTitle();
    if (forceFadeFinish && fadeController && fadeController->IsFading()) fadeController->ForceFinish();
    if (currentDialog && typewriter.Hurry()) return currentDialog->UpdateMessageLabel(message);
    Read(pickedNode.value_or(currentNode->next));
}

void EventMode::Type(float seconds) {
    _d += seconds;
    if (!currentDialog) return;
    if (currentDialog->AutoNext != EventDialog::NEVER && (currentDialog->AutoNext -= seconds) <= 0) {
        currentDialog->AutoNext = EventDialog::NEVER;
        locking = false;
        return Next(true);
    }
    if (!typewriter.Advance(seconds, TypingSpeed)) return;
    _d = 0;
    currentDialog->UpdateMessageLabel(typewriter.shown());
}

bool EventMode::IsAutoDue() const {
    if (!isAuto || !currentNode || (fadeController && fadeController->IsFading())) return false;
    if (waiting.isRunning() || (currentDialog && !typewriter.IsComplete())) return false;
    const float reading =
        StoryTiming::ReadingTime(engine::utf16Length(message), cvlen, pickedNode.has_value());
    return _d > std::max(reading, spineAnimationLockCount >= 0 ? spineAnimationLen : 0);
}

void EventMode::Rewind() {
    if (_isClose || _eventList.empty() || showing.isRunning()) return;
    Clear();
    CloseSubTitle();
    CurrentFace = -1;
    LastFacePosition = Side::Left;
    locking = false;
    Read(_eventList.front().get());
}
