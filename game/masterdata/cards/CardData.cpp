/*
 * Serves lookups on the card table: which rows count as player, memory or monster cards, how far a
 * card can be levelled, which value ranges filters offer and which animation names a figure plays.
 * SetDataInfo merges loaded rows into the table by id, and the lookups read that table, several of
 * them together with the player's own cards. Level limits come from the configuration, where
 * levelsFollowRarity picks between two rule sets. The single instance holds two results between
 * calls: the memory card selection and the sort keys, which SnapShotTableByUID rebuilds and
 * ClearSnapShot drops.
 */
#include "game/masterdata/cards/CardData.h"

#include <algorithm>
#include <cmath>
#include <unordered_set>

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/cards/CharInfoData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/ItemData.h"

namespace {

constexpr int unitCard = static_cast<int>(CardData::Type::Unit);
constexpr int memoryCard = static_cast<int>(CardData::Type::MemoryCard);

int configured(const std::string& key) {
    return ConfigIntData::GetConfig(key, -1);
}

// Levels grow with the rarity, or, when the configuration says so, with the limit break.
bool levelsFollowRarity() {
    // Any value other than 0 selects the rarity rules, and that includes the -1 passed as the
    // default.
    return configured("cardLvMax_rules") != 0;
}

// A limit of -1, or one above the configured maximum, counts as the maximum. With a base of 50, 10
// levels per limit break and a maximum of 4, limit 2 gives 70, while -1 and 7 both give 90.
int levelMaxOfLimit(int limit) {
    int limitMax = configured("cardLvMax_limitBreak_limitMax");
    int counted = limit == -1 || limit > limitMax ? limitMax : limit;
    return configured("cardLvMax_limitBreak_defaultLevelMax") +
           configured("cardLvMax_limitBreak_levelAddPerLimit") * counted;
}

bool isPlayerCard(const CardInformation& row) {
    return row.order >= 0 && row.cardType == unitCard && !CharBaseData::IsBaseChar(row.id);
}

bool isListed(const CardInformation& row) {
    return row.order >= 0;
}

std::string nameOr(const CardInformation* info, const std::string& name, const std::string& edition) {
    return info && !name.empty() ? name : edition;
}

// Takes a pointer to the member rather than its text, so that callers can pass a null row: the
// field is read only after info has been checked.
std::string nameOr(const CardInformation* info, std::string CardInformation::* name,
                   const std::string& edition) {
    return info && !(info->*name).empty() ? info->*name : edition;
}

}  // namespace

void CardData::SetDataInfo(const std::optional<std::string>& json) {
    if (!json || json->empty()) return;
    std::optional<Rows<CardInformation>> read = readRows(json);
    if (!read) return;

    Rows<CardInformation> rows = GetTable();
    // Maps each id to its index in the copied rows, so that a reloaded card keeps its place in the
    // table and only new ids go to the end.
    std::unordered_map<int, size_t> placeOfID;
    for (size_t i = 0; i < rows.size(); i++) placeOfID[rows[i]->id] = i;
    for (const Row<CardInformation>& row : *read) {
        // The size before the push is the index the new row will get. Recording it also covers an
        // id that occurs twice in the loaded text: with ids 5 and 9 in the table, loading 12 twice
        // appends at index 2 and then replaces index 2, so the later row wins.
        auto [place, isNew] = placeOfID.try_emplace(row->id, rows.size());
        if (isNew)
            rows.push_back(row);
        else
            rows[place->second] = row;
    }
    setRows(std::move(rows));
}

int CardData::GetCardBaseID(int CardID) {
    Row<CardInformation> row = GetDataInfo(CardID);
    return row ? row->originIDBind : -1;
}

int CardData::GetInitPosByAssetID(const std::string& assetID) {
    // Stands for an asset that the player does not own or whose card has no row; it is large so
    // that such entries come last when positions are sorted upwards.
    constexpr int behindAll = 999999999;
    auto& cards = player().myCards();
    auto card =
        std::ranges::find(cards, assetID, [](const std::shared_ptr<Card>& card) { return card->assetID; });
    Row<CardInformation> row = card == cards.end() ? nullptr : GetDataInfo((*card)->id);
    return row ? row->initPos : behindAll;
}

bool CardData::IsPlayerCard(int id) {
    Row<CardInformation> row = findRow(id);
    return row && isPlayerCard(*row);
}

Rows<CardInformation> CardData::GetPlayerCardDatas(const Filter& NeedFilter) {
    return selectRows(
        [&](const CardInformation& row) { return isPlayerCard(row) && !(NeedFilter && NeedFilter(row)); });
}

Rows<CardInformation> CardData::GetPlayerMemoryCardData(const Filter& NeedFilter) {
    Rows<CardInformation>& kept = GetInstance().memoryCardTable;
    // An empty selection is not kept, so the table is searched again on each call until some row
    // matches; from then on NeedFilter is ignored.
    if (kept.empty())
        kept = selectRows([&](const CardInformation& row) {
            return row.order >= 0 && row.cardType == memoryCard && !(NeedFilter && NeedFilter(row));
        });
    return kept;
}

Rows<CardInformation> CardData::GetMonsterCardDatas(bool needCharInfo, const Filter& NeedFilter) {
    return selectRows([&](const CardInformation& row) {
        // Order 0 passes here as well as in isPlayerCard, so a unit with that order can appear in
        // both lists. With needCharInfo, rows whose libraryInfo leads to no character info are
        // dropped too.
        return row.order <= 0 && !(NeedFilter && NeedFilter(row)) &&
               !(needCharInfo && !CharInfoData::GetDataInfo(row.libraryInfo));
    });
}

Row<CardInformation> CardData::GetDataInfoMain(bool /*isMemoryCard*/) {
    auto& cards = player().myCards();
    // Either condition is enough, so the table's order decides: a row matching the player's first
    // card wins over a main row that stands behind it. Without any cards only isMain counts, and
    // front() is not touched.
    return firstRow([&](const CardInformation& row) {
        return row.isMain || (!cards.empty() && row.id == cards.front()->id);
    });
}

int CardData::GetMaxLevelPossible(const CardInformation& cardInfo) {
    if (!levelsFollowRarity()) return levelMaxOfLimit(cardInfo.limit);
    return player().GetLevelMax() + configured("2_rareUp_cardLevelMaxExtra_toRare4") +
           configured("2_rareUp_cardLevelMaxExtra_toRare5");
}

// Memory cards have one fixed maximum and are settled before the level rules are consulted. Under
// the rarity rules the extras of every rarity up to the card's own add up on top of a player
// level: the highest possible one if accountMaxCheckSystemMax is set, otherwise the current one.
int CardData::GetMaxLevel(const Card& card, bool accountMaxCheckSystemMax) {
    if (card.cardType == memoryCard) return configured("memoryCardLvMax");
    if (!levelsFollowRarity()) return levelMaxOfLimit(card.limit);
    int extra = 0;
    // Negative extras, such as the -1 default, count as 0 so that they can't lower the maximum.
    // With extras of -1, -1, -1, 10 and 20, a card of rarity 5 gains 30 levels and one of rarity 3
    // gains none.
    for (int rare = 1; rare <= card.rare; rare++)
        extra += std::max(0, configured("2_rareUp_cardLevelMaxExtra_toRare" + std::to_string(rare)));
    return extra + (accountMaxCheckSystemMax ? player().GetLevelMax() : player().GetLevel());
}

// Goes the opposite way to levelMaxOfLimit, without its cap on the limit. With a base of 50 and 10
// levels per limit break, level 70 gives 2, and levels up to 50 give 0. Under the rarity rules a
// level says nothing about the limit, hence 0.
int CardData::GetLimitFromLevel(int level) {
    if (levelsFollowRarity()) return 0;
    float levelsAbove =
        static_cast<float>(std::max(0, level - configured("cardLvMax_limitBreak_defaultLevelMax")));
    return BattleFormula::ToInt(levelsAbove /
                                static_cast<float>(configured("cardLvMax_limitBreak_levelAddPerLimit")));
}

// Only the maximum comes from the table. The minimum is 0 even if no listed row exists and max
// stays -1.
void CardData::GetLimitRange(int& min, int& max) {
    max = -1;
    for (const Row<CardInformation>& row : GetTable())
        if (row->order >= 0) max = std::max(max, row->limit);
    min = 0;
}

void CardData::GetRareRange(int& min, int& max) {
    // Rows below rarity 1 are skipped, so -1 can't be a real value and marks that nothing has been
    // found yet. The upper end uses the rarity a card can reach, not the one it starts with: rows
    // starting at 2 and 3 that can reach 4 and 5 give 2 to 5.
    min = max = -1;
    for (const Row<CardInformation>& row : GetTable()) {
        if (row->order < 0 || row->rare < 1) continue;
        min = min == -1 ? row->rare : std::min(min, row->rare);
        max = std::max(max, row->GetRareMax());
    }
}

void CardData::GetJobRange(int& min, int& max) {
    // Rows without a job hold -1, which would otherwise become the minimum.
    const auto hasJob = [](const CardInformation& row) { return isListed(row) && row.job >= 0; };
    findRange(hasJob, &CardInformation::job, min, max);
}

void CardData::GetElemRange(int& min, int& max) {
    findRange(isListed, &CardInformation::elem, min, max);
}

void CardData::GetCardTypeRange(int& min, int& max) {
    findRange(isListed, &CardInformation::cardType, min, max);
}

std::string CardData::GetIdleName_tachie(const CardInformation* info) {
    // The getter is called before nameOr can check info, so the null test has to be made here as
    // well.
    return nameOr(info, info ? info->GetTachieSpineNormalDefaultAnimateIdle() : "",
                  ProjectConfig::CHAR_ANIMATE_NAME_IDLE);
}

std::string CardData::GetWinkName_tachie(const CardInformation* info) {
    return nameOr(info, info ? info->GetTachieSpineDefaultAnimateWink() : "",
                  ProjectConfig::CHAR_ANIMATE_NAME_WINK);
}

std::string CardData::GetSkinName_tachie(const CardInformation* info) {
    return nameOr(info, info ? info->GetTachieSpineNormalDefaultSkin() : "", ProjectConfig::CHAR_SKIN_NAME);
}

std::string CardData::GetIdleName_battle(const CardInformation* info) {
    return nameOr(info, &CardInformation::btSpineIdle, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE);
}

std::string CardData::GetWalkName_battle(const CardInformation* info) {
    return nameOr(info, &CardInformation::btSpineWalk, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_WALK);
}

std::string CardData::GetRunName_battle(const CardInformation* info) {
    return nameOr(info, &CardInformation::btSpineRun, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_RUN);
}

std::string CardData::GetAttackName_battle(const CardInformation* info) {
    return nameOr(info, &CardInformation::btSpineAttack, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_ATK);
}

std::string CardData::GetWoundName_battle(const CardInformation* info) {
    return nameOr(info, &CardInformation::btSpineWound, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_WOUND);
}

std::string CardData::GetStunName_battle(const CardInformation* info) {
    return nameOr(info, &CardInformation::btSpineStun, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_STUN);
}

std::string CardData::GetSpineAssetName_battle(const CardInformation* info, const UserInfo* avatar) {
    if (!info) return "";
    // The main character's skin asset is resolved to the variant of avatar, and this happens
    // before the bundle check, so an empty bundle does not blank it as it does for other cards.
    if (info->isMain && info->isUsedSkin)
        return CardInformation::GetMainCardAsset(info->btSpineAsset, avatar);
    return info->btSpineBundle.empty() ? "" : info->btSpineAsset;
}

std::string CardData::GetKizunaNameByCardType(const CardInformation& info) {
    return GetKizunaNameByCardType(info.cardType);
}

std::string CardData::GetKizunaNameByCardType(int cardType) {
    return Caption::Get("ui_kizuna_cardType_" + std::to_string(cardType));
}

// Reading can also write: if nothing is stored yet, an empty list is saved, so later calls find
// text to parse.
std::vector<int> CardData::GetFavoriteList() {
    std::vector<int> favorites;
    std::string stored = ClientConfig::Get<std::string>("favoriteCardList");
    if (stored.empty())
        ClientConfig::Set<std::string>("favoriteCardList", engine::writeJson(favorites));
    else
        engine::readJson(stored, favorites);
    return favorites;
}

bool CardData::CheckCardSkin(int cardID) {
    return std::ranges::any_of(ItemData::GetTable(), [&](const Row<ItemInformation>& item) {
        return item->param1 == cardID && item->HasUsage(ItemData::UsageType::Skin);
    });
}

Rows<CardInformation> CardData::GetSortedQuestForSpeedAccess(const Rows<CardInformation>& allCards,
                                                             int displayLimit) {
    // A list that already fits is returned in the order it came in; sorting happens only when
    // something must be cut.
    if (static_cast<int>(allCards.size()) <= displayLimit) return allCards;
    std::unordered_set<int> owned;
    for (const std::shared_ptr<Card>& card : player().myCards()) owned.insert(card->id);
    auto rank = [&](const Row<CardInformation>& row) {
        // With the descending sort, owned cards come first, then higher orders. At a limit of 2,
        // owned cards of order 5 and 8 beat an unowned one of order 90, giving 8, 5.
        return std::pair(owned.contains(row->id), row->order);
    };
    Rows<CardInformation> sorted = allCards;
    std::ranges::stable_sort(sorted, std::greater(), rank);
    // The list is longer than displayLimit here, so this only shortens it; a negative limit gives
    // an empty list.
    sorted.resize(std::max(0, displayLimit));
    return sorted;
}

void CardData::SnapShotTableByUID(const std::string& sortType,
                                  const engine::Dictionary<std::string, int>& showListIndex,
                                  const engine::Dictionary<std::string, std::shared_ptr<Card>>& showlist) {
    // Keys of an earlier list must go first, because cards without a row or an index are only
    // logged and would otherwise keep their old key.
    ClearSnapShot();
    for (const auto& [uniqueID, card] : showlist) {
        Row<CardInformation> row = findRow(card->id);
        const int* index = showListIndex.get(uniqueID);
        if (!row)
            engine::logWarning(engine::compose("Cannot find carddata by {0}", card->id));
        else if (!index)
            engine::logWarning(engine::compose("Cannot find index by {0} (uuid={1})", card->id, uniqueID));
        else {
            // GetSortUID insists on this output, but the snapshot keeps only the text key.
            double abilityValue = 0;
            GetInstance().snapShotTable[uniqueID] =
                row->GetSortUID(sortType, *index, card.get(), abilityValue);
        }
    }
}

void CardData::ClearSnapShot() {
    GetInstance().snapShotTable.clear();
}
