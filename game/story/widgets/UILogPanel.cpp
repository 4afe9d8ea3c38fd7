/*
 * Keeps a story's log as rows copied from a template, each with its text and perhaps a voice to
 * replay. Rows can be added while the panel is closed; opening it lays them out and jumps to the
 * newest.
 */
#include "game/story/widgets/UILogPanel.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollBar.h"
#include "game/assets/FileManager.h"
#include "game/story/widgets/StoryVoice.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/Rows.h"

void UILogObject::Setup(const std::string& name, const std::string& content, const std::string& voice) {
    OptionalWidgets::Write(NameLabel, name);
    OptionalWidgets::Write(Label, content);
    cv = voice;
    // The clip is loaded when the row is made, and only if there is a player for it. The button
    // shows only with a clip, so an unknown voice leaves none.
    cvClip = !cv.empty() && CV_Player ? FileManager::LoadVoice(cv) : nullptr;
    OptionalWidgets::Show(cvButton, cvClip != nullptr);
}

void UILogObject::ReplayCV() {
    if (cvClip && CV_Player) PlayStoryVoice(*CV_Player, cvClip);
}

void UILogObject::SetTextAlpha(float alpha) {
    for (engine::Label* label : {NameLabel.get(), Label.get()})
        if (label) label->setAlpha(alpha);
}

void UILogPanel::Add(const std::string& name, const std::string& log, const std::string& cv) {
    if (!UILogObjectTemplate || !Grid) return;
    auto* row = ListRows::Create(UILogObjectTemplate->object(), Grid->object())->get<UILogObject>();
    row->Setup(name, log, cv);
    row->object()->setActive(true);
    UILogObjects.emplace_back(row);
    // A closed panel can skip this, as ShowNewest lays out the grid on opening.
    if (isActive()) Grid->layOut();
}

void UILogPanel::Clear() {
    // The list is emptied before the first row is destroyed, so it never holds rows that are
    // already gone.
    for (UILogObject* row : std::exchange(UILogObjects, {}))
        if (row) row->object()->destroy();
}

void UILogPanel::Close() {
    closeCB();
    object()->setActive(false);
}

// The texts are all but invisible while the list jumps to its end.
engine::Routine<> UILogPanel::ShowNewest() {
    if (Grid) Grid->layOut();
    SetTextAlpha(0.01f);
    co_await engine::seconds(0.1);
    if (Scroll) Scroll->setValue(1);
    SetTextAlpha(1);
}

void UILogPanel::SetTextAlpha(float alpha) {
    for (UILogObject* row : UILogObjects)
        if (row) row->SetTextAlpha(alpha);
}
