// What the player can do in a story: go on, choose, skip, let it run, look back.
#include "game/story/EventMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/settings/UISystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/RegText.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/script/StoryChoices.h"
#include "game/story/widgets/EventOptionCard.h"
#include "game/story/widgets/UILogPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

void EventMode::ClickNext() {
    if (!isSkipLocked) Next(true);
}

// -- Choices --

StoryChoices EventMode::Choices() const {
    return {*currentNode, [](const std::string& flag) { return ClientData::instance().HasFlag(flag); }};
}

bool EventMode::IsValidOption(int index) const {
    return Choices().IsValid(index);
}

void EventMode::ShowChoices(const EventNode& node) {
    if (!EventOptionScrollView) return;
    BaseScrollView& list = *EventOptionScrollView;
    OptionalWidgets::Show(EventOptionUIObject, true);
    list.object()->setActive(true);
    list.SetSort(BaseScrollView::SortByNumericNameAscending);
    list.Clear();
    for (int i = 0; i < std::ssize(node.option); ++i) {
        BaseScrollViewObject* row = list.CreateObject();
        if (!row) {
            engine::logWarning(
                engine::compose("EventMode's scroll view create object failed. (option idx: {0})", i));
            break;
        }
        row->SetupUID(engine::compose("{0:000000}", i));
        list.AddObject(row);
        auto* card = row->object()->get<EventOptionCard>();
        if (card)
            card->Setup(i, MiscUtilities::RegText(node.option[i].message), Choices().IsLocked(i));
        else
            engine::logWarning(engine::compose("Get EventOptionCard failed. (option idx: {0})", i));
        row->object()->setActive(card != nullptr);
    }
    list.Refresh(ScrollTarget::Start);
    ShowChoiceFigure(node);
}

void EventMode::HideChoices() {
    choiceFigure.setup.stop();
    OptionalWidgets::Show(EventOptionScrollView, false);
    OptionalWidgets::Show(EventOptionUIObject, false);
    OptionalWidgets::Show(FaceSwitchUI, false);
}

void EventMode::NextTo(int index) {
    if (!currentNode) return engine::logInfo("currentNode is null.");
    if (_isClose || !IsValidOption(index)) return;
    pickedNode.reset();
    if (!Choices().WillBeRemembered(index)) return TakeChoice(index);
    if (!MsgBox) return;

    PauseAuto();
    const Action confirm(this, [this, index, asking = currentNode] {
        ResumeAuto();
        if (currentNode != asking) return;
        ClientData::instance().SetFlag(currentNode->option[index].pickFlagKey);
        TakeChoice(index);
    });
    MsgBox->Msg(Caption::Get("2_lobby_quest_storyPickTitle"), Caption::Get("2_lobby_quest_storyPickMsg"),
                confirm, ResumeAutoLater());
}

void EventMode::TakeChoice(int index) {
    const EventNodeOption& choice = currentNode->option[index];
    HideDialogs();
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
    if (_isClose || isSkipLocked) return;
    if (!showSkipPoPUP) return SkipWithOutline();
    PauseAuto();
    const Action skip(this, [this] {
        ResumeAuto();
        SkipWithOutline();
    });
    UIPopUp_::Open(Caption::Get("uipop_Story"), Caption::Get("uipop_Story_skip"), skip, ResumeAutoLater());
}

void EventMode::SkipWithOutline() {
    SystemSFX::GetInstance().Play("ui_no");
    if (!MsgBox || outline.empty()) return CloseBySkip();
    PauseAuto();
    MsgBox->Msg(Caption::Get("2_lobby_quest_storyOutline"), outline, {this, &EventMode::CloseBySkip},
                ResumeAutoLater(), Caption::Get("2_lobby_quest_storyOutline_yes"),
                Caption::Get("2_lobby_quest_storyOutline_no"));
}

void EventMode::CloseBySkip() {
    _isEndBySkip = true;
    Close();
}

// A locked part plays by itself.
void EventMode::LockSkip(bool isLocked) {
    if (std::exchange(isSkipLocked, isLocked) == isLocked) return;
    // A timer may bring the lock while a panel is open. Its closing must not switch auto mode off again.
    bool& wanted = isAutoPaused ? Auto_cache : isAuto;
    if (isLocked) lock_Auto_cache = wanted;
    wanted = isLocked || lock_Auto_cache;
    SetAuto(isAuto);
    _d = 0;
    for (UIButton* button : disableWhenLockSkip)
        if (button) button->SetStateCustom(!isLocked);
    OptionalWidgets::Show(lockImg, isLocked);
}

// -- Auto mode, and the panels that pause it --

void EventMode::AutoPlay() {
    if (isSkipLocked) return;
    SetAuto(!isAuto);
    SystemSFX::GetInstance().Play(isAuto ? "ui_yes" : "ui_no");
    ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto, isAuto);
}

void EventMode::SetAuto(bool isOn) {
    isAuto = isOn;
    OptionalWidgets::Show(autoSymbol, isAuto);
}

void EventMode::PauseAuto() {
    _d = 0;
    if (!std::exchange(isAutoPaused, true)) Auto_cache = isAuto;
    SetAuto(false);
}

void EventMode::ResumeAuto() {
    _d = 0;
    if (std::exchange(isAutoPaused, false)) SetAuto(Auto_cache);
}

EventMode::Action EventMode::ResumeAutoLater() {
    return {this, &EventMode::ResumeAuto};
}

void EventMode::ShowLogPanel() {
    if (isSkipLocked || !LogPanel) return;
    PauseAuto();
    LogPanel->closeCB = ResumeAutoLater();
    LogPanel->object()->setActive(true);
}

void EventMode::ShowSystemPanel() {
    if (isSkipLocked || !systemPanel) return;
    PauseAuto();
    systemPanel->closeCB = ResumeAutoLater();
    systemPanel->object()->setActive(true);
}
