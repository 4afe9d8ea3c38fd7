#pragma once

#include "engine/widgets/Panel.h"

// Gives the clipping panel on its object a second clip: the alpha of a mask that is stretched over its view.
class TextureClipAdder : public engine::Component {
  public:
    engine::AssetPtr<engine::Texture> clipMask;

    void started() override;

  private:
    void OnTargetPanelUpdateMesh(engine::Panel* panel);
    void OnDrawCallRender(engine::Material& material);

    engine::Ref<engine::Panel> targetPanel;

    FIELDS(TextureClipAdder, Component, targetPanel, clipMask)
};
