#pragma once

#include "game/equipment/list/UIAssetPanel.h"

// The backpack's list of pieces: a tap shows the piece in the screen itself, and the room for them can be
// enlarged.
class UIAssetPanelOverwriteClick : public UIAssetPanel {
  public:
    void OpenAssetDetail(UITemplateCard* ui, std::shared_ptr<Asset> asset) override;
    void OpenProfile();  // the full detail of that piece
    void ClickAddAssetSize();

    void enabled() override;

  private:
    engine::Ref<engine::Object> addSizeButton;  // what is counted apart can't be enlarged

    FIELDS(UIAssetPanelOverwriteClick, UIAssetPanel, addSizeButton)
    ACTIONS(OpenProfile, ClickAddAssetSize)
};
