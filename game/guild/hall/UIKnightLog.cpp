/*
 * Fills one row of the guild log with the action's caption and time, and tells the caller whether
 * that action has a caption.
 */
#include "game/guild/hall/UIKnightLog.h"

#include "engine/base/Text.h"
#include "game/guild/GuildRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/KnightActionLog.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"

bool UIKnightLog::Setup(const KnightActionLog& log) {
    SetupUID(log.uuid());
    const std::optional<std::string> line = GuildRules::LogLine(log);
    // A missing caption empties the label, so no earlier text stays.
    WritePlain(logLabel, line.value_or(""));
    OptionalWidgets::Write(timeLabel,
                           engine::compose(Caption::Get("2_lobby_knight_log_time"), log.createdAt));
    return line.has_value();
}
