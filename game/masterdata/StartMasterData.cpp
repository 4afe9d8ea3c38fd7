#include "game/masterdata/StartMasterData.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/LangMaintainData.h"
#include "game/masterdata/LanguageLoader.h"
#include "game/masterdata/LocalDatabase.h"

void StartMasterData() {
    foundationHooks.caption = [](const std::string& key) { return LanguageLoader::GetCaption(key); };
    foundationHooks.captionOfTexts = [](const LanguageDictionary& texts) {
        return LanguageLoader::GetCaption(texts);
    };
    foundationHooks.languageTag = [] { return LangMaintainData::GetLangTag(); };
    foundationHooks.resets.archiveProcessing = LocalDatabase::ClearStaticData;
}
