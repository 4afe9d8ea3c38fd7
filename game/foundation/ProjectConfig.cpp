/*
 * Builds the settings that need code to make: a date, a joined symbol and a shared list.
 */
#include "game/foundation/ProjectConfig.h"

namespace ProjectConfig {

engine::DateTime BASE_TIME() {
    // Midnight at UTC+8, which is 16:00 UTC on the day before.
    return engine::parseDate("2021/12/1 0:00+08:00").value();
}

std::string GetSymbolForServer() {
    std::string symbol = SYMBOL;
    for (const char* mark : {"R18"}) {
        // The separator goes only between parts, so an empty symbol would leave no leading ";".
        if (!symbol.empty()) symbol += ';';
        symbol += mark;
    }
    return symbol;
}

const std::vector<std::string>& teamTypeList() {
    // Built at the first call; later calls share the same list.
    static const std::vector<std::string> types = {BATTLE_TYPE::NORMAL, BATTLE_TYPE::PVP,
                                                   BATTLE_TYPE::PVP_DEFENCE, BATTLE_TYPE::PVE_WB,
                                                   BATTLE_TYPE::PVP_3v3};
    return types;
}

}  // namespace ProjectConfig
