#pragma once

#include <vector>

#include "engine/widgets/Sprite.h"

// A reel of the slot machine. Its sprites are named by the symbols' numbers.
class CasinoSlotWheel : public engine::Component {
  public:
    static constexpr int SYMBOLS = 7;
    static constexpr size_t RESULT_SLOT = 3;  // the one on the pay line when the reel rests

    std::vector<engine::Ref<engine::Sprite>> Slots;

  private:
    FIELDS(CasinoSlotWheel, engine::Component, Slots)
};
