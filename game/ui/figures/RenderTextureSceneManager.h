#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/Date.h"
#include "game/ui/figures/RenderTextureSceneObject.h"

class Card;
class CardInformation;

// Hands out the stages that show a character inside a flat widget. They stand side by side in a fixed number
// of slots; when these run out, the one that was asked for longest ago makes room.
class RenderTextureSceneManager : public engine::Component {
  public:
    using Texture = engine::AssetPtr<engine::RenderTexture>;

    int RTSMaxCount = 10;
    int RTSOffset = 10000;  // between two slots

    static RenderTextureSceneManager* GetInstance();

    // Both give the key of the scene, or "" and no texture. A character picture is built anew each time; a
    // model is shared by all who ask for it with the same weapon.
    std::string GetRenderTextureSceneObject(const CardInformation* cardInfo, const Card* card,
                                            Texture& texture);
    std::string GetRenderTextureSceneObject(const CardInformation* cardInfo, Texture& texture,
                                            const Card* card = nullptr);
    RenderTextureSceneObject* GetRenderTextureSceneRawObject(const std::string& key) const;

    void ReleaseRenderTextureSceneObject(const std::string& key, bool forceRemove = false);
    void RemoveObj(std::string key);
    void ActiveSceneChanged(const std::string& prevScene, const std::string& currentScene);

  private:
    struct Entry {
        engine::Ref<RenderTextureSceneObject> scene;
        int references;
        int slot;
        engine::DateTime lastRequest;
    };

    RenderTextureSceneObject* open(const std::string& key, const std::string& templateName);
    std::optional<int> takeSlot();

    static inline engine::Ref<RenderTextureSceneManager> ins;
    std::map<std::string, Entry> RTSObjects;
};
