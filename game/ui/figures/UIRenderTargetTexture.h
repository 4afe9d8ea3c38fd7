/*
 * Links a picture to a render-texture scene and follows it if its texture is replaced; both
 * references must be set.
 */
#pragma once

#include "engine/widgets/Picture.h"
#include "game/ui/figures/RenderTextureSceneObject.h"

// Shows what a render-texture scene draws.
class UIRenderTargetTexture : public engine::Component {
  public:
    engine::Ref<RenderTextureSceneObject> RTSO;
    engine::Ref<engine::Picture> Tex;

    void frame() override;

  private:
    FIELDS(UIRenderTargetTexture, engine::Component, RTSO, Tex)
};
