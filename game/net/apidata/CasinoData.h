#pragma once

#include "engine/base/Fields.h"

// The rows of the casino's games, which the server lists in the order of the screen.
namespace CasinoData {

// A slot of the wheel.
struct Roulette {
    int id_reward = 0, amount_reward = 0;

    FIELDS(Roulette, void, id_reward, amount_reward)
};

// A pay line.
struct Slot {
    int pay = 0;
    int symbol1 = 0, symbol2 = 0, symbol3 = 0;

    FIELDS(Slot, void, pay, symbol1, symbol2, symbol3)
};

// An area to bet on.
struct Dice {
    int pay = 0;
    int summary = 0;

    FIELDS(Dice, void, pay, summary)
};

// A runner.
struct Race {
    int id = 0;  // of a card
    int pow = 0, wis = 0, sta = 0, luk = 0;
    float predictWinRate = 0;
    float pay = 0;  // for each unit bet

    FIELDS(Race, void, id, pow, wis, sta, luk, predictWinRate, pay)
};

}  // namespace CasinoData
