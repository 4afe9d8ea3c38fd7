#pragma once

#include <functional>

#include "game/teams/rules/OwnedCards.h"

// How the automatic team ranks the player's cards, and which of them it takes.
namespace AutoChoice {

using Cards = OwnedCards::Cards;

enum class Priority { Attack = 0, Magic = 1, Balance = 2 };

inline constexpr int ANY_ELEMENT = -1;

// A card with what it is ranked by, which is costly to work out.
struct Ranked {
    std::shared_ptr<Card> card;
    double atk = 0;
    double mag = 0;
    int power = 0;
};

// Negative if the first is the better one.
using SortRule = std::function<int(const Ranked&, const Ranked&)>;

// By the stat that is asked for, then by battle power.
int Compare(const Ranked& x, const Ranked& y, Priority priority);

// The best first.
Cards Rank(const Cards& cards, const SortRule& rule);

// Moves those to the front that are of the element and alone cost no more than the cap (-1: none).
Cards Prefer(Cards ranked, int costMax, int elem = ANY_ELEMENT);

// At most `count`, in order. One that would break the cap (-1: none) is passed over for cheaper ones.
std::vector<std::string> Take(const Cards& ranked, int count, int costMax);

}  // namespace AutoChoice
