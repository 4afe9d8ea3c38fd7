#include "game/ui/effects/time/UIPlayCycleManual.h"

void UIPlayCycleManual::Added(UIPlayCycle* target) {
    if (!target) return;
    std::erase(list, target);  // a row that is filled again would else take two steps at a time
    list.push_back(target);
    target->setEnabled(false);
    target->RefreshUI();
}

void UIPlayCycleManual::PlayNext() {
    for (UIPlayCycle* cycle : list)
        if (cycle) cycle->CycleNextManul();
}
