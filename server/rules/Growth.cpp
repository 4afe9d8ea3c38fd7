/*
 * Shared steps of the growth commands: finding what a step costs, taking the payment and reporting
 * the result. materialsOf feeds payForStep, where an empty list means that there is no further
 * step. sendResult grants the things and reports them, and celebrate then puts its own screen
 * under the same two reply keys.
 */
#include "server/rules/Growth.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/RefineData.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Owning.h"

namespace server {

const GrowthRules& growthRules() {
    // Read on the first call and kept, so a change to the file shows after a restart.
    static const auto rules = readWorldFile<GrowthRules>("Growth.json");
    return rules;
}

void payForStep(Call& call, const std::vector<Stuff>& materials) {
    require(!materials.empty(), "server_fullyGrown");
    pay(call, materials);
}

std::vector<Stuff> materialsOf(int refineType, int step) {
    const Row<RefineInformation> row = RefineData::GetDataInfo(refineType, step, false);
    return row ? row->GetAllRequire() : std::vector<Stuff>();
}

int vipExtra(VIPCurveData::TYPE type) {
    const Row<VIPCurveInformation> row = VIPCurveData::GetDataInfo(type, player().GetVIPLevel());
    // A level without a row gives no extra, and neither does a negative param1.
    return row ? std::max(0, row->param1) : 0;
}

Deed deedOf(const std::string& condition, const Card& card, int levelBefore, int level) {
    return {.condition = condition,
            .param1 = card.id,
            .param2 = card.rare,
            .param4 = card.cardType,
            .levelBefore = levelBefore,
            .level = level};
}

void sendResult(Call& call, const std::vector<Stuff>& things, const ResultScreen& screen) {
    call.sendGrants(stacked(grant(call, things)));
    call.send("responsePrefab_uiBundle", screen.bundle);
    call.send("responsePrefab_uiAsset", screen.asset);
}

void celebrate(Call& call, const std::string& growth) {
    call.send("responsePrefab_uiBundle", std::string("ui/profile"));
    call.send("responsePrefab_uiAsset", "SuccessPanel_" + growth);
}

// Keeps the order of first appearance: amounts 3 and 2 of one thing become a single 5. Things with
// different assetIDs stay apart, even if IsEqual holds.
std::vector<Stuff> stacked(const std::vector<Stuff>& things) {
    std::vector<Stuff> stacks;
    for (const Stuff& thing : things) {
        const auto same = std::ranges::find_if(stacks, [&](const Stuff& stack) {
            return stack.IsEqual(thing) && stack.assetID == thing.assetID;
        });
        if (same == stacks.end())
            stacks.push_back(thing);
        else
            same->amount += thing.amount;
    }
    return stacks;
}

}  // namespace server
