/*
 * Fills a result panel from a map of values that outlives the call, so a Setup without values
 * draws the previous ones again.
 */
#include "game/lobby/panels/SuccessUI.h"

#include "game/ui/cards/OptionalWidgets.h"

void SuccessUI::Setup(const std::string& title, std::optional<ParamValues> values) {
    OptionalWidgets::Write(titleLabel, title);
    if (values) paramValueDic = std::move(*values);
    for (const ParamLabelContent& row : paramLabel) ShowRow(row);
}

void SuccessUI::ShowRow(const ParamLabelContent& row) const {
    const auto found = paramValueDic.find(row.key);
    const bool isKnown = found != paramValueDic.end();
    // Labels past the third stay hidden even for a known key, as there are only three numbers.
    for (int i = 0; i < std::ssize(row.label); ++i)
        OptionalWidgets::Show(row.label[i], isKnown && i < PARAM_LABEL_VALID_SIZE);
    if (!isKnown) return;

    const ParamValue& value = found->second;
    // 10 before and 12 after give 10, 12 and 2.
    const int numbers[PARAM_LABEL_VALID_SIZE] = {value.before, value.after, value.after - value.before};
    for (int i = 0; i < std::ssize(row.label) && i < PARAM_LABEL_VALID_SIZE; ++i)
        OptionalWidgets::Write(row.label[i], std::to_string(numbers[i]));
    OptionalWidgets::Show(row.root, !row.invisibleIfVariationIsZero || value.after > value.before);
}
