#pragma once

#include <cstdint>

#include "game/masterdata/records/Stuff.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
}

class UIStuff;

// The row of one cost: how much it takes, and what would be left.
class UIChangeStuff : public BaseScrollViewObject {
  public:
    engine::Ref<UIStuff> target;
    engine::Ref<engine::Label> require, predice;

    void Setup(const Stuff& costOfOne, int changeAmount);
    void UpdatePredice(int64_t amount);
    int64_t GetRequireResult() const { return requireResult; }
    int64_t GetPrediceResult() const { return prediceResult; }  // below 0: the player can't pay

  private:
    Stuff targetStuff;
    int64_t requireResult = 0, prediceResult = 0;

    FIELDS(UIChangeStuff, BaseScrollViewObject, target, require, predice)
};
