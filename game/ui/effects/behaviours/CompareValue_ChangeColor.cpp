/*
 * Reads both numbers back from the labels' texts in each frame, so the colour follows whoever
 * writes them. The configured colours are looked up once, at the start.
 */
#include "game/ui/effects/behaviours/CompareValue_ChangeColor.h"

#include "engine/base/Number.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/effects/behaviours/HtmlColour.h"

void CompareValue_ChangeColor::started() {
    // A configured text that is no colour leaves the template's own in place.
    if (moreThanColorUseConfig)
        MoreThan =
            ParseHtmlColour(ConfigStringData::GetConfig("ui_compareColor_moreThan")).value_or(MoreThan);
    if (lessThanColorUseConfig)
        LessThan =
            ParseHtmlColour(ConfigStringData::GetConfig("ui_compareColor_lessThen")).value_or(LessThan);
}

void CompareValue_ChangeColor::frame() {
    if (!value1 || !value2) return;
    const auto before = engine::parseInt(value1->text()), after = engine::parseInt(value2->text());
    // Where either text gives no number, the last colour stays.
    if (!before || !after) return;
    value2->setColour(*after < *before ? LessThan : *after > *before ? MoreThan : glm::vec4(1));
}
