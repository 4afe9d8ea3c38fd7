/*
 * Decides whether a card widget shows an amount, and turns it into text, either as a plain number
 * or as days.
 */
#include "game/ui/cards/ShownAmount.h"

#include <cstdlib>

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"

namespace {

constexpr int MINUTES_A_DAY = 1440;
constexpr int MOST_DAYS = 36499;  // a hundred years mean for ever

}  // namespace

bool ShownAmount::IsWorthShowing(int amount, bool invisibleAmountOne, bool invisibleAmountAll) {
    // The second switch lets even 0 through; the first only lowers the bound from 2 to 1.
    return invisibleAmountAll || amount >= (invisibleAmountOne ? 1 : 2);
}

ShownAmount ShownAmount::OfThings(int amount, bool isShown, const std::string& prefix) {
    return {isShown, isShown ? prefix + std::to_string(amount) : ""};
}

ShownAmount ShownAmount::OfQualification(int minutes, bool isShown) {
    // Part days are cut off: 2000 minutes give 1 day, and -2880 give 2.
    const int days = std::abs(minutes / MINUTES_A_DAY);
    // Comes before the test of the sign, so an endless qualification has no text either way, and a
    // negative one is not forced to show.
    if (days > MOST_DAYS) return {isShown, ""};
    const std::string unit = Caption::Get(days > 1 ? "ui_time_days" : "ui_time_day");
    if (minutes < 0) return {true, engine::compose(Caption::Get("ui_qualify_time_hint"), days, unit)};
    return {isShown, engine::compose("+{0} {1}", days, unit)};
}
