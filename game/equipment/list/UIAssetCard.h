#pragma once

#include <memory>

#include "engine/base/Handler.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/records/Asset.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class UIButton;

// A plain row for a card or a piece: its name and picture.
class UIAssetCard : public BaseScrollViewObject {
  public:
    using ClickCB = engine::Handler<std::shared_ptr<Asset>>;

    Row<SerialDataInfo> info;

    virtual void Setup(std::shared_ptr<Asset> a, ClickCB cb, bool getInfo);  // else the caller has set `info`
    virtual void ResetUI();
    virtual void RefreshUI();
    virtual void ClickAsset() { clkCB(asset); }

  private:
    engine::Ref<engine::Label> nameLabel;
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Picture> texture;
    engine::Ref<UIButton> clickButton;
    std::shared_ptr<Asset> asset;
    ClickCB clkCB;

    FIELDS(UIAssetCard, BaseScrollViewObject, nameLabel, icon, texture, clickButton)
    ACTIONS(ClickAsset)
};
