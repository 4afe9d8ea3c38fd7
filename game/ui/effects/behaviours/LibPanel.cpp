/*
 * Fetches the tips once, at creation, and fills the list at each enabling. ShowList runs as a
 * coroutine and is given SetupFunction, which prepares a row and ties its click to OnTipClick;
 * that writes the chosen tip to the two labels. Without a scroll view the panel closes itself.
 */
#include "game/ui/effects/behaviours/LibPanel.h"

#include "engine/base/Text.h"
#include "engine/widgets/Toggle.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/LibObject.h"

using namespace engine;

void LibPanel::created() {
    if (!scrollView) return Close();
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    tips = TipData::GetTable();
}

void LibPanel::enabled() {
    if (!scrollView) return Close();
    const Handler<int, const Row<TipInformation>&, BaseScrollViewObject*, bool&> setup(
        this, &LibPanel::SetupFunction);
    CoRoutineHub::GetInstance()->start(scrollView->ShowList(tips, setup));
}

void LibPanel::Close() {
    object()->setActive(false);
}

void LibPanel::SetupFunction(int index, const Row<TipInformation>& tip, BaseScrollViewObject* row,
                             bool& shown) {
    LibObject* title = row->object()->get<LibObject>();
    // A row without a LibObject has no title to fill and is reported as not shown.
    shown = title != nullptr;
    if (!title) return;
    title->Setup(tip, {this, &LibPanel::OnTipClick});
    // Counts down, so that an ascending order puts later tips first: index 0 gives "9999", index
    // 12 gives "9987".
    row->SetupUID(compose("{0:0000}", 9999 - index));
    Toggle* toggle = row->object()->get<Toggle>();
    // The last tip of the table, which comes first in the list, starts out switched on.
    if (toggle && index + 1 == std::ssize(tips)) toggle->setValue(true);
}

void LibPanel::OnTipClick(Row<TipInformation> info) {
    OptionalWidgets::Write(Caption, info->GetCaption());
    OptionalWidgets::Write(Info, info->GetTip());
}
