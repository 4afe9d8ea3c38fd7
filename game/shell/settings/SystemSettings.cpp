/*
 * Turns stored settings into their effects: the device's quality level, a cached power mode and
 * the list of languages to offer.
 */
#include "game/shell/settings/SystemSettings.h"

#include <fmt/format.h>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/masterdata/config/ConfigIntData.h"

namespace SystemSettings {

namespace {

bool SavesPower() {
    return ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_powerSavingMode);
}

}  // namespace

void CachePowerSavingSetting() {
    cachePowerSaving = SavesPower();
}

void ApplyQualityLevel() {
    int& level = engine::device().qualityLevel;
    const int before = std::exchange(level, SavesPower() ? 0 : 1);
    engine::logInfo(fmt::format("Quality level: {} -> {}", before, level));
}

Rows<LangMaintainInformation> OfferedLanguages() {
    Rows<LangMaintainInformation> offered = LangMaintainData::GetTable();
    std::erase_if(offered, [](const auto& language) {
        // Until the config is set, only the invisible flag counts; afterwards a value of exactly 0
        // hides a language too. Rows are erased from a copy, so the table keeps them.
        return language->invisible ||
               (ConfigIntData::IsSet() &&
                ConfigIntData::GetConfig("x_language_visible_controller_" + language->tag) == 0);
    });
    return offered;
}

}  // namespace SystemSettings
