#pragma once

#include <string>

#include "game/masterdata/records/Stuff.h"

// A row in the list of what a battle gave.
class BattleReward : public Stuff {
  public:
    std::string hint;  // the text of its name label

    BattleReward() = default;
    explicit BattleReward(const Stuff& stuff, std::string hint = "") : Stuff(stuff), hint(std::move(hint)) {
        display_gift = false;
    }

    FIELDS(BattleReward, Stuff, hint)
};
