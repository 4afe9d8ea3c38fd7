/*
 * Ranks the player's cards and picks a team from the front of the ranking. Rank works out the
 * stats once per card, Prefer moves the suitable ones forward, and Take walks the result greedily.
 * The order of calls matters, since Prefer and Take build on the order they are given.
 */
#include "game/teams/rules/AutoChoice.h"

#include <algorithm>

#include "game/teams/rules/TeamCandidates.h"

namespace AutoChoice {

namespace {

// Gives -1 if x is higher, 1 if y is, 0 if equal: 5 and 3 give 0 - 1 = -1.
int HigherFirst(double x, double y) {
    return (x < y) - (x > y);
}

bool FitsCap(int cost, int costMax) {
    return costMax == TeamCandidates::NO_CAP || cost <= costMax;
}

}  // namespace

int Compare(const Ranked& x, const Ranked& y, Priority priority) {
    if (priority == Priority::Attack && x.atk != y.atk) return HigherFirst(x.atk, y.atk);
    if (priority == Priority::Magic && x.mag != y.mag) return HigherFirst(x.mag, y.mag);
    // Reached for Balance and for a tie in the requested stat.
    return HigherFirst(x.power, y.power);
}

Cards Rank(const Cards& cards, const SortRule& rule) {
    std::vector<Ranked> ranking;
    ranking.reserve(cards.size());
    for (const auto& card : cards) {
        const AbilityStatus::ForDouble status = OwnedCards::FullStatus(card);
        const int power = AbilityStatus::GetBP_Int(AbilityStatus::ParseToInt(status));
        ranking.push_back({card, status.atk, status.mag, power});
    }
    std::ranges::stable_sort(ranking, [&](const Ranked& x, const Ranked& y) { return rule(x, y) < 0; });

    Cards ranked;
    for (Ranked& entry : ranking) ranked.push_back(std::move(entry.card));
    return ranked;
}

Cards Prefer(Cards ranked, int costMax, int elem) {
    // Stable, so both parts stay ranked. Cards without a master row go to the back but are not
    // removed.
    std::ranges::stable_partition(ranked, [&](const std::shared_ptr<Card>& card) {
        const Row<CardInformation> info = CardData::GetDataInfo(card->id);
        return info && FitsCap(card->GetCost(info.get()), costMax) &&
               (elem == ANY_ELEMENT || info->elem == elem);
    });
    return ranked;
}

std::vector<std::string> Take(const Cards& ranked, int count, int costMax) {
    std::vector<std::string> chosen;
    int cost = 0;
    for (const auto& card : ranked) {
        if (std::ssize(chosen) >= count) break;
        // Goes on after a misfit: under a cap of 10, costs 6, 5, 4 yield 6 and 4.
        if (!FitsCap(cost + card->GetCost(), costMax)) continue;
        cost += card->GetCost();
        chosen.push_back(card->assetID);
    }
    return chosen;
}

}  // namespace AutoChoice
