#pragma once

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"

// A little stage far from the visible world, whose camera draws into a texture that widgets show.
class RenderTextureSceneObject : public engine::Component {
  public:
    int RenderTextureWidth = 1024;  // -1: the screen's
    int RenderTextureHeight = 512;
    int RenderTextureAntiAliasing = 2;
    engine::Ref<engine::Object> RTCharRoot;
    engine::Ref<engine::Object> item;  // what stands on it

    engine::Object* GetItem() const { return item; }
    const engine::AssetPtr<engine::RenderTexture>& GetRenderTexture() const { return renderTexture; }
    void checkSize();

    // A copy of the model, standing idle.
    void ShowModel(engine::Object* model);

    void created() override;
    void started() override;

  private:
    engine::AssetPtr<engine::RenderTexture> renderTexture;
    engine::Ref<engine::Camera> _camera;

    FIELDS(RenderTextureSceneObject, engine::Component, RenderTextureWidth, RenderTextureHeight,
           RenderTextureAntiAliasing, RTCharRoot)
};
