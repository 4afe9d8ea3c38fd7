/*
 * Adapts the cost button to a gacha, whose price is either an item amount or a product's price.
 */
#pragma once

#include "game/gacha/buttons/ConsumeButtonInfo.h"

class GachaInfo;

// The button for one draw, or for ten.
class GachaButtonInfo : public ConsumeButtonInfo {
  public:
    using ConsumeButtonInfo::Setup;
    void Setup(std::shared_ptr<GachaInfo> info, int c_amount, int combo, int daily);
    void Disable();  // until the next Setup

    void RefreshContent() override;
    std::string GetButtonHint() const override { return HintFor(combo); }
    bool GetButtonState() const override;

  private:
    void RefreshByProductID();
    std::string HintFor(int draws) const;

    // Null before the first Setup and after Disable; the button then reports itself as not usable.
    std::shared_ptr<GachaInfo> gacha_info;
    int combo = 1;

    FIELDS(GachaButtonInfo, ConsumeButtonInfo)
};
