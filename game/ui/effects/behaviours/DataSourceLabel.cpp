/*
 * Polls the source in each frame but acts only on a change: Show for a new value, Hide for a zero
 * that is not to be shown. Both rename the object through UpdateGrid and ask the grid for a new
 * layout, in which the name decides the place.
 */
#include "game/ui/effects/behaviours/DataSourceLabel.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/ui/lists/Rows.h"

using namespace engine;

void DataSourceLabel::created() {
    label = object()->get<Label>();
    source = object()->getAbove<DataSource>(true);
    grid = object()->getAbove<Grid>(true);
    if (grid && !grid->order) grid->order = NumericNameOrder{.isAscending = true};
}

void DataSourceLabel::frame() {
    // Before the first SetSource, GetValue would find no member, log a warning and return "0".
    if (Key.empty() || !label || !source || source->updateTicks.isNone()) return;
    const std::string value = source->GetValue(Key);
    if (value == "0" && !showZero)
        Hide();
    else if (value != lastValue)
        Show(value);
}

void DataSourceLabel::Hide() {
    if (std::exchange(isHidden, true)) return;
    // A fade that is still running would raise the alpha again.
    tweenCache.stop();
    label->setAlpha(0);
    // Forgotten, so that the same value counts as new when it comes back after a zero.
    lastValue.clear();
    UpdateGrid(1);
}

void DataSourceLabel::Show(const std::string& value) {
    isHidden = false;
    tweenCache.stop();
    tweenCache =
        tweenValue(label, 0.0f, 1.0f, 0.18, [label = label](float alpha) { label->setAlpha(alpha); });
    lastValue = value;
    // Without a format, or for text that is no number, the value shows as it is written.
    const auto number = numberFormat.empty() ? std::nullopt : parseDouble(value);
    label->setText(number ? compose(numberFormat, *number) : value);
    UpdateGrid(0);
}

void DataSourceLabel::UpdateGrid(int order) {
    // The key "atk" gives "0atk" while shown and "1atk" while hidden, which sorts later.
    object()->name = std::to_string(order) + Key;
    if (grid) grid->layOutLater();
}
