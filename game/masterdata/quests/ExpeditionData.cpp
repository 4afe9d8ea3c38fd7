/*
 * Loads the expeditions and answers what each one gives, how long it takes and whether it can be
 * opened. Loading passes each row through SetReferenceBaseCardID before the table is set, so the
 * derived character is in place for later readers. Values that a row leaves at 0 fall back to the
 * configuration, and slot counts are kept in the row once read. Gifts, loots and opening also
 * depend on the current player, so their results can change between calls.
 */
#include "game/masterdata/quests/ExpeditionData.h"

#include <algorithm>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/GetGifts.h"

namespace {

// A kept value of -1 means not read yet. The fallback of 3 is not stored, so a key without a value
// is asked for again at the next call.
int configuredSlots(int& kept, const char* key) {
    if (kept == -1) kept = ConfigIntData::GetConfig(key);
    return kept == -1 ? 3 : kept;
}

// Whether the cards that the player has sent on an expedition have so many limit breaks together.
bool earnsExtraSlot(int expeditionID, int limitBreaks) {
    // Zero has to be turned away here, since a sum of 0 would satisfy it and grant the slot to
    // everyone.
    if (limitBreaks <= 0) return false;
    const auto& expeditions = player().myExpedition();
    const auto record = std::ranges::find(expeditions, expeditionID, &Expedition::id);
    if (record == expeditions.end()) return false;
    int sum = 0;
    // With a threshold of 5, sent cards of limit 2 and 3 earn the slot, while 2 and 2 do not.
    for (const auto& card : player().myCards())
        if (isAmong(card->assetID, record->assetIDs)) sum += card->limit;
    return sum >= limitBreaks;
}

bool ownsCard(int cardID) {
    return std::ranges::any_of(player().myCards(), [&](const auto& card) { return card->id == cardID; });
}

bool isCharacterUnlocked(int cardID) {
    const int baseID = CardData::GetCardBaseID(cardID);
    // A card without a base character has nothing to unlock, so it never blocks an expedition.
    if (baseID == -1) return true;
    std::string hint;
    return NextData::IsUnlock(
        hint, engine::compose(ConfigStringData::GetConfig("z_next_get_base_character_key"), baseID));
}

// Passes the rows through unchanged; an empty result is only logged, and callers must still expect
// it.
Rows<ExpeditionInformation> warnIfEmpty(Rows<ExpeditionInformation> rows, int group) {
    if (rows.empty()) engine::logWarning("Missing Expedition Group: " + std::to_string(group));
    return rows;
}

}  // namespace

int ExpeditionInformation::GetPerSecond() const {
    const int minutes =
        perMinutes > 0 ? perMinutes : ConfigIntData::GetConfig("2_lobby_expedition_perMinutes");
    // The -1 for a missing setting is passed on as it is, because multiplying would turn it into
    // -60. Otherwise 10 minutes become 600 seconds.
    return minutes == -1 ? -1 : minutes * 60;
}

int ExpeditionInformation::GetAccumulatedMax() const {
    return accumulatedMax > 0 ? accumulatedMax
                              : ConfigIntData::GetConfig("2_lobby_expedition_accumulatedMax");
}

int ExpeditionInformation::GetReduceTimeByLevel(int level) const {
    if (reduceCDTimeCurve <= 0) return 0;
    int reduction = 0;
    // Keeps the last step reached and stops at the first one beyond the level, so the steps must
    // come in ascending ordinal. With steps 1, 5 and 10 giving 0, 10 and 20, level 7 yields 10; a
    // level below the first step yields 0.
    for (const Row<CurveInformation>& step : CurveData::GetDataInfos(reduceCDTimeCurve)) {
        if (step->ordinal > level) break;
        reduction = step->param;
    }
    return reduction;
}

int ExpeditionInformation::giftSize() const {
    return configuredSlots(_giftSize, "stuffMax_expeditionGifts");
}

int ExpeditionInformation::lootSize() const {
    return configuredSlots(_lootSize, "stuffMax_expeditionProb");
}

std::vector<Stuff> ExpeditionInformation::GetGifts() const {
    // The earned slot adds as 0 or 1. The leading :: is needed because this method hides the free
    // function of the same name.
    return ::GetGifts(*this, giftSize() + earnsExtraSlot(id, limitBreakForExtraGiftSize), "", "_gift{0}");
}

std::vector<Stuff> ExpeditionInformation::GetLoots() const {
    return ::GetGifts(*this, lootSize() + earnsExtraSlot(id, limitBreakForExtraLootSize), "", "_loots{0}");
}

bool ExpeditionInformation::CanOpenExpedition(const QuestProgress* progress) const {
    // Permanent expeditions depend on earlier battles alone; the others ignore the progress and
    // look only at cards. An empty card list passes its test.
    if (isEternal) return BattleMapData::IsPreBattleeAllPassed(preBattle, progress);
    return std::ranges::all_of(requireCards, ownsCard) &&
           std::ranges::all_of(requireCards, isCharacterUnlocked) &&
           (onlyRequireCard || std::ranges::all_of(availableCards, isCharacterUnlocked));
}

void ExpeditionInformation::GetOneNoPassedID(const QuestProgress* progress, int& noPassedArea,
                                             int& noPassedQuest) const {
    BattleMapData::GetOneNoPassedID(progress, preBattle, noPassedArea, noPassedQuest);
}

void ExpeditionData::SetDataInfo(const std::optional<std::string>& json) {
    if (auto rows = readRows(json, SetReferenceBaseCardID)) setRows(std::move(*rows));
}

void ExpeditionData::SetReferenceBaseCardID(ExpeditionInformation& info) {
    // The field can also be read from the file, so it is reset before anything is worked out.
    info.referenceBaseCardID = -1;
    if (info.isEternal) return;
    // Required cards take precedence over available ones. The loop does not stop at a match, so
    // the last card bound to a character decides.
    for (const int cardID : info.requireCards.empty() ? info.availableCards : info.requireCards) {
        const Row<CardInformation> card = CardData::GetDataInfo(cardID);
        if (card && card->originIDBind >= 1) info.referenceBaseCardID = card->originIDBind;
    }
}

Rows<ExpeditionInformation> ExpeditionData::GetDataInfosByGroup(int group) {
    return warnIfEmpty(selectRows([&](const Information& row) { return row.group == group; }), group);
}

Rows<ExpeditionInformation> ExpeditionData::GetDataInfosByAreaGroup(int areaID, int group) {
    return warnIfEmpty(
        selectRows([&](const Information& row) { return row.group == group && row.areaID == areaID; }),
        group);
}

Rows<ExpeditionInformation> ExpeditionData::GetAvailableData(std::vector<int>& idList) {
    // Only the permanent flag is tested here, not the time window. The ids come out in the same
    // order as the rows.
    Rows<Information> rows = selectRows([](const Information& row) { return !row.isEternal; });
    idList.clear();
    for (const Row<Information>& row : rows) idList.push_back(row->id);
    return rows;
}
