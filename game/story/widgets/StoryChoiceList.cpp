/*
 * Builds one card for each option of a node and, where the node asks for it, dresses a figure
 * beside them. Show clears the old rows first, so it can be called again without Hide. The index
 * given to a card is the option's place in the node, which is also what the lock is looked up by.
 */
#include "game/story/widgets/StoryChoiceList.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/masterdata/language/RegText.h"
#include "game/story/script/StoryChoices.h"
#include "game/story/widgets/EventOptionCard.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"

void StoryChoiceList::Show(const EventNode& node, const StoryChoices& choices, int figureOrder) {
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
            // The rows made so far are still refreshed and shown.
            break;
        }
        // The list sorts by numeric name, so the padded index, 000012 for the option at 12, keeps
        // the order of the node.
        row->SetupUID(engine::compose("{0:000000}", i));
        list.AddObject(row);
        auto* card = row->object()->get<EventOptionCard>();
        if (card)
            card->Setup(i, MiscUtilities::RegText(node.option[i].message), choices.IsLocked(i));
        else
            engine::logWarning(engine::compose("Get EventOptionCard failed. (option idx: {0})", i));
        row->object()->setActive(card != nullptr);
    }
    list.Refresh(ScrollTarget::Start);
    ShowFigure(node, figureOrder);
}

void StoryChoiceList::ShowFigure(const EventNode& node, int order) {
    // A negative faceID means a choice without a figure.
    if (node.faceID < 0 || !FaceSwitch) return;
    choiceFigure.sprite = FaceSwitch;
    FaceSwitch->UpdateSortOrder(order);
    choiceFigure.Dress(node, "", [ui = FaceSwitchUI] { OptionalWidgets::Show(ui, true); });
}

void StoryChoiceList::Hide() {
    // Stopped first, so that a figure still being set up can't bring FaceSwitchUI back after the
    // list has closed.
    choiceFigure.setup.stop();
    OptionalWidgets::Show(EventOptionScrollView, false);
    OptionalWidgets::Show(EventOptionUIObject, false);
    OptionalWidgets::Show(FaceSwitchUI, false);
}
