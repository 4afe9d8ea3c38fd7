/*
 * Serves texts by key, with the edition's symbol added to keys that ask for it and the language
 * and CDN placeholders filled in. The finished text replaces the dictionary's entry, while the
 * table's rows keep their placeholders.
 */
#include "game/masterdata/config/ConfigStringData.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/EditionKey.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/masterdata/language/LanguageLoader.h"

std::string ConfigStringData::GetConfig(const std::string& key) {
    if (!IsSet()) return "";

    // With a SYMBOL of "X", "title@" is looked up as "title@X", and "title" stays as it is.
    const std::string editionKey = EditionKey(key);
    // A pointer into the dictionary, not a copy: the assignments below rely on it to keep the
    // replaced text.
    std::string* content = GetInstance().contents.get(editionKey);
    if (!content) {
        engine::logWarning("Cannot find config: " + editionKey);
        return "";
    }
    if (content->find(ProjectConfig::KeyWord::LANGUAGE) != std::string::npos)
        *content =
            engine::replaceAll(*content, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
    if (content->find(ProjectConfig::KeyWord::CDN) != std::string::npos)
        *content = engine::replaceAll(*content, ProjectConfig::KeyWord::CDN, masterDataHooks.GetCDNDomain());
    return *content;
}

int ConfigStringData::GetConfigIntByLang(const std::string& key) {
    return LanguageLoader::ProcessStringToInt(GetConfig(key));
}

void ConfigStringData::loaded() {
    contents.clear();
    for (const auto& row : GetTable()) contents.try_emplace(row->key, row->content);
}
