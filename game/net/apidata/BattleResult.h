#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "game/net/apidata/BattleReward.h"

// What a battle gives or gave. Tasks, expeditions and purchases list their rewards in the same form.
class BattleResult {
  public:
    int experience = 0;
    int cardExperience = 0;
    engine::Dictionary<std::string, int> cardAttribute;
    int experience_player = 0;
    std::vector<int> experience_card;                                  // in the order of the team
    engine::Dictionary<std::string, std::vector<int>> attribute_card;  // the same, by attribute
    std::vector<bool> starCondition;
    std::optional<Stuff> gift1, gift2, gift3;  // the fixed rewards
    std::vector<Stuff> loots;
    std::string ranking_type;
    int ranking_id = 0;
    std::string ranking_rewardPointType;
    int damage = 0;
    int point = 0;

    bool HasReward() const { return gift1 || gift2 || gift3 || !loots.empty(); }
    std::vector<BattleReward> GetRewardStuffs() const;
    bool HasAnyExp() const;

    FIELDS(BattleResult, void, experience, cardExperience, cardAttribute, experience_player, experience_card,
           attribute_card, starCondition, gift1, gift2, gift3, loots, ranking_type, ranking_id,
           ranking_rewardPointType, damage, point)
};
