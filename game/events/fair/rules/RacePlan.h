#pragma once

#include <array>

#include "engine/base/Random.h"

// The traps that the runners will meet and the ranks that follow from them, arranged so that the runner whom
// the server has chosen wins.
struct RacePlan {
    static constexpr int runners = 4, trapsPerRunner = 3;

    enum Trap { SETBACK, HARMLESS, BOOST, OTHER_HARMLESS, KINDS };
    using Lane = std::array<int, trapsPerRunner>;
    using Lanes = std::array<Lane, runners>;
    using Ranks = std::array<int, runners>;

    Lanes n{};     // the traps of each runner
    Ranks rank{};  // from 1, which only the winner has; equal scores share one

    static Lanes DrawTraps(engine::SeededRandom& random);
    static RacePlan Arrange(const Lanes& traps, int winIdx);

    static float Push(int trap);      // how far it moves its runner
    static Ranks Places(Ranks rank);  // each once: of equal ranks the lower runner comes first

    int LastRank() const;

  private:
    int Score(int runner) const;
    void RankByScore();
    void FavourLeader();
    void ShareEqualRanks();
    void HandLeadTo(int winIdx);
};
