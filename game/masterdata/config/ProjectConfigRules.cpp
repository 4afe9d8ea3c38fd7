/*
 * Works out the starting language and the level cap of supporters. The language comes from the
 * first row that matches the device, or else from a fixed place in the table, so the order of the
 * language rows matters.
 */
#include "game/masterdata/config/ProjectConfigRules.h"

#include "engine/base/Device.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace ProjectConfig {

int GetDefaultLanguageID() {
    constexpr size_t rowForOtherDevices = 3;
    const Rows<LangMaintainInformation>& languages = LangMaintainData::GetTable();
    if (languages.empty()) return 0;
    for (const Row<LangMaintainInformation>& language : languages) {
        if (!language->IsMatch(static_cast<int>(engine::device().language))) continue;
        // Only a 0 hides a language: a missing key reads as -1 and leaves it visible, as does a
        // config table that isn't loaded yet.
        const bool isHidden = ConfigIntData::IsSet() &&
                              ConfigIntData::GetConfig("x_language_visible_controller_" + language->tag) == 0;
        return isHidden ? languages.front()->id : language->id;
    }
    // Index 3 is the fourth row; a table of three or fewer falls back on its first.
    return languages[languages.size() > rowForOtherDevices ? rowForOtherDevices : 0]->id;
}

int GetSupportAllowLvMax(const BattleMapInformation* map) {
    if (SUPPORT_BATTLE_LEVEL_MAX_TYPE == 1) return map ? map->level : -2;
    return player().GetLevel();
}

}  // namespace ProjectConfig
