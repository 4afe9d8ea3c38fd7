#pragma once

#include <vector>

#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// An item or a currency of the player's stock, as an icon or a row. It fills itself when it is shown, and
// hides if there is nothing to show.
class UIItem : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<UIItem*>;

    engine::Ref<UISortNFilterHint> sfoHint;  // of the list
    engine::Ref<engine::Label> sfoAbilityNameLabel, sfoAbilityValueLabel;
    engine::Ref<engine::Label> ItemName, ItemAmount, ItemInfo, ItemParam2;
    engine::Ref<engine::Sprite> ItemIcon, ItemIcon_small, ItemNotOwn, ItemSelected, rareIcon, borderIcon;
    std::vector<engine::Ref<engine::Sprite>> secondIcon;
    bool moniterNeedUpdate = false;  // it follows the stock
    ItemData::Currency isCurrency = ItemData::Currency::NO;

    int itemID = -1;
    int index = -1;
    Callback clkCB, pressCB;
    Row<ItemInformation> info;

    // All are false when there is nothing to show.
    bool PreSetup(const Item* target, int idx, Callback clkCB = {});
    bool PreSetup(int itemID, Callback clkCB = {});
    bool UpdateUI(const Item* target = nullptr);  // none: what the player owns
    bool Setup(const Item* target);

    void SetSelected(bool isSelected);
    void OnClk() { clkCB(this); }
    void OnLongPress() { pressCB(this); }

    void enabled() override;
    void frame() override;

  private:
    void Refill();
    void DrawIcons();

    int64_t lastUpdate = 0;

    FIELDS(UIItem, BaseScrollViewObject, sfoHint, sfoAbilityNameLabel, sfoAbilityValueLabel, ItemName,
           ItemAmount, ItemInfo, ItemParam2, ItemIcon, ItemIcon_small, ItemNotOwn, ItemSelected, rareIcon,
           borderIcon, secondIcon, moniterNeedUpdate, itemID, isCurrency)
    ACTIONS(OnClk, OnLongPress)
};
