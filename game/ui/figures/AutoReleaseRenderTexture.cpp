/*
 * Holds the key of a scene for as long as its object lives, and gives up one reference to it at
 * the end.
 */
#include "game/ui/figures/AutoReleaseRenderTexture.h"

#include "engine/widgets/Picture.h"
#include "game/ui/figures/RenderTextureSceneManager.h"

void AutoReleaseRenderTexture::created() {
    if (auto* picture = object()->get<engine::Picture>()) picture->setKeepsAspect(true);
}

void AutoReleaseRenderTexture::destroyed() {
    // An empty key means that there is no scene to give back.
    if (!key.empty()) RenderTextureSceneManager::GetInstance()->ReleaseRenderTextureSceneObject(key);
}

void AutoReleaseRenderTexture::SetKey(std::string newKey) {
    // Removes what showed the old scene; the holders themselves stay.
    for (const auto& holder : realeaseChildWhenChangeKey)
        if (holder)
            for (engine::Object* child : holder->children()) child->destroy();
    key = std::move(newKey);
}
