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
#include "game/story/widgets/StoryVoice.h"
#include "game/story/widgets/UILogPanel.h"
#include "game/ui/effects/values/FadeController.h"

namespace {

// The prologue asks for the gender with a choice whose targets say it in their tags.
void SwitchAvatarGender(const std::string& tag) {
    // Without an instance of AvatarMode there is nobody to tell, and the tag is ignored.
    AvatarMode* creation = AvatarMode::GetInstance();
    if (!creation || tag.empty()) return;
    if (tag.find(ConfigStringData::GetConfig("1_avatar_prologueGenderTag")) == std::string::npos) return;
    // Looks for "female" because "male" is a part of it and would match both. A tag with the
    // marker but without "female" counts as male.
    creation->SetGender(
        static_cast<int>(tag.find("female") != std::string::npos ? Gender::FEMALE : Gender::MALE));
}

}  // namespace

// Reads on until a node waits.
void EventMode::Read(EventNode* node) {
    currentNode = node;
    // The pick belonged to the node that is being left.
    pickedNode.reset();
    // Holds only the nodes of this one call. A story may come back to a node after a wait, but
    // commands that lead to each other without one, as A to B to A, would never end.
    std::unordered_set<const EventNode*> met;
    while (currentNode) {
        if (!met.insert(currentNode).second) {
            engine::logError(engine::compose("[EventMode] {0} runs in a circle at node {1}.", lastName,
                                             currentNode->index));
            currentNode = nullptr;
            break;
        }
        // currentNode stays on the node that waits, and Next goes on from there.
        if (ReadNode(*currentNode) == Then::Wait) return;
        currentNode = currentNode->next;
    }
    Close();
}

EventMode::Then EventMode::ReadNode(const EventNode& node) {
    waiting.stop();
    isWaitingInput = false;
    // Otherwise a line without a voice would be timed by the clip of the line before.
    cvlen = 0;
    // The index starts at 0, so node 4 of 10 fills half of the bar and the last one all of it.
    if (storyProgress) storyProgress->setValue((node.index + 1.f) / _eventList.size());
    autoMode.CountNode();
    choiceList.Hide();

    if (!node.command.empty()) return RunCommand(node);
    ReadLine(node);
    return Then::Wait;
}

void EventMode::ReadLine(const EventNode& node) {
    SwitchAvatarGender(node.tag);
    if (!node.music.empty()) MusicManager::play(node.music, 0.3f, 0.3f);
    if (!node.background.empty()) scenery.ShowBackground(node.background);
    ShowFigures(node);
    // A preview gets the music, the background and the figures, but no log entry, voice or
    // dialogue.
    if (isPreview) return;

    const std::string speaker = MiscUtilities::RegText(node.name);
    // The texts hold a backslash and an "n" as two characters, which become one line break here.
    const std::string message = engine::replaceAll(MiscUtilities::RegText(node.message), "\\n", "\n");
    if (LogPanel) LogPanel->Add(speaker, message, node.cv);
    if (!node.sound.empty()) SystemSFX::GetInstance().Play(node.sound);
    if (!node.cv.empty() && CV) {
        const auto clip = FileManager::LoadVoice(node.cv);
        PlayStoryVoice(*CV, clip);
        if (clip) cvlen = static_cast<float>(clip->length());
    }
    if (!node.prefab.empty()) scenery.ShowCutscene(node.prefab);
    dialogs.Open(node, speaker, message);
    // Next does nothing while this is set, so the player can't skip such a line.
    if (dialogs.GoesOnByItself()) locking = true;
    autoMode.StartWaiting();
}

void EventMode::ShowFigures(const EventNode& line) {
    if (StoryCloseUp::IsForMainCharacter(line)) {
        // The speakers are dimmed only if the close-up does appear.
        if (closeUp.ShowMainCharacter(line)) figures.DimSpeakers();
    } else {
        closeUp.Restore();
        if (line.faceID >= 0) {
            // Whoever is speaking on the stage goes on there, even in wipe mode.
            const bool isInCloseUp = closeUp.IsInWipeMode() && !figures.IsSpeaking(line.faceID);
            isInCloseUp ? closeUp.ShowSpeaker(line) : figures.ShowSpeaker(line);
        }
    }
    figures.LayOut();
    ChangeNamedFigure(line);
}

void EventMode::ChangeNamedFigure(const EventNode& node) {
    closeUp.IsInWipeMode() ? closeUp.CharChange(node) : figures.CharChange(node);
}

void EventMode::Next(bool forceFadeFinish) {
    // Comes before the checks, so a call that they refuse also starts the wait anew.
    autoMode.StartWaiting();
    if (!currentNode) return engine::logInfo("currentNode is null.");
    if (locking || isWaitingInput || shake.IsOn() || _isClose) return;
    // An empty pickedNode means that no choice was made; one that holds null is a choice that ends
    // the story. In auto mode a remembered choice is only picked here, and a later call reads on
    // from it.
    if (!currentNode->option.empty() && !pickedNode) {
        if (const EventNodeOption* remembered = autoMode.IsOn() ? Choices().Remembered() : nullptr)
            pickedNode = remembered->next;
        return;
    }

    CloseSubTitle();
    if (forceFadeFinish && fadeController && fadeController->IsFading()) fadeController->ForceFinish();
    // If Hurry has something to finish, this call stops at that. Without a next node, Read gets
    // null and closes the story.
    if (!dialogs.Hurry()) Read(pickedNode.value_or(currentNode->next));
}

bool EventMode::IsAutoDue() const {
    if (!autoMode.IsOn() || !currentNode || (fadeController && fadeController->IsFading())) return false;
    if (waiting.isRunning() || dialogs.IsTyping()) return false;
    // Counts UTF-16 units of the text and also weighs the length of the voice and whether a choice
    // was picked.
    return autoMode.HasWaited(
        StoryTiming::ReadingTime(engine::utf16Length(dialogs.message()), cvlen, pickedNode.has_value()));
}

void EventMode::Rewind() {
    if (_isClose || _eventList.empty() || showing.isRunning()) return;
    Clear();
    CloseSubTitle();
    figures.StartOver();
    // A line that goes on by itself may have set this, and Next would stay blocked after the
    // restart.
    locking = false;
    Read(_eventList.front().get());
}
