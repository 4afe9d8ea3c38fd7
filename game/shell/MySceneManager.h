#pragma once

#include <string>

#include "engine/base/EnumNames.h"
#include "engine/scene/Scenes.h"

// The one place that changes the scene. From the call until the new scene is there, the loading overlay is
// shown and the back key is locked.
namespace MySceneManager {

enum class Type {
    NONE = 0,
    TITLE = 1,
    DOWNLOAD = 2,
    AVATAR = 3,
    LOBBY = 4,
    GACHA = 5,
    BATTLE = 6,
    CASTLE_EDITOR = 7,
    GACHA_ANIM = 20,
    FORCE_RE_LOGIN = 80,
    RESOURCE_CHECK = 999
};
ENUM_NAMES(Type, NONE, TITLE, DOWNLOAD, AVATAR, LOBBY, GACHA, BATTLE, CASTLE_EDITOR, GACHA_ANIM,
           FORCE_RE_LOGIN, RESOURCE_CHECK)

// Of the last two switches; those to the forced re-login do not count.
inline Type LastScene = Type::NONE;
inline Type NextScene = Type::NONE;

// Replaces the scene. The lobby first fades to black; a newer switch to another scene replaces one that still
// waits for that. On the way to the title all bundles and table overrides are dropped.
void SwitchScene(Type type);
void ExecuteSwitchScene(Type type);  // without that fade

// Loads GACHA, GACHA_ANIM or CASTLE_EDITOR, which may stand beside the lobby.
engine::SceneHandle GoScene(Type type, engine::SceneMode mode);

// Opens the scene that tells why the session has ended and leads to the title.
void ForceReLogin(const std::string& reason);

}  // namespace MySceneManager
