/*
 * Keeps the link between equipment and cards, which is stored twice: the card's references name
 * the piece under the slot's key, and the piece's bindingAssetID names the card. takeOff is the
 * one place that cuts both ends, and wear, freeSlot and giveUp go through it. The rest draws the
 * builds of a piece and checks the room in the backpack, where two sorts of equipment have
 * separate limits.
 */
#include "server/rules/Wearing.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/userdata/AssetCapacity.h"
#include "server/rules/Draws.h"
#include "server/rules/Growth.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

using References = engine::Dictionary<std::string, std::string>;

void forget(References& references, const std::string& assetID) {
    // The others are gathered in a new dictionary, so nothing is erased from the one being walked
    // through. Every key that names the piece goes, whatever the slot.
    References kept;
    for (const auto& [key, named] : references)
        if (named != assetID) kept[key] = named;
    references = kept;
}

void takeOff(Player& player, Asset& piece) {
    // The wearer is looked up through bindingAssetID, so that may be cleared only afterwards. A
    // piece that nobody wears finds no card and changes nothing.
    if (Card* wearer = findCard(player, piece.bindingAssetID)) forget(wearer->reference, piece.assetID);
    piece.bindingAssetID.clear();
}

bool isKeptApart(int id) {
    const Row<EquipmentInformation> info = EquipmentData::GetDataInfo(id);
    // An id without a row in the table counts as ordinary equipment.
    return info && info->IsIsntEquipment();
}

int roomOf(const Player& player, bool apart) {
    // The row for the number of expansions bought gives the extra room; without such a row it is
    // 0.
    const Row<CurveInformation> bought =
        CurveData::GetDataInfo(ConfigIntData::GetConfig("expandAsset_curve_eachTime_sizeAdd"),
                               player.userdata.GetAttribute(AttributeKey::Account::expandAssetTimes));
    return ConfigIntData::GetLimit(apart ? "max_size_isntEquipment" : "max_size_equipment",
                                   AssetCapacity::DEFAULT_BASE) +
           vipExtra(VIPCurveData::TYPE::EquipLimit) + (bought ? bought->param : 0);
}

}  // namespace

Asset& ownPiece(Player& player, const std::string& assetID) {
    const auto* piece = player.asset.get(assetID);
    require(piece, "server_notOwned");
    return **piece;
}

std::string slotKey(int slot) {
    return AttributeKey::Card::weaponSlot + std::to_string(slot);
}

void wear(Player& player, Card& card, int slot, Asset& piece) {
    const std::vector<int>& slots = requireRow<CardData>(card.id)->equipmentType;
    const int type = requireRow<EquipmentData>(piece.id)->type;
    // Everything is checked before anything changes, so a refusal leaves card and piece as they
    // were. The range must be tested before slots[slot] is read.
    require(slot >= 0 && slot < std::ssize(slots) && slots[slot] == type, "server_doesNotFit");
    // Both old links go before the new one is written. This also covers a piece that moves between
    // two slots of the same card, or is put again where it already is.
    takeOff(player, piece);
    freeSlot(player, card, slot);
    card.reference[slotKey(slot)] = piece.assetID;
    piece.bindingAssetID = card.assetID;
}

void freeSlot(Player& player, Card& card, int slot) {
    // An empty slot is left alone. A reference to a piece that the player doesn't own is refused
    // by ownPiece.
    if (const std::string* worn = card.reference.get(slotKey(slot))) takeOff(player, ownPiece(player, *worn));
}

void giveUp(Player& player, Asset& piece) {
    require(!piece.isLocked, "server_isLocked");
    // A copy, because the piece may be gone once it is erased from the assets; the caller
    // shouldn't use its reference afterwards either.
    const std::string assetID = piece.assetID;
    takeOff(player, piece);
    // Presets name pieces without being named in return, so takeOff doesn't reach them and they
    // are searched here.
    for (auto& [key, preset] : player.preset) forget(preset.reference, assetID);
    player.asset.erase(assetID);
}

void drawBuilds(Asset& piece, bool anew) {
    const Row<EquipmentInformation> info = EquipmentData::GetDataInfo(piece.id);
    auto draw = [&](const char* key, int gachaID, int Stuff::* build) {
        // A gacha id of 0 or less means that this kind of piece has no such build, and nothing is
        // drawn even with `anew`.
        if (gachaID > 0 && (anew || !piece.IsAttributeExists(key)))
            piece.attribute[key] = drawFrom(gachaID).*build;
    };
    draw(AttributeKey::Equip::buildID, info->regachaID_prefix, &Stuff::buildID);
    draw(AttributeKey::Equip::buildID_suffix, info->regachaID_suffix, &Stuff::buildID_suffix);
}

void requireRoomFor(const Player& player, const std::vector<Stuff>& things) {
    for (const Stuff& thing : things) {
        if (SerialDataInfo::GetDataTypeByID(thing.id) != SerialDataInfo::Type::EQUIPMENT) continue;
        const bool apart = isKeptApart(thing.id);
        const auto held = std::ranges::count_if(
            player.asset, [&](const auto& entry) { return isKeptApart(entry.second->id) == apart; });
        // What is held isn't raised by the things before in the list: with room for 100 and 99
        // held, five new pieces pass and make 104. With 100 held, the first one is refused.
        require(held < roomOf(player, apart), "server_backpackFull");
    }
}

}  // namespace server
