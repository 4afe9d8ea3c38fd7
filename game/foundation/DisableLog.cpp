/*
 * Swaps the log handler, on creation, for one that drops every message.
 */
#include "game/foundation/DisableLog.h"

#include "engine/base/Log.h"

void DisableLog::created() {
    engine::setLogHandler([](engine::LogKind, std::string_view) {});
}
