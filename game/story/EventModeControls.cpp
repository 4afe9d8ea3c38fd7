// What the player can do in a story: go on, choose, skip, let it run, look back.
#include "game/story/EventMode.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "game/lobby/settings/UISystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/RegText.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/script/StoryChoices.h"
#include "game/story/widgets/UILogPanel.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

void EventMode::ClickNext() {
    if (!autoMode.IsSkipLocked()) Next(true);
}

// -- Choices --

StoryChoices EventMode::Choices() const {
    return {*currentNode, [](const std::string& flag) { return ClientData::instance().HasFlag(flag); }};
}

bool EventMode::IsValidOption(int index) const {
    return Choices().IsValid(index);
}

void EventMode::NextTo(int index) {
    if (!currentNode) return engine::logInfo("currentNode is null.");
    if (_isClose || !IsValidOption(index)) return;
    pickedNode.reset();
    if (!Choices().WillBeRemembered(index)) return TakeChoice(index);
    if (!MsgBox) return;

    autoMode.Pause();
    const Action confirm(this, [this, index, asking = currentNode] {
        autoMode.Resume();
        if (currentNode != asking) return;
        ClientData::instance().SetFlag(currentNode->option[index].pickFlagKey);
        TakeChoice(index);
    });
    MsgBox->Msg(Caption::Get("2_lobby_quest_storyPickTitle"), Caption::Get("2_lobby_quest_storyPickMsg"),
                confirm, autoMode.ResumeLater());
}

void EventMode::TakeChoice(int index) {
    const EventNodeOption& choice = currentNode->option[index];
    dialogs.Hide();
    if (LogPanel) {
        std::string who = MiscUtilities::RegText(choice.name.empty() ? "<name>" : choice.name);
        if (!who.empty()) who += Caption::Get("x_eventmode_switchLog_prefix");
        LogPanel->Add(who + Caption::Get("x_eventmode_switchLog"), MiscUtilities::RegText(choice.message),
                      "");
    }
    Read(currentNode->Next(index));
}

// -- Skipping --

void EventMode::Skip() {
    if (_isClose || autoMode.IsSkipLocked()) return;
    if (!showSkipPoPUP) return SkipWithOutline();
    autoMode.Pause();
    const Action skip(this, [this] {
        autoMode.Resume();
        SkipWithOutline();
    });
    UIPopUp_::Open(Caption::Get("uipop_Story"), Caption::Get("uipop_Story_skip"), skip,
                   autoMode.ResumeLater());
}

void EventMode::SkipWithOutline() {
    SystemSFX::GetInstance().Play("ui_no");
    if (!MsgBox || outline.empty()) return CloseBySkip();
    autoMode.Pause();
    MsgBox->Msg(Caption::Get("2_lobby_quest_storyOutline"), outline, {this, &EventMode::CloseBySkip},
                autoMode.ResumeLater(), Caption::Get("2_lobby_quest_storyOutline_yes"),
                Caption::Get("2_lobby_quest_storyOutline_no"));
}

void EventMode::CloseBySkip() {
    _isEndBySkip = true;
    Close();
}

// -- Auto mode, and the panels that pause it --

void EventMode::AutoPlay() {
    if (!autoMode.IsSkipLocked()) autoMode.Toggle();
}

void EventMode::ShowLogPanel() {
    if (autoMode.IsSkipLocked() || !LogPanel) return;
    autoMode.Pause();
    LogPanel->closeCB = autoMode.ResumeLater();
    LogPanel->object()->setActive(true);
}

void EventMode::ShowSystemPanel() {
    if (autoMode.IsSkipLocked() || !systemPanel) return;
    autoMode.Pause();
    systemPanel->closeCB = autoMode.ResumeLater();
    systemPanel->object()->setActive(true);
}
