/*
 * Writes the two dates of a period into their labels and shows the object only if at least one has
 * text.
 */
#include "game/ui/effects/time/UITimePeriod.h"

#include "engine/scene/Object.h"

void UITimePeriod::Setup(std::optional<TimePeriod> time) {
    this->time = std::move(time);
    RefreshUI();
}

void UITimePeriod::RefreshUI() {
    if (!time) return object()->setActive(false);
    if (dateBegin) dateBegin->setText(time->GetTC_DateBegin(format));
    if (dateEnd) dateEnd->setText(time->GetTC_DateEnd(format, endEmptyType));
    const auto tellsNothing = [](const engine::Label* label) { return !label || label->text().empty(); };
    // Has to follow the writing, since it reads the labels' new texts; a missing label counts as
    // empty.
    object()->setActive(!tellsNothing(dateBegin) || !tellsNothing(dateEnd));
}
