#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <type_traits>

#include "engine/base/Date.h"
#include "game/foundation/EndTimeType.h"
#include "game/foundation/SettingsFile.h"

// The player's settings on this device: texts, switches and numbers by key (see ClientConfigKey), each kind
// in a file of its own. They are loaded at the first use; a key that was never set reads as "", false or 0.
namespace ClientConfig {

template <class T>
concept Setting = std::same_as<T, std::string> || std::same_as<T, bool> || std::same_as<T, int> ||
                  std::same_as<T, float> || std::same_as<T, double>;

template <Setting T>
T Get(const std::string& key);

// A delayed change reaches the file with the next undelayed one of its kind.
void SetText(const std::string& key, const std::string& value, bool delaySave = false);
void SetFlag(const std::string& key, bool value, bool delaySave = false);
void SetNumber(const std::string& key, double value, bool delaySave = false);

template <class T>
void Set(const std::string& key, const T& value, bool delaySave = false) {
    if constexpr (std::same_as<T, bool>)
        SetFlag(key, value, delaySave);
    else if constexpr (std::is_arithmetic_v<T>)
        SetNumber(key, static_cast<double>(value), delaySave);
    else
        SetText(key, value, delaySave);
}

void Initialize();    // loads the settings unless they are there, and fills in the missing ones
void ForceReset();    // the next use loads them again
void PreCheckFile();  // empties the plain files that an older build left

// Remembers that something was seen on a day, and tells whether that day lies in the present day, week or
// month of the server.
void SetWatched(const std::string& key, engine::DateTime day);
bool AlreadyWatched(const std::string& key, EndTimeType timeType = EndTimeType::None);

// Settings of one caller in a plain file of their own. The caller keeps the store and hands it over with each
// call; it is loaded by the first one.
template <Setting T>
using CustomStore = std::optional<typename SettingsFile<T>::Values>;

template <Setting T>
SettingsFile<T> CustomFile(const std::string& filePathAndName) {
    return {"clientSetting_" + filePathAndName, false};
}

template <Setting T>
void CustomInitialize(CustomStore<T>& target, const std::string& filePathAndName) {
    if (!target) target = CustomFile<T>(filePathAndName).Read();
}

template <Setting T>
T CustomGet(std::optional<engine::Dictionary<std::string, T>>& target, const std::string& filePathAndName,
            const std::string& key) {
    CustomInitialize<T>(target, filePathAndName);
    const T* value = target->get(key);
    return value ? *value : T();
}

template <Setting T>
void CustomSet(std::optional<engine::Dictionary<std::string, T>>& target, const std::string& filePathAndName,
               const std::string& key, const std::type_identity_t<T>& value, bool delaySave = false) {
    CustomInitialize<T>(target, filePathAndName);
    target->insert_or_assign(key, value);
    if (!delaySave) CustomFile<T>(filePathAndName).Write(*target);
}

}  // namespace ClientConfig
