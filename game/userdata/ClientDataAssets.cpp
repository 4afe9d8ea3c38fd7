// The player's equipment, and cards where they count as assets.
#include "game/userdata/ClientData.h"

#include <unordered_set>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/userdata/LookUp.h"

namespace {

using Type = SerialDataInfo::Type;
using Assets = ClientData::Shared<Asset>;

// Whether a piece is of a type that is listed apart from equipment proper; nothing without a row.
std::optional<bool> isListedApart(const Asset& asset) {
    Row<EquipmentInformation> info = EquipmentData::GetDataInfo(asset.id);
    return info ? std::optional(info->IsIsntEquipment()) : std::nullopt;
}

}  // namespace

// An empty ID gives null without a word in the log, while an ID that matches nothing also gives
// null but leaves a warning.
std::shared_ptr<Asset> ClientData::GetAsset(const std::string& assetID) const {
    if (assetID.empty()) return nullptr;
    // Pieces first: a list of cards asks for all that they wear, and finding a card walks all of them.
    std::shared_ptr<Asset> asset = LookUp::under(myAssets, assetID);
    // A stored piece of type CARD gives way to the card with the same assetID and is returned
    // itself only when no card has it. A piece of another type ends the search here, which spares
    // the walk over the cards.
    if (!asset || asset->GetAssetType() == Type::CARD)
        if (std::shared_ptr<Card> card = LookUp::first(myCards, &Card::assetID, assetID)) return card;
    if (!asset) engine::logWarning("Cannot find assetID: " + assetID);
    return asset;
}

Assets ClientData::GetAssets(Type type) const {
    // The list holds the same objects as myCards, so a change made through it reaches the player's
    // cards.
    if (type == Type::CARD) return Assets(myCards.begin(), myCards.end());
    if (type != Type::EQUIPMENT) {
        engine::logWarning("Din't define type " + engine::enumName(type));
        return {};
    }
    auto [start, end] = SerialDataInfo::GetDataTypeRange(type);
    // The filter names what to leave out. The range is half open: an id equal to start stays, one
    // equal to end goes.
    return GetAssetForSpecifyFilter([&](const Asset& asset) { return asset.id < start || asset.id >= end; });
}

// With a refList the type is ignored. Without one, CARD gives only the cards of type Unit, whereas
// the other overload gives every card.
std::vector<std::string> ClientData::GetAssets(Type type, const Assets* refList) const {
    if (refList) return Asset::GetAssets(*refList);
    if (type != Type::CARD) return Asset::GetAssets(GetAssets(type));
    std::vector<std::string> units;
    for (const std::shared_ptr<Card>& card : myCards)
        if (card->cardType == static_cast<int>(CardData::Type::Unit)) units.push_back(card->assetID);
    return units;
}

// A piece for which needFilter returns true is dropped, and with no filter all are kept.
Assets ClientData::GetAssetForSpecifyFilter(const std::function<bool(const Asset&)>& needFilter) const {
    Assets assets;
    for (const auto& [assetID, asset] : myAssets)
        if (!needFilter || !needFilter(*asset)) assets.push_back(asset);
    return assets;
}

Assets ClientData::GetEquipListByType(const std::string& specifyDisplayType) const {
    bool apart = specifyDisplayType == "Equip_isntEquipment";
    // An empty optional equals neither true nor false, so a piece without a row shows up in
    // neither list.
    return LookUp::all(GetAssets(Type::EQUIPMENT),
                       [&](const auto& asset) { return isListedApart(*asset) == apart; });
}

Assets ClientData::UpdateEquipListBaseOnTarget(const Assets& targetList) const {
    std::unordered_set<std::string_view> kept;
    // The set holds views into the assetIDs of targetList, which therefore has to stay unchanged
    // until the function returns.
    for (const std::shared_ptr<Asset>& asset : targetList) kept.insert(asset->assetID);
    return LookUp::all(GetAssets(Type::EQUIPMENT),
                       [&](const auto& asset) { return kept.contains(asset->assetID); });
}

// A piece with a bindingAssetID gets a null row and so never counts, whatever its type.
bool ClientData::HasOtherEquip(int equipmentType) const {
    return std::ranges::any_of(GetAssets(Type::EQUIPMENT), [&](const std::shared_ptr<Asset>& asset) {
        Row<EquipmentInformation> info =
            asset->bindingAssetID.empty() ? EquipmentData::GetDataInfo(asset->id) : nullptr;
        return info && info->type == equipmentType;
    });
}

ClientData::AssetSize ClientData::GetAssetSize() const {
    AssetSize size;
    // This goes through all of myAssets without the id range that GetAssets applies. Pieces
    // without a row add to neither count.
    for (const auto& [assetID, asset] : myAssets)
        if (std::optional<bool> apart = isListedApart(*asset)) (*apart ? size.isntEquip : size.equip)++;
    return size;
}
