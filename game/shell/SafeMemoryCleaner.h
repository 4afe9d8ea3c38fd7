#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

// Frees the assets that nothing uses any more, a frame after each scene load. The first one stays for the
// run.
class SafeMemoryCleaner : public engine::Component {
  public:
    static void UnloadUnusedAssets();

    void created() override;
    void destroyed() override;

  private:
    void OnSceneLoaded(const engine::SceneHandle&, engine::SceneMode) { start(Clean()); }
    engine::Routine<> Clean();

    inline static engine::Ref<SafeMemoryCleaner> instance;

    FIELDS(SafeMemoryCleaner, engine::Component)
};
