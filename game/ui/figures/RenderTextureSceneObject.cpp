/*
 * Sets up a stage that draws into its own texture. The texture and the camera's target are ready
 * once created has run, and started adds the aspect. ShowModel then puts a copy of a model below
 * RTCharRoot.
 */
#include "game/ui/figures/RenderTextureSceneObject.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/motion/ClipPlayer.h"
#include "game/foundation/ProjectConfig.h"

// Replaces -1 by the screen's size for good, so later calls change nothing.
void RenderTextureSceneObject::checkSize() {
    if (RenderTextureWidth == -1) RenderTextureWidth = engine::device().screenSize.x;
    if (RenderTextureHeight == -1) RenderTextureHeight = engine::device().screenSize.y;
}

void RenderTextureSceneObject::created() {
    constexpr int DEPTH_BITS = 24;
    checkSize();
    // Made before the camera is looked for, so a stage without one still has a texture to give.
    renderTexture = std::make_shared<engine::RenderTexture>(
        glm::ivec2(RenderTextureWidth, RenderTextureHeight), DEPTH_BITS, RenderTextureAntiAliasing);
    _camera = object()->getBelow<engine::Camera>(true);
    if (!_camera) return;
    _camera->object()->tag = "Untagged";  // never the main camera
    _camera->target = renderTexture;      // already now, or it would cover the screen for a frame
}

void RenderTextureSceneObject::started() {
    checkSize();
    if (!_camera) return engine::logInfo("Render Texture Scene : Missing Camera");
    // 1024 by 512 gives 2. The cast keeps the division from dropping the fraction.
    _camera->fixedAspect = static_cast<float>(RenderTextureWidth) / RenderTextureHeight;
}

void RenderTextureSceneObject::ShowModel(engine::Object* model) {
    if (!model) return;
    // The stage shows a copy, so the model passed in stays as it is.
    item = engine::copyObject(model, RTCharRoot);
    item->setActive(true);
    // A model without a player is shown without an animation.
    if (auto* player = item->getBelow<engine::ClipPlayer>())
        player->play(ProjectConfig::MAP_CHAR_ANIMATE_NAME_IDLE);
}
