#pragma once

#include <vector>

#include "game/masterdata/MasterTable.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class CardInformation;
class ItemInformation;

// One look of a card.
struct SkinObjData {
    Row<ItemInformation> skinItemData;  // none for the card's own
    Row<CardInformation> cardData;      // that draws it
    bool isOwn = false;
    bool isPreview = false;

    // The card's own, and then one for each of its skin items.
    static std::vector<SkinObjData> LooksOf(int cardID);

    int ItemID() const;  // 0 for the card's own
    std::string Name() const;
};

// A look in the list of the skin panel.
class UISkinInfo : public BaseScrollViewObject {
  public:
    SkinObjData thisSkinObjData;

    void Setup(const SkinObjData& skinObjData, engine::Handler<> clickCB);
    void SkinViewModel();
    void OnClick_PreviewSkin();

  private:
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Label> skinName;
    engine::Ref<engine::Object> selectObj, lockObj;
    engine::Handler<> clickCB;

    FIELDS(UISkinInfo, BaseScrollViewObject, icon, skinName, selectObj, lockObj)
    ACTIONS(OnClick_PreviewSkin)
};
