/*
 * Turns caption keys and language dictionaries into text for the player. A key leads to a
 * dictionary in one of two caption tables, and the dictionary to the entry under the player's
 * language tag or its substitute. GetCaption uses the system table until MasterDataManager is set
 * up and the game's table from then on. Both tables load on demand and stay in memory, while
 * InitLanguageFile can replace the game's at any time. Failed lookups give a quoted key, an empty
 * text or -1.
 */
#include "game/masterdata/language/LanguageLoader.h"

#include <optional>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/EditionKey.h"
#include "game/masterdata/language/BuiltinText.h"
#include "game/masterdata/language/LangEmptyRedirectData.h"
#include "game/masterdata/language/LangMaintainData.h"

namespace LanguageLoader {

namespace {

using Captions = engine::Dictionary<std::string, LanguageDictionary>;

// Empty until a load succeeds. A later load that fails leaves the captions that are already here.
std::optional<Captions> data;
std::optional<Captions> data_system;

// Where one caption is no list of languages, the others still serve.
std::optional<Captions> ReadSoundCaptions(const std::string& text) {
    // The outer object is read first without converting its members. Each member is then read from
    // its own text, so a bad one costs just that caption.
    engine::JsonValue entries;
    if (!engine::readJson(text, entries).hasValue() || !entries.members()) return std::nullopt;
    Captions captions;
    for (const auto& [key, entry] : *entries.members()) {
        LanguageDictionary texts;
        if (engine::readJson(entry.text(), texts).hasValue())
            captions[key] = std::move(texts);
        else
            engine::logError("The caption " + key + " can't be read: " + entry.text());
    }
    return captions;
}

std::optional<Captions> ReadCaptions(const std::string& text) {
    Captions captions;
    const auto result = engine::readJson(text, captions);
    if (result.hasValue()) return captions;
    // Input that holds nothing has no captions to rescue, so it is neither logged nor read again.
    if (result.isNothing()) return std::nullopt;
    engine::logError("captions: " + result.message);
    return ReadSoundCaptions(text);
}

// With the texts that no table has to hold.
Captions WithDefaults(Captions captions) {
    const auto defaults = ReadCaptions(BuiltinText("StaticData/LanguageDefault"));
    if (!defaults) return captions;
    // Defaults fill gaps by whole caption: a loaded caption keeps its dictionary even if the
    // default has more languages.
    for (const auto& [key, texts] : *defaults)
        if (!captions.contains(key)) captions[key] = texts;
    return captions;
}

const Captions* LoadedCaptions() {
    // Falls back to the built-in captions. While these can't be read, each call tries again and
    // may still return null.
    if (!data) InitLanguageFile(false);
    return data ? &*data : nullptr;
}

// What a caption's key leads to, shown in the player's language.
std::string CaptionFrom(const Captions* captions, const std::string& captionID) {
    const LanguageDictionary* texts = captions ? captions->get(captionID) : nullptr;
    return texts ? GetCaption(*texts) : GetEmptyCaption(captionID);
}

// Serves texts and numbers alike. If the player's tag is absent, the substitute's entry is tried,
// and null is returned if that is absent too. Without a substitute the same tag is simply looked
// up a second time.
template <class T>
const T* InPlayersLanguage(const engine::Dictionary<std::string, T>& entries) {
    const std::string& tag = LangMaintainData::GetLangTag();
    if (const T* entry = entries.get(tag)) return entry;
    engine::logWarning("Leak language: (" + tag + ")");
    return entries.get(LangEmptyRedirectData::GetLangEmptyRedirectTag(tag));
}

}  // namespace

void InitLanguageFile(bool isInitByManager) {
    const std::string text = isInitByManager ? LocalDatabase::GetTable("LanguageClient.json").value_or("")
                                             : BuiltinText("StaticData/LanguageClient");
    if (text.empty())
        engine::logWarning("language file is empty or null.");
    else if (auto captions = ReadCaptions(text))
        data = WithDefaults(std::move(*captions));
}

std::string GetCaption(const std::string& captionID) {
    // The table is chosen at each lookup, so the same key can give another text once the master
    // data is set up.
    const auto find = [](const std::string& key) {
        return MasterDataManager::IsSetup() ? CaptionFrom(LoadedCaptions(), key) : GetSystemCaption(key);
    };
    // An edition key is resolved before the lookup, so a missing caption shows the resolved key in
    // quotes.
    return IsEditionKey(captionID) ? find(EditionKey(captionID)) : find(captionID);
}

std::string GetSystemCaption(const std::string& captionID) {
    if (!data_system)
        if (auto captions = ReadCaptions(BuiltinText("StaticData/LanguageSystem")))
            data_system = WithDefaults(std::move(*captions));
    return CaptionFrom(data_system ? &*data_system : nullptr, captionID);
}

std::string GetEmptyCaption(const std::string& captionID) {
    return '"' + captionID + '"';
}

bool IsEmptyCaption(const std::string& captionID) {
    const Captions* captions = LoadedCaptions();
    return !captions || !captions->contains(captionID);
}

// Judges a text that was already fetched by comparing it with the quoted key, without another
// lookup.
bool IsEmptyCaption(const std::string& key, const std::string& cap) {
    return cap == GetEmptyCaption(key);
}

std::string GetCaption(const LanguageDictionary& dictionary) {
    // Returning here also avoids a warning about a missing language.
    if (dictionary.empty()) return "";  // a row without this text
    const std::string* text = InPlayersLanguage(dictionary);
    if (!text) return "";
    // Tables may spell a line break as a backslash and an n; these two characters become a real
    // one. Texts without a backslash are copied as they are.
    return text->find('\\') == std::string::npos ? *text : engine::replaceAll(*text, "\\n", "\n");
}

LanguageDictionary GetDataByKey(const std::string& key) {
    const Captions* captions = LoadedCaptions();
    const LanguageDictionary* texts = captions ? captions->get(key) : nullptr;
    return texts ? *texts : LanguageDictionary();
}

std::string ProcessString(const std::string& value) {
    if (value.starts_with('#')) return GetCaption(value.substr(1));
    if (!value.starts_with("@{")) return value;

    LanguageDictionary texts;
    // Just the "@" is cut off, since the brace behind it belongs to the JSON object.
    if (engine::readJson(value.substr(1), texts).hasValue()) return GetCaption(texts);
    engine::logWarning("Parse language json failed:" + value);
    return "";
}

// With {"en":12} a player whose tag is "en" gets 12. Empty input, unreadable input and a missing
// language all give -1, so a stored -1 can't be told from a failure.
int ProcessStringToInt(const std::string& value) {
    if (value.empty()) return -1;

    engine::Dictionary<std::string, int> numbers;
    if (!engine::readJson(value, numbers).hasValue()) {
        engine::logWarning("Parse language json to int object failed:" + value);
        return -1;
    }
    const int* number = InPlayersLanguage(numbers);
    return number ? *number : -1;
}

}  // namespace LanguageLoader
