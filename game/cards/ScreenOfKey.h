#pragma once

#include <string>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "game/lobby/ScreenName.h"
#include "game/ui/UIHooks.h"

// The lobby's screen of that name as a T; none, after an error in the log, if it is missing or of another
// class.
template <class T>
T* ScreenOfName(const std::string& bundle, const std::string& asset, bool active = false) {
    engine::Object* screen = uiHooks.lobby.OpenUI(bundle, asset, active, false);
    T* found = screen ? screen->get<T>() : nullptr;
    if (!found)
        engine::logError(std::string(screen ? "Cannot find Script." : "Cannot find GameObject.") +
                         " bundle:" + bundle + ", asset:" + asset);
    return found;
}

template <class T>
T* ScreenOfKey(const std::string& key, bool active = false) {
    const auto [bundle, asset] = ScreenName::ByConfig(key);
    return ScreenOfName<T>(bundle, asset, active);
}
