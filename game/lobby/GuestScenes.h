#pragma once

#include <map>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "game/shell/MySceneManager.h"

class LobbyScreens;

// Scenes that are loaded beside the lobby's own, and kept.
class GuestScenes : public engine::Referable {
  public:
    using Action = engine::Handler<>;
    using SceneType = MySceneManager::Type;

    explicit GuestScenes(LobbyScreens& lobby) : lobby(lobby) {}

    // The first call for a scene decides `closeLobby` and `cb` for all later ones.
    void LoadSceneIntoLobby(SceneType target, bool closeLobby, Action cb);
    void ReleaseScene(SceneType target, bool forceDestroy);
    engine::Object* GetScene(SceneType target) const;

  private:
    struct Guest {
        bool needCloseLobby = false;
        Action finishedCB;
        engine::SceneHandle scene = {};
        engine::Ref<engine::Object> root = {};
    };

    engine::Routine<> LoadScene(SceneType target);

    LobbyScreens& lobby;
    std::map<SceneType, Guest> guests;
};
