/*
 * Fills a scroll list with the main choices and a grid with the secondary ones, then reports
 * clicks through two callbacks. The chosen entry is read back from the toggle's object name, so
 * the way names are built in Setup and ListSubChoices must match the way the two toggle handlers
 * read them.
 */
#include "game/debug/resources/UIDebugAnimation.h"

#include "engine/base/Text.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"
#include "game/ui/lists/BaseScrollView.h"

void UIDebugAnimation::Setup(const std::vector<std::string>& animateList, CBFunc cb,
                             const std::vector<std::string>& subAnimate, CBFunc cb2) {
    callback = std::move(cb);
    subCallback = std::move(cb2);
    object()->setActive(true);
    scrollView->Clear();
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);

    BaseScrollView::RowList entries;
    for (const std::string& name : animateList) {
        BaseScrollViewObject* entry = scrollView->CreateObject();
        // The third name, "02", gives "002#02": the number in front keeps the caller's order when
        // sorted, and ToggleAnimation uses what follows the "#".
        entry->SetupUID(engine::compose("{0:000}#{1}", static_cast<int>(entries.size()), name));
        entry->object()->getBelow<engine::Label>(true)->setText(name);
        // True just for the first entry, while the list is still empty.
        entry->object()->get<engine::Toggle>()->setValue(entries.empty());
        entry->object()->setActive(true);
        entries.emplace_back(entry);
    }
    scrollView->MergeUpdate(entries, ScrollTarget::Start);
    ListSubChoices(subAnimate);
}

void UIDebugAnimation::ListSubChoices(const std::vector<std::string>& subAnimate) {
    // The member is emptied before the new choices are made, because its size numbers them from 0.
    for (const engine::Ref<engine::Object>& old : std::exchange(subToggleList, {})) old->destroy();
    for (const std::string& name : subAnimate) {
        engine::Object* choice = engine::copyObject(subToggle->object(), subGrid->object());
        choice->name = std::to_string(subToggleList.size());
        choice->getBelow<engine::Label>(true)->setText(name);
        choice->setActive(true);
        subToggleList.emplace_back(choice);
    }
    subGrid->layOut();
}

void UIDebugAnimation::ToggleAnimation(engine::Toggle* toggle) {
    const std::vector<std::string> parts = engine::split(toggle->object()->name, "#");
    // A toggle that goes off is ignored, so a change of choice is reported once.
    if (toggle->value() && parts.size() >= 2) callback(parts[1]);
}

void UIDebugAnimation::SubToggle(engine::Toggle* toggle) {
    if (toggle->value()) subCallback(toggle->object()->name);
}
