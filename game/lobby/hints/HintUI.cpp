/*
 * Turns the player's hint counters into a visible dot, refreshed each fixed step: the subclasses
 * first work out count, then the base method applies it to the widgets.
 */
#include "game/lobby/hints/HintUI.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

int HintCount(const std::string& key) {
    const int* count = ClientData::instance().myHints.get(key);
    return count ? *count : 0;
}

}  // namespace

void HintUI::RefreshUI() {
    // The early return leaves the label's last text alone.
    if (relevantLocker && relevantLocker->isActiveInScene()) return OptionalWidgets::Show(ui.get(), false);
    if (countLabel) {
        countLabel->setText(count > 0 ? Caption::Get("2_lobby_hint_Over_Limit") : "");
        countLabel->object()->setActive(count > 0);
    }
    OptionalWidgets::Show(ui.get(), count > 0);
}

void HintUISetByKey::RefreshUI() {
    // An empty key keeps whatever count was set before.
    if (!key.empty()) count = HintCount(key);
    HintUI::RefreshUI();
}

void HintUISetByKeyList::RefreshUI() {
    count = 0;
    for (const std::string& key : keyList) count = std::max(count, HintCount(key));
    HintUI::RefreshUI();
}
