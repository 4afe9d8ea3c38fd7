/*
 * Answers questions about item rows: what they are used for, how they sort and filter, which cards
 * a bond gift suits and what stats owned items add. Most table queries scan the currently loaded
 * rows, while the sort snapshot finds its rows in _table, which also keeps those of earlier loads.
 * For sorting, SnapShotTableByUID computes one key per item id through GetSortUID, and
 * ClearSnapShot drops the keys afterwards. The snapshot is shared by the single ItemData instance,
 * so a new one replaces the last.
 */
#include "game/masterdata/things/ItemData.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/CheckMatch.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"

std::vector<ItemUsageType> ItemInformation::type_extra() const {
    std::vector<ItemUsageType> usages = usage_extra;
    // The main usage may already be among the extra ones; the check keeps it from being added
    // twice.
    if (std::ranges::find(usages, usage) == usages.end()) usages.push_back(usage);
    return usages;
}

bool ItemInformation::HasUsage(ItemUsageType wanted) const {
    return usage == wanted || std::ranges::find(usage_extra, wanted) != usage_extra.end();
}

AbilityStatus::ForInt ItemInformation::GetAbility() const {
    // The values go by position, in the order that EquipmentInformation::GetAbility uses too.
    return {hp,
            mp,
            atk,
            def,
            agi,
            mag,
            mdef,
            criRate,
            criRateReduce,
            criDamageRate,
            criDamageRateReduce,
            skillPowerRate,
            skillPowerRateReduce,
            damageReduceRate,
            damageReduceRateReduce,
            penetrationReduce};
}

// The key joins the sorted value with the item id, so items of equal value still get different
// keys. Sort types not handled here go to the base class.
std::string ItemInformation::GetSortUID(const std::string& sortType, int index, const Item* item,
                                        double& abilityValue) const {
    // Stays -1 for rarity, amount and time; only USAGE puts a value of its own here.
    abilityValue = -1;
    auto sortKey = [&](int64_t value) {
        return engine::compose(Caption::Get("2_lobby_sort_format_8_8"), value, id);
    };
    if (sortType == "RARE") return sortKey(rare);
    if (sortType == "USAGE") {
        abilityValue = static_cast<int>(usage);
        return sortKey(static_cast<int>(usage));
    }
    if (sortType == "AMOUNT") return sortKey(item ? item->amount : 0);
    // Without an owned item, the time counts as 0, as the amount does above.
    if (sortType == "TIME") return sortKey(item ? item->GetEndTime().ticks : 0);
    return SerialDataInfo::GetSortUID(sortType, index, abilityValue);
}

bool ItemInformation::CanDisplay(const std::vector<std::string>& filterList, const Item* /*item*/,
                                 bool isIntersection) const {
    auto valueOf = [&](const std::string& key, const std::vector<int>&) -> int {
        if (key == "RARE") return rare;
        // Gives 0 for card souls and 1 for everything else, memory card souls included.
        if (key == "CARDTYPE") return usage != ItemUsageType::CardSoul;
        // For both kinds of soul param1 is a card id, so the filter goes by the job of that card.
        // A card that is not found gives -1.
        if (key == "JOB" && (usage == ItemUsageType::CardSoul || usage == ItemUsageType::MemoryCardSoul)) {
            const Row<CardInformation> card = CardData::GetDataInfo(param1);
            return card ? card->job : -1;
        }
        return -1;
    };
    return passesFilters(filterList, valueOf, isIntersection);
}

bool ItemInformation::GetSmallSprite(engine::Sprite* sprite) const {
    // The small icon is only a first try; missing names or a failed load lead to the ordinary
    // sprite.
    if (!s_atlasName.empty() && !s_iconName.empty() && GetSprite(sprite, s_atlasName, s_iconName, false))
        return true;
    return GetSprite(sprite);
}

bool ItemInformation::Kizuna_IsMatchRule(int cardID) const {
    return Kizuna_IsMatchRule(CardData::GetDataInfo(cardID).get());
}

bool ItemInformation::Kizuna_IsMatchRule(const CardInformation* card) const {
    if (!card || paramA1.empty()) return false;
    // A single value above 999 turns the whole list into card ids, and then one hit is enough.
    bool listsCards = std::ranges::any_of(paramA1, [](int value) { return value > 999; });
    if (listsCards) return std::ranges::find(paramA1, card->id) != paramA1.end();

    // 13 is rarity 3, 25 element 5; a single digit is a rarity, 0 an element.
    return std::ranges::all_of(paramA1, [&](int value) {
        // Unlike a card list, a rule list must hold in full: 13 with 25 asks for rarity 3 and
        // element 5 together, and 13 with 14 matches no card.
        if (value >= 1 && value <= 19) return card->rare == value % 10;
        if (value == 0 || (value >= 20 && value <= 29)) return card->elem == value % 10;
        // A value outside these ranges, such as 30, makes the whole rule fail.
        return false;
    });
}

void ItemData::loaded() {
    // Overwrites rows by id without clearing the map first, so ids that the new table lacks keep
    // their old row.
    for (const Row<ItemInformation>& row : GetTable()) _table[row->id] = row;
}

Rows<ItemInformation> ItemData::GetAllDataInfo() {
    // Read once, so that all rows are measured against the same moment.
    engine::DateTime now = foundationHooks.serverTime();
    return selectRows([&](const ItemInformation& row) { return !row.time().IsExpiredTime(now); });
}

Rows<ItemInformation> ItemData::GetInfosByCondition(const FilterCondition& filter) {
    Rows<ItemInformation> rows = selectRows(filter);
    if (rows.empty()) engine::logWarning("Missing Item Informations from filter condition: FilterCondition");
    return rows;
}

// Extra usages count too, so the row found may have a different main usage.
int ItemData::GetIDByUsage(UsageType usage) {
    Row<ItemInformation> row = firstRow([&](const ItemInformation& row) { return row.HasUsage(usage); });
    if (!row) engine::logWarning("Missing Item Information: " + engine::enumName(usage));
    return row ? row->id : -1;
}

Rows<ItemInformation> ItemData::GetInfoListByUsage(UsageType usage) {
    return selectRows([&](const ItemInformation& row) { return row.HasUsage(usage); });
}

int ItemData::GetTotalCountByUsage(UsageType usage) {
    return static_cast<int>(std::ranges::count_if(GetTable(), [&](const Row<ItemInformation>& row) {
        // Rows with a negative order are left out, so the count can be lower than the size of
        // GetInfoListByUsage.
        return row->order >= 0 && row->HasUsage(usage);
    }));
}

void ItemData::GetRareRange(int& min, int& max) {
    // Hidden orders, currencies, titles and rows without a usage do not widen the range.
    auto counts = [](const ItemInformation& row) {
        return row.order >= 0 && row.usage != UsageType::None && row.usage != UsageType::Currency &&
               row.usage != UsageType::Title;
    };
    findRange(counts, &ItemInformation::rare, min, max);
}

AbilityStatus::ForInt ItemData::GetAbilityFromItemType(const std::vector<Item>& items, UsageType usage) {
    AbilityStatus::ForInt sum;
    for (const Item& item : items) {
        // An entry with no amount left adds nothing, and any larger amount adds the stats once:
        // five of an item give as much as one.
        Row<ItemInformation> row = item.amount >= 1 ? findRow(item.id) : nullptr;
        // Compares the main usage alone; extra usages do not count here, unlike in HasUsage.
        if (row && row->usage == usage) AbilityStatus::AddAbility(sum, row->GetAbility());
    }
    return sum;
}

void ItemData::SnapShotTableByUID(const std::string& sortType, const std::vector<Item>& showlist) {
    ItemData& data = GetInstance();
    data.snapShotTable.clear();
    for (size_t i = 0; i < showlist.size(); i++) {
        const Item& item = showlist[i];
        auto row = data._table.find(item.id);
        // An unknown item is logged and gets no key, so readers of the snapshot must expect gaps.
        if (row == data._table.end()) {
            engine::logWarning(engine::compose("Cannot find carddata by {0}", item.id));
            continue;
        }
        double abilityValue = 0;
        // If an id occurs twice in the list, the key of its first entry stays. The ability value
        // is not kept.
        data.snapShotTable.try_emplace(
            item.id, row->second->GetSortUID(sortType, static_cast<int>(i), &item, abilityValue));
    }
}

void ItemData::ClearSnapShot() {
    GetInstance().snapShotTable.clear();
}

bool ItemData::IsGem(int id) {
    return id == ConfigIntData::GetConfig("itemIDForFreeGem", -1) || IsPaidGem(id);
}

bool ItemData::IsPaidGem(int id) {
    return id == ConfigIntData::GetConfig("itemIDForiOSGem", -1) ||
           id == ConfigIntData::GetConfig("itemIDForAndroidGem", -1);
}

bool ItemData::IsGem(Currency currency) {
    return currency == Currency::GEM || currency == Currency::FREE_GEM || currency == Currency::PAID_GEM;
}
