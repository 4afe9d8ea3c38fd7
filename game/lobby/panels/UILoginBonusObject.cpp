/*
 * Fills the cell of one day from its reward and picks the stamp by comparing that day with today.
 * A reward for another day is refused before anything changes, and isSetup is set last, which the
 * panel reads to decide whether the cell shows.
 */
#include "game/lobby/panels/UILoginBonusObject.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"

void UILoginBonusObject::Setup(bool isGot, const LoginBonusObject& reward, int today) {
    if (reward.day != day)
        return engine::logWarning(
            fmt::format("input bonus day didnt match witch UI (input: {}, ui: {})", reward.day, day));
    object()->name = "Day" + std::to_string(day);
    object()->setActive(true);
    OptionalWidgets::Write(dayLabel, Caption::Get("2_lobby_login_bonus_day", day));
    if (bonus) {
        bonus->Setup(1, Stuff(reward.id, reward.amount, reward.rare, reward.limit, reward.buildID,
                              reward.buildID_suffix));
        if (!reward.overwriteContent.empty())
            OptionalWidgets::Write(bonus->stuffName, LanguageLoader::ProcessString(reward.overwriteContent));
    }
    OptionalWidgets::Show(todayReceived, isGot && day == today);
    // With today at 3 and isGot true, days 1 and 2 get this stamp and day 3 the other one; with
    // isGot false, days 1 to 3 all get this one.
    OptionalWidgets::Show(received, isGot ? day < today : day <= today);
    isSetup = true;
}
