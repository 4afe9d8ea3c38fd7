/*
 * Turns the reward fields of a reply into rows for display, the fixed gifts ahead of the loot, and
 * tells whether the player or a card gained experience.
 */
#include "game/net/apidata/BattleResult.h"

#include <numeric>

#include "game/masterdata/language/Caption.h"

std::vector<BattleReward> BattleResult::GetRewardStuffs() const {
    std::vector<BattleReward> rewards;
    for (const std::optional<Stuff>& gift : {gift1, gift2, gift3})
        if (gift) rewards.emplace_back(*gift, Caption::Get("2_lobby_questInfo_gifts"));
    for (const Stuff& loot : loots)
        if (loot.id != 0) rewards.emplace_back(loot);  // a null in the list reads as a thing without id
    return rewards;
}

bool BattleResult::HasAnyExp() const {
    // With no cards listed the sum is 0, so the player's experience alone decides.
    return experience_player > 0 ||
           std::reduce(experience_card.begin(), experience_card.end(), int64_t(0)) > 0;
}
