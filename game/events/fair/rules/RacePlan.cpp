/*
 * Bends the drawn traps into a race that a chosen runner wins. Arrange ranks the runners by score,
 * improves the leader's traps, lets equal scores share a rank and at last swaps the lead to
 * winIdx. The order matters, because each step reads the ranks or traps that the one before has
 * left.
 */
#include "game/events/fair/rules/RacePlan.h"

#include <algorithm>

RacePlan::Lanes RacePlan::DrawTraps(engine::SeededRandom& random) {
    Lanes traps;
    for (Lane& lane : traps)
        for (int& trap : lane) trap = random.next(KINDS);
    return traps;
}

RacePlan RacePlan::Arrange(const Lanes& traps, int winIdx) {
    RacePlan plan{.n = traps};
    plan.RankByScore();
    plan.FavourLeader();
    plan.ShareEqualRanks();
    plan.HandLeadTo(winIdx);
    return plan;
}

float RacePlan::Push(int trap) {
    if (trap == SETBACK) return -200;
    return trap == BOOST ? 200 : 0.1f;
}

// A tie pushes the later runner back by one: {1, 2, 2, 4} becomes {1, 2, 3, 4}.
RacePlan::Ranks RacePlan::Places(Ranks rank) {
    for (int a = 0; a < runners; ++a)
        for (int b = 0; b < runners; ++b)
            if (a != b && rank[a] == rank[b]) ++rank[b];
    return rank;
}

int RacePlan::LastRank() const {
    return std::ranges::max(rank);
}

int RacePlan::Score(int runner) const {
    return static_cast<int>(std::ranges::count(n[runner], BOOST) - std::ranges::count(n[runner], SETBACK));
}

void RacePlan::RankByScore() {
    std::array<int, runners> order{0, 1, 2, 3};
    std::ranges::stable_sort(order, std::greater{}, [this](int runner) { return Score(runner); });
    for (int place = 0; place < runners; ++place) rank[order[place]] = place + 1;
}

void RacePlan::FavourLeader() {
    const auto leader = std::ranges::min_element(rank) - rank.begin();
    // The leader's score cannot fall here: a setback then counts 0 instead of -1, and a harmless
    // trap 1 instead of 0.
    for (int& trap : n[leader]) trap = trap == SETBACK ? OTHER_HARMLESS : BOOST;
}

void RacePlan::ShareEqualRanks() {
    for (int a = 0; a < runners; ++a)
        for (int b = 0; b < runners; ++b)
            if (Score(a) == Score(b)) rank[a] = rank[b] = std::min(rank[a], rank[b]);
}

void RacePlan::HandLeadTo(int winIdx) {
    for (int runner = 0; runner < runners; ++runner) {
        if (rank[runner] != 1) continue;
        // Rank and traps move together, so that each rank still fits the score of its lane. winIdx
        // must be from 0 to 3.
        std::swap(rank[runner], rank[winIdx]);
        std::swap(n[runner], n[winIdx]);
    }
    // Whoever ran as well as the winner must not stand before the one who was paid for.
    for (int runner = 0; runner < runners; ++runner)
        if (runner != winIdx && rank[runner] == 1) rank[runner] = 2;
}
