/*
 * Sums the stats of equipment pieces and serves the lists and screens that show them. Each
 * GetAbility overload ends in addPiece, which merges the stats of the kind at the piece's levels,
 * the stats of its builds and its customisation. GetSortUID uses the same sum to sort by a stat,
 * so lists and totals agree. The rates at the end come from the configuration with built-in
 * defaults.
 */
#include "game/masterdata/things/EquipmentData.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/CheckMatch.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/StatSortKey.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/EquipTypeData.h"

namespace {

// Added to negative values, so that their keys sort by size too.
constexpr double largest = 1.7976931348623157e308;

float configuredRate(const char* key, float otherwise) {
    // The -1 stands for a missing key, so any negative setting also gives the default, while a
    // configured 0 is kept.
    float rate = BattleFormula::ToFloat(ConfigDoubleData::GetConfig(key, -1));
    return rate < 0 ? otherwise : rate;
}

// Part by part, as every sum of stats: the order decides the last bits of the rates.
void addPiece(AbilityStatus::ForDouble& sum, const Asset& equip, const EquipmentInformation& info) {
    using namespace AttributeKey::Equip;
    AbilityStatus::MergeAbility(sum, info.GetAbility(equip.GetAttribute(enhance), equip.limit, equip.rare,
                                                     equip.GetAttribute(enhanceBonus)));
    AbilityStatus::MergeAbility(sum, BuildData::GetStatus(equip));
    if (auto customized = info.GetCustomizeAbility(equip)) AbilityStatus::MergeAbility(sum, *customized);
}

}  // namespace

Row<EquipTypeInformation> EquipmentInformation::equipType() const {
    return EquipTypeData::GetDataInfo(type);
}

bool EquipmentInformation::IsIsntEquipment() const {
    Row<EquipTypeInformation> row = equipType();
    // A kind whose type row is missing counts as ordinary equipment, so its stats are added.
    return row && row->isntEquipment;
}

std::string EquipmentInformation::GetSortUID(const std::string& sortType, int /*index*/, const Asset* asset,
                                             double& abilityValue) const {
    using namespace AttributeKey::Equip;
    // Stays -1 unless the list is sorted by a stat; only that branch below writes the real value.
    abilityValue = -1;
    // Without a piece the sort type is ignored. The zero padding makes text order follow number
    // order: order 7 and id 1203 give "00007_01203_".
    if (!asset) return engine::compose("{0:00000}_{1:00000}_{2}", order, id, "");
    // The piece's id follows the value, which keeps keys of pieces with equal values distinct and
    // their order stable.
    auto sortKey = [&](const engine::Value& value) {
        return engine::compose(Caption::Get("2_lobby_sort_format_8_8"), value, asset->assetID);
    };
    if (sortType == "GAIN") return asset->assetID;
    if (sortType == "RARE") return sortKey(asset->rare);
    if (sortType == "ENHANCE") return sortKey(asset->GetAttribute(enhance));
    if (sortType == "ENHANCEBONUS") return sortKey(asset->GetAttribute(enhanceBonus));
    if (sortType == "LIMIT") return sortKey(asset->limit);
    if (sortType == "EQUIPTYPE") return sortKey(type);
    if (sortType == "EQUIPBUILD_0" || sortType == "EQUIPBUILD_1") {
        int first = asset->GetAttribute(buildID), second = asset->GetAttribute(buildID_suffix);
        // Both sort types use the same key layout; the swap only decides whether the prefix or the
        // suffix build is compared first.
        if (sortType == "EQUIPBUILD_1") std::swap(first, second);
        return engine::compose("{0:000000}_{1:000000}_{2:000000}_{3:0000}", first, second, id,
                               asset->assetID);
    }

    StatSortKey stat = statSortKey(sortType);
    if (stat == StatSortKey::None)
        return engine::compose("{0:00000}_{1:00000}_{2}", order, id, asset->assetID);
    abilityValue = valueForSort(EquipmentData::GetAbility(*asset, *this), stat, sortType);
    // The leading digit puts all negative values before zero and the positive ones when keys are
    // compared as text.
    return abilityValue < 0 ? "0_" + sortKey(abilityValue + largest) : "1_" + sortKey(abilityValue);
}

bool EquipmentInformation::CanDisplay(const std::vector<std::string>& filterList, const Asset* asset,
                                      bool isIntersection) const {
    // Rarity and type are taken from the row, so those filters work without a piece. The build and
    // state filters then give 0, as for a piece that has no build or isn't bound.
    auto valueOf = [&](const std::string& key, const std::vector<int>&) -> int {
        if (key == "RARE") return rare;
        if (key == "EQUIPTYPE") return type;
        if (key == "EQUIPBUILD")
            return asset && (asset->GetAttribute(AttributeKey::Equip::buildID) > 0 ||
                             asset->GetAttribute(AttributeKey::Equip::buildID_suffix) > 0);
        if (key == "EQUIPSTATE") return asset && !asset->bindingAssetID.empty();
        return -1;
    };
    return passesFilters(filterList, valueOf, isIntersection);
}

Rows<EquipmentInformation> EquipmentData::GetDataInfos(const std::vector<int>& ids) {
    return rowsWithID(ids);
}

std::vector<std::shared_ptr<Asset>> EquipmentData::GetFakeAssetList() {
    std::vector<std::shared_ptr<Asset>> assets;
    for (const Row<EquipmentInformation>& row : GetTable()) {
        auto asset = std::make_shared<Asset>();
        // The row's id doubles as the piece's id, which keeps the made-up pieces distinct. No
        // level, build or customisation is set here.
        asset->assetID = std::to_string(row->id);
        asset->id = row->id;
        asset->rare = row->rare;
        assets.push_back(asset);
    }
    return assets;
}

void EquipmentData::GetRareRange(int& min, int& max) {
    // Rows with a negative order are left out of the range.
    findRange([](const EquipmentInformation& row) { return row.order >= 0; }, &EquipmentInformation::rare,
              min, max);
}

engine::Object* EquipmentData::GetEquipDetailUI(int equipID, const EquipmentInformation* info) {
    // A given info wins and equipID is then not looked up. The found row is held here because info
    // is a bare pointer into it and must stay valid until the screen is chosen.
    const Row<EquipmentInformation> found = info ? nullptr : GetDataInfo(equipID);
    if (!info) info = found.get();
    // An unknown id opens the ordinary equipment screen.
    const std::string screen =
        info && info->IsIsntEquipment() ? "2_lobby_asset_equipCardInfo" : "2_lobby_asset_equipInfo";
    return masterDataHooks.OpenUI(ConfigStringData::GetConfig(screen + "_uiBundle"),
                                  ConfigStringData::GetConfig(screen + "_uiAsset"));
}

AbilityStatus::ForDouble EquipmentData::GetAbility(const Asset& equip, const EquipmentInformation& info) {
    AbilityStatus::ForDouble sum;
    addPiece(sum, equip, info);
    return sum;
}

AbilityStatus::ForDouble EquipmentData::GetAbility(const std::vector<std::shared_ptr<Asset>>& equips,
                                                   const Rows<EquipmentInformation>& equips_info,
                                                   bool isShowIsntEquip) {
    auto infoOf = [&](int id) -> Row<EquipmentInformation> {
        // An empty list means the table is searched instead. With a list given, a piece whose kind
        // isn't in it is skipped, even if the table has the kind.
        if (equips_info.empty()) return GetDataInfo(id);
        auto given = std::ranges::find(equips_info, id, [](const auto& row) { return row->id; });
        return given == equips_info.end() ? nullptr : *given;
    };
    AbilityStatus::ForDouble sum;
    for (const std::shared_ptr<Asset>& equip : equips) {
        Row<EquipmentInformation> info = infoOf(equip->id);
        if (info && (isShowIsntEquip || !info->IsIsntEquipment())) addPiece(sum, *equip, *info);
    }
    return sum;
}

AbilityStatus::ForDouble EquipmentData::GetAbilityByCard(const Card& card, bool isShowIsntEquip) {
    Card::EquipList worn = card.GetEquipList(isShowIsntEquip);
    // The flag is passed on both times: once to choose the pieces and once more to keep the sum
    // from dropping them.
    return GetAbility(worn.equips, worn.equips_info, isShowIsntEquip);
}

double EquipmentData::GetEnhanceBonusRate(double origEnhanceBonusRate, int curveType, int enhanceBonus) {
    if (curveType <= 0) return origEnhanceBonusRate;
    // The row returned by the lookup lives until the end of this statement, so the bare pointer is
    // valid during the call. A missing curve row leaves the rate as it was.
    return GetEnhanceBonusRate(origEnhanceBonusRate, CurveData::GetDataInfo(curveType, enhanceBonus).get());
}

double EquipmentData::GetEnhanceBonusRate(double origEnhanceBonusRate, const CurveInformation* curve) {
    // The curve holds thousandths: a rate of 1 with a param of 250 becomes 1.25. The division is
    // done in single precision before the sum; doing it in double would change the last bits of
    // the stats.
    return curve ? origEnhanceBonusRate + static_cast<float>(curve->param) / 1000.0f : origEnhanceBonusRate;
}

float EquipmentData::abilityRate_enhance() {
    // Asked from the configuration at each call, so no copy is kept here that could grow stale.
    return configuredRate("btf_equipAbilityRate_enhance", 0.05f);
}

float EquipmentData::abilityRate_limit() {
    return configuredRate("btf_equipAbilityRate_limit", 0.1f);
}

float EquipmentData::abilityRate_rare() {
    return configuredRate("btf_equipAbilityRate_rare", 0.25f);
}
