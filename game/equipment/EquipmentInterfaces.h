// The widgets of higher features that stand on this one's screens.
#pragma once

#include <memory>

#include "engine/base/Fields.h"

class GachaInfo;

// What a gacha gives, and how likely. (game/gacha)
class GachaRates {
  public:
    virtual ~GachaRates() = default;
    virtual void ShowRates(std::shared_ptr<GachaInfo> gacha) = 0;
    virtual void HideRates() = 0;

  private:
    INTERFACE(GachaRates)
};

// The title that the player wears. (game/social)
class TitleBadge {
  public:
    virtual ~TitleBadge() = default;
    virtual void RefreshUI() = 0;

  private:
    INTERFACE(TitleBadge)
};
