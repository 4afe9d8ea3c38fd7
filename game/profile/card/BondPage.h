#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"
#include "game/masterdata/records/Item.h"
#include "game/masterdata/records/Stuff.h"

namespace engine {
class Label;
}

class BaseScrollView;
class ExpAnimation;
class ItemSelector_kizuna;
class ShownCard;

// The profile's page of the bond: how far it has grown, what it adds to the stats, and the gifts that raise
// it.
class BondPage : public engine::Referable {
  public:
    inline static engine::Handler<> KizunaSuccesCB;  // the player has agreed to give several kinds of gifts

    explicit BondPage(ShownCard& shown) : shown(shown) {}

    engine::Routine<> UpdateKizunaContent();  // without its value
    void UpdateKizunaValue();
    void ScrollToStart();
    void ForgetBondGain();  // the bar starts anew
    void ForgetChoice();    // of gifts

  private:
    void ShowGifts(ItemSelector_kizuna& gifts);
    void RefreshKizunaExp(int experience);
    void ClickKizunaItemsCB(const std::vector<Stuff>& gifts);
    void ClickKizunaItemCB(const Item* item);
    void GiveGifts(std::vector<Stuff> gifts);
    void MultiSelectKizunaItem_No();

    ShownCard& shown;
    int lastKizuna = -1;  // where the bar stands; -1: it shows no gain

    engine::Ref<engine::Label> kizuna_cardName, kizuna_cardTitle;
    engine::Ref<ExpAnimation> kizuna_exp;
    engine::Ref<ItemSelector_kizuna> kizunaItemPanel;
    engine::Ref<BaseScrollView> kizunaAbilityScrollView;

    FIELDS(BondPage, void, kizuna_cardName, kizuna_cardTitle, kizuna_exp, kizunaItemPanel,
           kizunaAbilityScrollView)
};
