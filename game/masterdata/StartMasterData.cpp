#include "game/masterdata/StartMasterData.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/BattleMapData.h"
#include "game/masterdata/LangMaintainData.h"
#include "game/masterdata/LanguageLoader.h"
#include "game/masterdata/LocalDatabase.h"
#include "game/masterdata/ProjectConfigRules.h"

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
