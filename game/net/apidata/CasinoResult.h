#pragma once

#include <vector>

#include "engine/base/Fields.h"

// The outcome of a play in the casino; each game uses some of the fields.
class CasinoResult {
  public:
    int id = 0, amount = 0;   // the prize; in the race, for each unit bet on the winner
    float normalize = 0;      // where the wheel stops, as a part of a full turn
    std::vector<int> symbol;  // of the three reels
    int dice1 = 0, dice2 = 0, summary = 0;
    int cardID = 0;  // the winner of the race

    FIELDS(CasinoResult, void, id, amount, normalize, symbol, dice1, dice2, summary, cardID)
};
