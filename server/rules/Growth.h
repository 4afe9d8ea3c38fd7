// What the commands that improve cards, equipment and the account have in common.
#pragma once

#include <string>
#include <vector>

#include "game/masterdata/config/VIPCurveData.h"
#include "server/game/Call.h"
#include "server/rules/Tasks.h"

namespace server {

// The amounts that no table tells: world/server/Growth.json.
struct GrowthRules {
    int goldPerRarityOfASoldPiece = 0, goldPerLevelOfASoldPiece = 0, itemsForASoldCard = 0;
    int percentOfCyclesWithALoot = 0;
    int cropsOfAPlot = 0;
    std::vector<Stuff> forAFailedDish, forAnAlmostRightDish;

    FIELDS(GrowthRules, void, goldPerRarityOfASoldPiece, goldPerLevelOfASoldPiece, itemsForASoldCard,
           percentOfCyclesWithALoot, cropsOfAPlot, forAFailedDish, forAnAlmostRightDish)
};
const GrowthRules& growthRules();

inline std::string skillLevelKey(int skillID) {
    return "skill@" + std::to_string(skillID);
}

// The tables give no materials where there is no further step; that refuses the command.
void payForStep(Call& call, const std::vector<Stuff>& materials);
std::vector<Stuff> materialsOf(int refineType, int step);

int vipExtra(VIPCurveData::TYPE type);  // the sender's

// Of a card that has grown from one level of something to another.
Deed deedOf(const std::string& condition, const Card& card, int levelBefore, int level);

// The template on which clients list a result; without one they use their usual screen.
struct ResultScreen {
    std::string bundle, asset;
};

// Grants things and lists them in the reply.
void sendResult(Call& call, const std::vector<Stuff>& things = {}, const ResultScreen& screen = {});
// After sendResult: names the result screen of that kind of growth.
void celebrate(Call& call, const std::string& growth);

// One entry for each thing that comes in stacks.
std::vector<Stuff> stacked(const std::vector<Stuff>& things);

}  // namespace server
