/*
 * Loads the built-in list of languages on first use and remembers the player's row. GetLangTag
 * reads the language setting at each call and looks the row up again when its id differs, so a
 * changed setting takes effect without a reset.
 */
#include "game/masterdata/language/LangMaintainData.h"

#include <algorithm>

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/BuiltinText.h"

bool LangMaintainInformation::IsMatch(int language) const {
    return std::find(system.begin(), system.end(), language) != system.end();
}

const Rows<LangMaintainInformation>& LangMaintainData::GetTable() {
    if (!IsSet()) InitializeDataInfo();
    return MasterTable::GetTable();
}

Row<LangMaintainInformation> LangMaintainData::GetDataInfo(int id) {
    // Asking for the table first makes sure that it is loaded before findRow searches it.
    const auto& languages = GetTable();
    if (auto row = findRow(id)) return row;
    engine::logWarning("Missing LangMaintain Information: " + std::to_string(id));
    return languages.empty() ? nullptr : languages.front();
}

const std::string& LangMaintainData::GetLangTag() {
    // The result is a reference, so the empty answer needs a string that outlives the call.
    static const std::string none;
    const int id = ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language);
    auto& current = GetInstance().current;
    if (!current || current->id != id) current = GetDataInfo(id);
    return current ? current->tag : none;
}

void LangMaintainData::InitializeDataInfo() {
    // A list made for this project's symbol goes before the general one.
    std::string text = BuiltinText(fileName + ("_" + ProjectConfig::SYMBOL));
    if (text.empty()) text = BuiltinText(fileName);
    SetDataInfo(text);
}
