/*
 * Keeps texts, switches and numbers in three stores in memory, each with its own file. Access by
 * key first goes through Initialize, which reads the files once and adds missing defaults; after
 * that, reads come from memory, and an undelayed write saves the whole store. Whole numbers and
 * floats share the store of doubles. The marks for things already seen are dates in the text
 * store, compared with the start of the present day, week or month.
 */
#include "game/foundation/ClientConfig.h"

#include <utility>

#include "engine/base/Rounding.h"
#include "game/foundation/Calendar.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"

namespace ClientConfig {

namespace {

template <class T>
struct Store {
    SettingsFile<T> file;
    typename SettingsFile<T>::Values values;

    void Load(const typename SettingsFile<T>::Values& defaults) {
        values = file.Read();
        const size_t count = values.size();
        // Keeps a stored value and adds only missing keys, so a changed default does not reach
        // players who already have the key.
        for (const auto& [key, value] : defaults) values.try_emplace(key, value);
        // Growth shows that a default was added. Two stored keys that become four are saved; a
        // complete file is not written again.
        if (values.size() > count) file.Write(values);
    }

    // An unknown key is not added to the store by reading it.
    T Get(const std::string& key) const {
        const T* value = values.get(key);
        return value ? *value : T();
    }

    void Set(const std::string& key, const T& value, bool delaySave) {
        values.insert_or_assign(key, value);
        if (!delaySave) file.Write(values);
    }
};

Store<std::string> settingForString{{"clientSetting_string", false}, {}};
Store<bool> settingForBool{{"clientSetting_bool", true}, {}};
Store<double> settingForNumber{{"clientSetting_number", true}, {}};
bool isInitializeFinished = false;

}  // namespace

void Initialize() {
    // Makes the call cheap enough for each access; ForceReset opens the way for another load.
    if (isInitializeFinished) return;

    using namespace ClientConfigKey::ForString;
    settingForString.Load({{lastUpdate_announcement, ""}, {lastUpdate_lobbyPopUp, ""}});

    using namespace ClientConfigKey::ForBool;
    settingForBool.Load({{battle_autoNextQuest, false},
                         {battle_autoMode, false},
                         {battle_loopMode, false},
                         {battle_skipBattle, false},
                         {battle_isSpeedUp, false},
                         {system_powerSavingMode, false},
                         {system_shadowMode, false},
                         {system_skipad, false},
                         {system_settingChecked, false},
                         {eventmode_auto, false},
                         {eventmode_auto_memory, false},
                         {trackLog_sdkregist, false},
                         {system_playEventWhenMainStory, true},
                         {ui_isOpenedCharacterSelectorFirstTimme, true}});

    using namespace ClientConfigKey::ForNumber;
    // The language comes from a hook, so the hooks must be set before the first use of any
    // setting, even a text or a switch.
    settingForNumber.Load({{system_language, foundationHooks.defaultLanguageID()},
                           {volumn_bgm, ProjectConfig::VOLUMN_BGM},
                           {volumn_sfx, ProjectConfig::VOLUMN_SFX},
                           {volumn_cv, ProjectConfig::VOLUMN_CV}});

    // Set last, so that a load that throws is tried again at the next access.
    isInitializeFinished = true;
}

// Writes nothing: delayed changes that have not reached a file are lost, and the files stay as
// they are.
void ForceReset() {
    settingForString.values.clear();
    settingForBool.values.clear();
    settingForNumber.values.clear();
    isInitializeFinished = false;
}

void PreCheckFile() {
    auto& files = LocalFileHandler::instance();
    for (const std::string& name : {settingForNumber.file.name, settingForBool.file.name}) {
        const auto text = files.Load(name, false);
        // Only a text that begins with a brace is replaced by an empty one. Values already in
        // memory are not touched, so this matters only before a load.
        if (text && text->starts_with('{')) files.Save("", name, false);
    }
}

template <>
std::string Get<std::string>(const std::string& key) {
    Initialize();
    return settingForString.Get(key);
}

// The stored shadow setting is left alone while the answer is forced to false, and counts again
// once the conditions hold.
template <>
bool Get<bool>(const std::string& key) {
    Initialize();
    // Only the adult edition has shadows to switch off, and the server tells which edition this is.
    if (key == ClientConfigKey::ForBool::system_shadowMode)
        if (!foundationHooks.hasClientInfo() || !ProjectConfig::isAdult) return false;
    return settingForBool.Get(key);
}

template <>
double Get<double>(const std::string& key) {
    Initialize();
    return settingForNumber.Get(key);
}

template <>
float Get<float>(const std::string& key) {
    return static_cast<float>(Get<double>(key));
}

template <>
int Get<int>(const std::string& key) {
    // Rounds to the nearest integer, halves to the even one, so a stored 2.5 reads as 2. A number
    // outside 32 bits throws.
    return engine::toInt(Get<double>(key));
}

void SetText(const std::string& key, const std::string& value, bool delaySave) {
    Initialize();
    settingForString.Set(key, value, delaySave);
}

void SetFlag(const std::string& key, bool value, bool delaySave) {
    Initialize();
    settingForBool.Set(key, value, delaySave);
}

void SetNumber(const std::string& key, double value, bool delaySave) {
    Initialize();
    settingForNumber.Set(key, value, delaySave);
}

void SetWatched(const std::string& key, engine::DateTime day) {
    // Only the date in the game's zone is kept, so the time of day is lost.
    SetText(key, engine::shortDate(foundationHooks.inGamesZone(day)));
}

bool AlreadyWatched(const std::string& key, EndTimeType timeType) {
    const auto date = engine::parseDate(Get<std::string>(key));
    // A text that is no date counts as not seen.
    if (!date) return false;

    const engine::WallTime watched = date->onDevice();
    // The mark was written in the game's zone, so the present moment is taken in that zone too,
    // whatever zone the device is in.
    const engine::WallTime now = foundationHooks.inGamesZone(foundationHooks.serverTime());
    // A mark counts unless it lies before the start of the period. With NextWeek, something seen
    // on Tuesday still counts on Sunday and no longer on the Monday after.
    switch (timeType) {
        case EndTimeType::NextWeek:
            return MiscUtilities::GetWeekStart(now) <= watched;
        case EndTimeType::NextMonth:
            return MiscUtilities::GetMonthStart(now) <= watched;
        // Any other type means the day: a mark of 5 March counts until midnight and not on 6
        // March.
        default:
            return MiscUtilities::GetTodaysBegin(now) <= watched;
    }
}

}  // namespace ClientConfig
