/*
 * Works out what an owned card amounts to from its stored values and the master tables: levels
 * from experience, worn equipment from its references, active builds, the weapon model, the skin
 * and the bonus from the bond. Methods that accept a row use RowOfCard and fall back to a neutral
 * value when no row is found. Equipment queries start from wornAssets, which resolves the
 * referenced IDs among the player's present assets, so their results follow the client state and
 * not the card alone.
 */
#include "game/masterdata/records/Card.h"

#include <algorithm>
#include <cmath>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"

namespace {

// The row given, or else the card's own.
class RowOfCard {
  public:
    RowOfCard(const Card& card, const CardInformation* given) : row(given) {
        if (given) return;
        own = CardData::GetDataInfo(card.id);
        // The looked-up row is held in a member, so the raw pointer doesn't hang on a temporary; a
        // given row is only borrowed and must outlive this object.
        row = own.get();
    }
    explicit operator bool() const { return row; }
    const CardInformation* operator->() const { return row; }

  private:
    Row<CardInformation> own;
    const CardInformation* row;
};

// In the order of the player's assets, not of the slots.
std::vector<std::shared_ptr<Asset>> wornAssets(const Card& card) {
    const PlayerView::Assets& owned = player().myAssets();
    std::vector<std::shared_ptr<Asset>> worn;
    for (const std::string& assetID : card.GetReferenceListByKey(AttributeKey::Card::weaponSlot)) {
        const std::shared_ptr<Asset>* asset = owned.get(assetID);
        // IDs that the player no longer owns are skipped, and an asset named by two slots is worn
        // once.
        if (!asset || std::ranges::find(worn, *asset) != worn.end()) continue;
        // Inserting at the upper bound keeps the list sorted at each step: places 7, 2 and 5 end
        // up as 2, 5, 7.
        worn.insert(std::ranges::upper_bound(worn, (*asset)->placeInState, {}, &Asset::placeInState), *asset);
    }
    return worn;
}

}  // namespace

Card::Card(const std::string& assetID, int id, int rare, int limit, int exp, int cardType)
    : experience(exp),
      cardType(cardType) {
    this->assetID = assetID;
    this->id = id;
    this->rare = rare;
    this->limit = limit;
}

int Card::GetLevel(const CardInformation* info) const {
    RowOfCard row(*this, info);
    return row ? ExpCurveData::GetLevelByExp(experience, row->expCurve) : 1;
}

int Card::GetKizunaLevel(const CardInformation* info) const {
    RowOfCard row(*this, info);
    return row ? ExpCurveData::GetLevelByExp(GetAttribute(AttributeKey::Card::kizuna), row->GetKizunaCurve())
               : 1;
}

int Card::GetCost(const CardInformation* info) const {
    RowOfCard row(*this, info);
    return row ? row->baseCost : 0;
}

void Card::SetLevel(int lv, const CardInformation* info) {
    // The total for a level is where the next one begins, so one less stays inside: with a total
    // of 100 the card gets 99. Without a row the experience stays as it was.
    if (RowOfCard row(*this, info); row) experience = ExpCurveData::GetTotalExpByLevel(lv, row->expCurve) - 1;
}

bool Card::HasExtraQualify(const std::string& key) const {
    const bool* has = extraQualify.get(key);
    return has && *has;
}

Card::EquipList Card::GetEquipList(bool isShowIsntEquip) const {
    EquipList list;
    for (const std::shared_ptr<Asset>& asset : wornAssets(*this)) {
        // Two assets with the same id share one row, giving two entries in equips but one in
        // equips_info; the lists can't be paired by index.
        auto listed = std::ranges::find(list.equips_info, asset->id, &EquipmentInformation::id);
        bool isListed = listed != list.equips_info.end();
        Row<EquipmentInformation> info = isListed ? *listed : EquipmentData::GetDataInfo(asset->id);
        if (!info || (!isShowIsntEquip && info->IsIsntEquipment())) continue;
        list.equips.push_back(asset);
        if (!isListed) list.equips_info.push_back(info);
    }
    return list;
}

std::vector<int> Card::GetActiveBuilds(bool isShowIsntEquip,
                                       const std::vector<std::shared_ptr<Asset>>* equips) const {
    // Declared outside the branch because equips may point into it until the counting is done.
    // When a list is passed in, isShowIsntEquip has no effect.
    EquipList worn;
    if (!equips) {
        worn = GetEquipList(isShowIsntEquip);
        equips = &worn.equips;
    }
    engine::Dictionary<int, int> countOfBuild;
    for (const std::shared_ptr<Asset>& equip : *equips)
        if (int buildID = equip->GetAttribute(AttributeKey::Equip::buildID); buildID > 0)
            countOfBuild[buildID]++;

    std::vector<int> active;
    for (const auto& [buildID, count] : countOfBuild) {
        Row<BuildInformation> build = BuildData::GetDataInfo(buildID);
        // With a conditionNumber of 3, three pieces activate the build and two don't; a build
        // without a master row is left out.
        if (build && count >= build->conditionNumber) active.push_back(buildID);
    }
    return active;
}

Card::Weapon Card::GetWeapon(const std::string& teamType) const {
    bool isWorldBoss = teamType == "worldboss";
    // Asks for everything worn, since the test below decides by teamType what counts. The first
    // match in the order of the player's assets wins; without one the names stay empty.
    for (const Row<EquipmentInformation>& info : GetEquipList(true).equips_info) {
        Row<EquipTypeInformation> type = info->equipType();
        if (type && type->isWeapon && (isWorldBoss || !type->isntEquipment))
            return {info->bundle3D_main, info->asset3D_main, info->bundle3D_sub, info->asset3D_sub};
    }
    return {};
}

Row<CardInformation> Card::GetSkinInfo() const {
    if (int skinItem = GetAttribute(AttributeKey::Card::skin)) {
        Row<ItemInformation> item = ItemData::GetDataInfo(skinItem);
        // The item's param2 is the id of the card whose row supplies the look. A missing item, a
        // param2 of 0 or an unknown card each lead to the card's own row.
        Row<CardInformation> skin = item && item->param2 != 0 ? CardData::GetDataInfo(item->param2) : nullptr;
        if (skin) return skin;
    }
    return CardData::GetDataInfo(id);
}

AbilityStatus::ForDouble Card::GetAttributeExtraAbility(const std::string& attributeKey) const {
    AbilityStatus::ForDouble extra;
    if (attributeKey != AttributeKey::Card::kizuna) return extra;

    // The first level adds nothing, and a card without a row counts as level 1, so it gets 0 as
    // well.
    int levelsAboveFirst = GetKizunaLevel() - 1;
    auto isMissing = [](const std::string&, double rate) { return rate == 0 || rate == -1; };
    auto none = [](const std::string&, double) { return -1.0; };
    auto grow = [&](const std::string& ability, double rate) -> double {
        if (AbilityStatus::IsTargetAbilityDouble(ability)) return levelsAboveFirst * rate;
        // At bond level 4 a rate of 1.5 gives 4.5 for a double ability and 4 for others. The
        // product is taken in float before flooring; in double, one close to a whole number could
        // round down differently.
        return std::floor(float(levelsAboveFirst) * float(rate));
    };
    return AbilityStatus::MergeAbility(
        extra, AbilityStatus::GetConfig("ability_add_from_kizuna", isMissing, none, grow));
}

AbilityStatus::ForDouble Card::GetAllAttributeExtraAbility() const {
    // Negative values, such as the -1 that none returns, become 0 so that they can't lower the
    // sum.
    auto raiseToZero = [](const std::string&, double value, bool) { return std::max(0.0, value); };
    AbilityStatus::ForDouble sum;
    return AbilityStatus::MergeAbility(
        sum, AbilityStatus::ConvertEach(GetAttributeExtraAbility(AttributeKey::Card::kizuna), raiseToZero));
}
