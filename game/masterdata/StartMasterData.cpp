/*
 * Fills foundationHooks with functions of this folder, so that the foundation can call them
 * without including its headers. Captions, the language tag and the default language are asked for
 * through them, and the `resets` empty what this folder keeps in static variables. It has to run
 * before the foundation uses these hooks.
 */
#include "game/masterdata/StartMasterData.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/ProjectConfigRules.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleMapData.h"

void StartMasterData() {
    foundationHooks.caption = [](const std::string& key) { return LanguageLoader::GetCaption(key); };
    foundationHooks.captionOfTexts = [](const LanguageDictionary& texts) {
        return LanguageLoader::GetCaption(texts);
    };
    foundationHooks.languageTag = [] { return LangMaintainData::GetLangTag(); };
    foundationHooks.defaultLanguageID = ProjectConfig::GetDefaultLanguageID;
    foundationHooks.resets.markMapName = [] { BattleMapData::markMapName.clear(); };
    foundationHooks.resets.dataTypeTable = SerialDataInfo::ClearStaticData;
    foundationHooks.resets.archiveProcessing = LocalDatabase::ClearStaticData;
}
