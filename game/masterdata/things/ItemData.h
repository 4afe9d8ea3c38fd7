#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/foundation/TimePeriod.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/Item.h"

class CardInformation;

// The `param1` of a consumable.
namespace ItemParam_Consumable {
inline constexpr int ADD_AP = 1;
inline constexpr int ADD_CARD_EXP = 2;
inline constexpr int ATTRIBUTE = 100;  // raises an attribute of a card, as bond gifts do
inline constexpr int IDLE_GAME = 101;
}  // namespace ItemParam_Consumable

enum class ItemUsageType {
    None = -1,
    Currency = 0,
    Consumables = 1,
    Lottery = 2,
    CastleCard = 3,
    CastleMap = 4,
    Merge = 5,
    MemoryCardExp = 6,
    Skin = 7,
    FarmingSeed = 8,
    FarmingSpeedUp = 9,
    FarmingCraftingResource = 10,
    FavoriteGift = 11,
    CardKizunaGift = 12,
    CharacterKizunaGift = 13,
    Other = 99,
    CardSoul = 100,
    Title = 101,
    AbilityItem = 102,
    UnlockQuest = 103,
    MemoryCardSoul = 104,
    ItemLibrary = 105,
    FarmingCraftingRecipe = 106,
    GachaBox = 600,
    Benefit = 601,
    TASK_PT = 993,
    ACCOUNT_ATTRIBUTE = 994,
    KNIGHT_PT = 995,
    VIP_EXP = 996,
    GUILD_PT = 997,
    AP = 998,
    PLAYER_EXP = 999
};
ENUM_NAMES(ItemUsageType, None, Currency, Consumables, Lottery, CastleCard, CastleMap, Merge, MemoryCardExp,
           Skin, FarmingSeed, FarmingSpeedUp, FarmingCraftingResource, FavoriteGift, CardKizunaGift,
           CharacterKizunaGift, Other, CardSoul, Title, AbilityItem, UnlockQuest, MemoryCardSoul, ItemLibrary,
           FarmingCraftingRecipe, GachaBox, Benefit, TASK_PT, ACCOUNT_ATTRIBUTE, KNIGHT_PT, VIP_EXP, GUILD_PT,
           AP, PLAYER_EXP)

// A stackable thing: currencies, consumables, boxes, skins, seeds, titles, and counters that the server keeps
// as items.
class ItemInformation : public SerialDataInfo {
  public:
    bool isVisible = false;
    bool needAsk = false;
    bool showQuestAtSpeedAccess = false;
    ItemUsageType usage = ItemUsageType::Currency;
    std::vector<ItemUsageType> usage_extra;
    int maximum = 0;
    int param1 = 0, param2 = 0, param3 = 0;  // their meaning depends on the usage
    std::string paramS1;
    std::vector<int> paramA1;
    int hp = 0, mp = 0, atk = 0, def = 0, agi = 0, mag = 0, mdef = 0;
    double criRate = 0, criRateReduce = 0;
    double criDamageRate = 0, criDamageRateReduce = 0;
    double skillPowerRate = 0, skillPowerRateReduce = 0;
    double damageReduceRate = 0, damageReduceRateReduce = 0;
    double penetrationReduce = 0;
    std::string dateBegin, dateEnd;
    int durationSec = 0;

    ItemUsageType type() const { return usage; }
    std::vector<ItemUsageType> type_extra() const;  // all usages, the main one last unless listed before
    bool HasUsage(ItemUsageType wanted) const;
    TimePeriod time() const { return TimePeriod(dateBegin, dateEnd, durationSec); }
    AbilityStatus::ForInt GetAbility() const;  // of a title or ability item

    std::string GetSortUID(const std::string& sortType, int index, const Item* item,
                           double& abilityValue) const;
    bool CanDisplay(const std::vector<std::string>& filterList, const Item* item, bool isIntersection) const;
    bool GetSmallSprite(engine::Sprite* sprite) const;

    // Whether a bond gift gives its bonus to a card.
    bool Kizuna_IsMatchRule(int cardID) const;
    bool Kizuna_IsMatchRule(const CardInformation* card) const;

    FIELDS(ItemInformation, SerialDataInfo, isVisible, needAsk, showQuestAtSpeedAccess, usage, usage_extra,
           maximum, param1, param2, param3, paramS1, paramA1, hp, mp, atk, def, agi, mag, mdef, criRate,
           criRateReduce, criDamageRate, criDamageRateReduce, skillPowerRate, skillPowerRateReduce,
           damageReduceRate, damageReduceRateReduce, penetrationReduce, dateBegin, dateEnd, durationSec)
};

class ItemData : public MasterTable<ItemData, ItemInformation> {
  public:
    static constexpr auto fileName = "Item.json";
    static constexpr auto missingRow = "Missing Item Information: {0}";

    using UsageType = ItemUsageType;
    enum class Currency { NO = 0, GEM = 1, FREE_GEM = 2, PAID_GEM = 3, GOLD = 4 };
    using FilterCondition = std::function<bool(const ItemInformation&)>;

    static Rows<ItemInformation> GetAllDataInfo();  // that have not expired
    static Rows<ItemInformation> GetInfosByCondition(const FilterCondition& filter);
    static int GetIDByUsage(UsageType usage);  // -1: none
    static Rows<ItemInformation> GetInfoListByUsage(UsageType usage);
    static int GetTotalCountByUsage(UsageType usage);
    static void GetRareRange(int& min, int& max);
    // What the owned items of a usage add to the stats.
    static AbilityStatus::ForInt GetAbilityFromItemType(const std::vector<Item>& items, UsageType usage);

    // The sort keys of a list of items, by item id, while the list is being sorted.
    static void SnapShotTableByUID(const std::string& sortType, const std::vector<Item>& showlist);
    static void ClearSnapShot();
    engine::Dictionary<int, std::string> snapShotTable;

    static bool IsGem(int id);
    static bool IsPaidGem(int id);
    static bool IsGem(Currency currency);

  private:
    void loaded() override;

    // Also holds the rows of earlier loads: items that the player still owns keep their place in lists.
    std::unordered_map<int, Row<ItemInformation>> _table;
};
