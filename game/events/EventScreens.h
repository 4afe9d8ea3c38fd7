#pragma once

#include <optional>

#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/ui/screens/FailureDialog.h"

// What the screens of campaigns, arenas and rankings have in common.
namespace EventScreens {

// The screen that the configuration names, still hidden; none outside the lobby or if it is of another class.
template <class Screen>
Screen* Fetch(const std::string& key, const std::string& variant = "") {
    LobbyMode* lobby = LobbyMode::instance();
    const auto [bundle, asset] = ScreenName::ByConfig(key, variant);
    const engine::Object* screen = lobby ? lobby->OpenUI(bundle, asset, false) : nullptr;
    return screen ? screen->get<Screen>() : nullptr;
}

inline FailureDialog Failure(std::string refusedKey, engine::Handler<> ok = {}) {
    return {.refused = std::move(refusedKey), .ok = std::move(ok), .okActs = FailureDialog::When::Always};
}

// For what lies in a list that the next reply replaces.
template <class Record>
std::optional<Record> CopyOf(const Record* record) {
    return record ? std::optional(*record) : std::nullopt;
}

}  // namespace EventScreens
