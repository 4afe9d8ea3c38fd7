// The small parts of the race show, each of which shows one of its pictures.
#pragma once

#include <vector>

#include "engine/scene/Object.h"

// A trap on the track.
class CasinoRaceShowSetTrap : public engine::Component {
  public:
    void Setup(int n);

  private:
    std::vector<engine::Ref<engine::Object>> Image;  // by RacePlan::Trap

    FIELDS(CasinoRaceShowSetTrap, engine::Component, Image)
};

// What the rank board knows of a runner.
class CasinoRaceShowGetNumber : public engine::Component {
  public:
    int number = 0;  // the rank, from 0
    int bet = 0;     // units

    void GetNumber(int r, int units) {
        number = r;
        bet = units;
    }

  private:
    FIELDS(CasinoRaceShowGetNumber, engine::Component)
};

// Shows that when the board appears.
class CasinoRaceShowRank : public engine::Component {
  public:
    void enabled() override;

  private:
    engine::Ref<engine::Object> Obj;  // has the CasinoRaceShowGetNumber
    std::vector<engine::Ref<engine::Object>> Image, Bet;

    FIELDS(CasinoRaceShowRank, engine::Component, Obj, Image, Bet)
};
