#pragma once

#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine
class HintUISetByKeyList;
class ShopInfo;
class UIReciprocal;

// A shop in the list of its category. Selecting one that restocks counts as having seen its new goods.
class UIShop : public BaseScrollViewObject {
  public:
    void Setup(std::shared_ptr<ShopInfo> info, int selectShopID, engine::Handler<int> cb);
    void UpdateStatus(int selectShopID);
    void SelectShop();

  private:
    void MarkAsSeen(const std::string& updatedKey) const;

    engine::Ref<engine::Label> nameLabel, timeLabel;
    engine::Ref<UIReciprocal> timeHint;
    engine::Ref<engine::Sprite> selected;
    engine::Ref<engine::Object> unselect;
    engine::Ref<engine::Picture> bg;
    engine::Ref<HintUISetByKeyList> hint;

    std::shared_ptr<ShopInfo> shop;
    engine::Ref<engine::Object> bannerObject;  // of a banner that is a template
    engine::Handler<int> clkCB;
    bool isSelectedThis = false;

    FIELDS(UIShop, BaseScrollViewObject, nameLabel, timeLabel, timeHint, selected, unselect, bg, hint)
    ACTIONS(SelectShop)
};
