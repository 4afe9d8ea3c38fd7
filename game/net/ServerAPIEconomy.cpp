/*
 * Turns calls about the castle, expeditions, gacha, farming, shops, the casino and presets into
 * named parameters. Gacha, BuyGoods, SetPreset and the casino commands go through SendGated and
 * may be refused with false; the rest use Send. Gacha ids, casino choices and a preset's name are
 * left out when they are empty or missing. Replies go to the callback untouched, except in
 * GetGachaBoxList, which merges first.
 */
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/Castle.h"
#include "game/masterdata/records/Stuff.h"
#include "game/net/Command.h"
#include "game/net/NetHooks.h"
#include "game/net/apidata/Preset.h"

namespace ServerAPI {
namespace {

// Without ids the server lists all.
Params ChosenGachas(const Numbers& gachaIDs) {
    // An empty list leaves the key out altogether, while 3 and 5 are sent as "gachaIDs" with those
    // two numbers.
    if (gachaIDs.empty()) return {};
    return {{"gachaIDs", gachaIDs}};
}

}  // namespace

void GetCastle(callback_sro cb) {
    Send("GetCastle", {}, cb);
}

void EditCastle(const Castle& castle, callback_sro cb) {
    Send("EditCastle", {{"castle", castle}}, cb);
}

void GetExpedition(callback_sro cb) {
    Send("GetExpedition", {}, cb);
}

void StartExpedition(int id, const Texts& assetIDs, callback_sro cb) {
    Send("StartExpedition", {{"id", id}, {"assetIDs", assetIDs}}, cb);
}

void SettleExpedition(int id, bool isContinue, callback_sro cb) {
    Send("SettleExpedition", {{"id", id}, {"isContinue", isContinue}}, cb);
}

void SettleExpeditionFormMainQuest(callback_sro cb) {
    // The expedition's id comes from the config, and isContinue is always true here.
    SettleExpedition(ConfigIntData::GetConfig("1_forceGoExpeditionID"), true, cb);
}

// The outer key is the expedition, the inner one the ability. A 5 for an ability at level 3 asks
// for level 5, not for 8.
void UpgradeExpeditionCollection(
    const engine::Dictionary<std::string, NumbersByKey>& areaAbilityUpgradeObject, callback_sro cb) {
    Send("UpgradeExpeditionCollection", {{"areaAbilityUpgradeObject", areaAbilityUpgradeObject}}, cb);
}

void UpgradeTeamTraining(const NumbersByKey& abilityUpgradeDic, callback_sro cb) {
    // The server's key is "abilityUpgradeObject", whatever the argument is called.
    Send("UpgradeTeamTraining", {{"abilityUpgradeObject", abilityUpgradeDic}}, cb);
}

void UpgradeYggdrasill(const Numbers& yggdrasillIDs, callback_sro cb) {
    Send("UpgradeYggdrasill", {{"yggdrasillIDs", yggdrasillIDs}}, cb);
}

void ResetYggdrasill(callback_sro cb) {
    Send("ResetYggdrasill", {}, cb);
}

void GetGachaList(callback_sro cb, const Numbers& gachaIDs) {
    Send("GetGachaList", ChosenGachas(gachaIDs), cb);
}

// The parameters pass through unchanged, so the caller must use the server's own key names.
bool Gacha(const Params& param, callback_sro cb) {
    return SendGated("Gacha", param, cb);
}

void GetGachaBoxList(engine::Handler<const ServerResponseObject&, bool> cb, const Numbers& gachaIDs) {
    // The boxes are merged before the callback runs, so it can already read the new ones; on a
    // failure it runs with false and nothing is merged. If ProcessResponse sends the player to the
    // title, it doesn't run at all. The inner handler borrows `response` and `cb` by reference, so
    // it must not be kept beyond this call.
    Send("GetGachaBoxList", ChosenGachas(gachaIDs), [cb](const ServerResponseObject& response) {
        ProcessResponse(response, [&](bool ok, const std::string& reply) {
            if (ok) netHooks.merge.GachaBoxes(reply);
            cb(response, ok);
        });
    });
}

void FarmingReceive(const Numbers& slotIDList, callback_sro cb) {
    Send("FarmingReceive", {{"slotIDList", slotIDList}}, cb);
}

void FarmingSpeedUp(int slotID, int speedUpItemID, callback_sro cb) {
    Send("FarmingSpeedUp", {{"slotID", slotID}, {"speedUpItemID", speedUpItemID}}, cb);
}

void FarmingPlanting(int slotID, int seedID, callback_sro cb) {
    Send("FarmingPlanting", {{"slotID", slotID}, {"seedID", seedID}}, cb);
}

void FarmingCrafting(const std::vector<Stuff>& stuffs, callback_sro cb) {
    Send("FarmingCrafting", {{"stuffs", stuffs}}, cb);
}

void FarmingCraftingLog(callback_sro cb) {
    Send("FarmingCraftingLog", {}, cb);
}

void GetCommerceData(callback_sro cb) {
    Send("GetCommerceData", {}, cb);
}

void GetShopList(callback_sro cb) {
    Send("GetShopList", {}, cb);
}

bool BuyGoods(int shopID, int id, int quantity, callback_sro cb) {
    return SendGated("BuyGoods", {{"shopID", shopID}, {"id", id}, {"quantity", quantity}}, cb);
}

bool GetCasinoData(const std::string& type, callback_sro cb) {
    return SendGated("GetCasinoData", {{"type", type}}, cb);
}

bool GetCasinoResult(const std::string& type, callback_sro cb) {
    return GetCasinoResult(type, std::nullopt, cb);
}

bool GetCasinoResult(const std::string& type, const std::optional<NumbersByKey>& dice_card, callback_sro cb) {
    Params param{{"type", type}};
    // The same numbers travel under a key that depends on the type: "dice" for "Dice", "cardList"
    // for "Race". For any other type they are not sent.
    if (dice_card && type == "Dice") param.Add({"dice", dice_card});
    if (dice_card && type == "Race") param.Add({"cardList", dice_card});
    return SendGated("GetCasinoResult", param, cb);
}

bool SetPreset(const Preset& preset, callback_sro cb) {
    Params param{{"id", preset.id}};
    // An empty name is left out, so this command can't be used to send a blank one.
    if (!preset.name.empty()) param.Add({"name", preset.name});
    param.Add({"reference", preset.reference});
    return SendGated("SetPreset", param, cb);
}

void GetExtraData(const Texts& types, callback_sro cb) {
    Send("GetExtraData", {{"types", types}}, cb);
}

}  // namespace ServerAPI
