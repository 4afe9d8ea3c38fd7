/*
 * Shows one of two sprites and hides the other; UIBannerPanel finds the dot for a banner by the
 * uid that both take from UIBanner::UIDOf.
 */
#pragma once

#include "engine/widgets/Sprite.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// Tells whether its banner is the one in view.
class UIBannerDot : public BaseScrollViewObject {
  public:
    void SetDot(bool isActive) {
        OptionalWidgets::Show(active, isActive);
        OptionalWidgets::Show(inactive, !isActive);
    }

  private:
    engine::Ref<engine::Sprite> active, inactive;

    FIELDS(UIBannerDot, BaseScrollViewObject, active, inactive)
};
