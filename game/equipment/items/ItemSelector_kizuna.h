#pragma once

#include "game/equipment/items/BondGifts.h"
#include "game/equipment/items/ItemSelector.h"

class ExpAnimation;
class UIQuality;

// The gifts that raise a card's bond, each with a stepper, and the bond as it would be after them. It stands
// inside the profile, which sets the card, then calls PresetSelector, then shows it. Its list is a plain one.
class ItemSelector_kizuna : public ItemSelector {
  public:
    Row<CharInfoInformation> charInfo;
    Row<CardInformation> charData;
    std::shared_ptr<Card> charCard;
    int kizunaMax = 0, kizunaMine = 0;  // levels

    // `clickCB` gets the gifts when the button is pressed, `updateValueCB` the bond experience that they
    // would bring it to.
    void PresetSelector(engine::Handler<const std::vector<Stuff>&> clickCB,
                        engine::Handler<int> updateValueCB);
    void ResetData() { predictKizuna = 0; }
    void ButtonClick() { m_clickCB(ChosenGifts()); }

    void InitializeItemList() override;
    void SetupItem(int index, const Item& dataInfo, BaseScrollViewObject* bsvo, bool& res) override;
    void ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset> _asset) override;

  private:
    void FitStepper(const UITemplateCard& row, UIQuality& stepper) const;
    std::vector<Stuff> ChosenGifts() const;
    void FetchTotalQuality();
    bool IsKizunaCanEnhance();
    void OnValueChange(int);
    void RefreshPredict(int kizuna);
    void PreviewAbilities(int kizuna);

    engine::Ref<UIButton> clickButton;
    engine::Ref<ExpAnimation> kizuna_exp;
    engine::Ref<BaseScrollView> kizunaAbilityScrollView;
    std::vector<ItemUsageType> ContainUsage;

    engine::Handler<const std::vector<Stuff>&> m_clickCB;
    engine::Handler<int> m_updateValueCB;
    int currentKizuna = -1;  // experience, as stored
    int predictKizuna = 0;   // what the chosen gifts add
    int lastKizuna = -1;     // where the bar stands

    FIELDS(ItemSelector_kizuna, ItemSelector, clickButton, kizuna_exp, kizunaAbilityScrollView, ContainUsage)
    ACTIONS(ButtonClick)
};
