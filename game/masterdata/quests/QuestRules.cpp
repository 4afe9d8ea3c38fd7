// What opens a quest, what the player has earned in it, and what it costs.
#include <algorithm>
#include <tuple>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/AreaNames.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/quests/LockReasons.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"

namespace {

// How far the player's best copies of a card are; each value may be that of another copy.
struct OwnedCard {
    bool isOwned = false;
    int level = 0, kizuna = 0, rare = 0;

    // The maxima are taken separately: copies of level 50 with rare 3 and level 20 with rare 5
    // count as level 50 and rare 5. Without a copy all values stay 0.
    explicit OwnedCard(int cardID) {
        for (const auto& card : player().myCards()) {
            if (card->id != cardID) continue;
            isOwned = true;
            level = std::max(level, card->GetLevel());
            kizuna = std::max(kizuna, card->GetAttribute(AttributeKey::Card::kizuna));
            rare = std::max(rare, card->rare);
        }
    }
};

// The first area that has a quest still to pass, with the first quest listed for it.
std::optional<QuestNames> unpassedPrerequisite(const PreBattle& preBattle) {
    for (const auto& [areaKey, questIDs] : preBattle) {
        const int areaID = areaOfKey(areaKey);
        auto isPassed = [&](int questID) {
            return IsPassedBattle(player().myQuestProgress(), areaID, questID);
        };
        // An empty list counts as passed and is skipped here, which also keeps front() below from
        // being called on an empty list.
        if (std::ranges::all_of(questIDs, isPassed)) continue;
        const auto area = areaName(areaID);
        const auto quest = questName(areaID, questIDs.front());
        // When a name is missing the search goes on, so the player is told of the next open area
        // that can be named.
        if (area && quest) return QuestNames{*area, *quest};
    }
    return std::nullopt;
}

void addCardReasons(LockReasons& reasons, const BattleMapInformation& quest) {
    const Row<CardInformation> info = CardData::GetDataInfo(quest.ownCardID);
    // Only the text is left out for an unknown card; GetLockStatus has already set the lock.
    if (!info)
        return engine::logWarning(
            engine::compose("Get lock status failed. Didn't find CardData Info [{0}]", quest.ownCardID));
    auto add = [&](const char* key, const auto&... arguments) {
        reasons.add(engine::compose(Caption::Get(key), arguments...));
    };
    const OwnedCard owned(quest.ownCardID);
    // Without the card its level, kizuna and rare would all fall short too, so only the missing
    // card is named.
    if (!owned.isOwned)
        return add("2_lobby_character_story_cantWatch_cardID", info->GetTitle(), info->GetName());
    if (owned.level < quest.ownCardLevel) add("2_lobby_character_story_cantWatch_lv", quest.ownCardLevel);
    if (owned.kizuna < quest.ownCardKizuna)
        add("2_lobby_character_story_cantWatch_kizuna", CardData::GetKizunaNameByCardType(*info),
            quest.ownCardKizuna);
    if (owned.rare < quest.ownCardRare) add("2_lobby_character_story_cantWatch_rare", quest.ownCardRare);
}

}  // namespace

bool BattleMapInformation::CanOpenQuest(const QuestProgress* progress, bool checkCard) const {
    if (!BattleMapData::IsPreBattleeAllPassed(preBattle, progress)) return false;
    if (ownCardID <= 0) return true;
    const OwnedCard owned(ownCardID);
    if (!owned.isOwned) return false;
    // Owning the card is required in either case; checkCard only decides whether its level, kizuna
    // and rare count as well.
    return !checkCard ||
           (owned.level >= ownCardLevel && owned.kizuna >= ownCardKizuna && owned.rare >= ownCardRare);
}

bool BattleMapInformation::IsPassedThisQuest(const QuestProgress* progress) const {
    return IsPassedBattle(progressOrPlayers(progress), areaID, questID);
}

// A star needs a passed quest first. Where the project has a single star, passing is enough and
// the index is not even looked at.
bool BattleMapInformation::IsGotStar(int idx, const QuestProgress* progress) const {
    if (!IsPassedThisQuest(progress)) return false;
    if (ProjectConfig::IS_QUEST_START_ONLY_ONE) return true;
    if (idx < 0 || idx >= std::ssize(starType)) return false;
    // Progress is keyed by area and quest as text, and the stars earned are stored by type, not by
    // position. The lookup relies on the pass check above.
    const auto& earned = progressOrPlayers(progress).at(std::to_string(areaID)).at(std::to_string(questID));
    return isAmong(static_cast<int>(starType[idx]), earned);
}

void BattleMapInformation::GetOneNoPassedID(const QuestProgress* progress, int& noPassedArea,
                                            int& noPassedQuest) const {
    BattleMapData::GetOneNoPassedID(progress, preBattle, noPassedArea, noPassedQuest);
}

void BattleMapInformation::GetLockStatus(std::string& lockReason, bool& isLock) const {
    LockReasons reasons;
    reasons.addUnlessInTime(*this);
    // Uses the player's own progress and the full card check, so a quest that opens with a weaker
    // card can still be reported as locked.
    if (!CanOpenQuest(nullptr, true)) {
        // Set directly, because it can happen that no reason below finds a text; the quest must be
        // locked even then.
        reasons.isLock = true;
        const std::optional<QuestNames> names = unpassedPrerequisite(preBattle);
        // Names may exist but be empty, and a caption with gaps in it would tell the player
        // nothing.
        if (names && !names->area.empty() && !names->quest.empty())
            reasons.addPrerequisite(preBattle, *names);
        if (ownCardID > 0) addCardReasons(reasons, *this);
    }
    lockReason = reasons.text;
    isLock = reasons.isLock;
}

int BattleMapInformation::GetCost(bool& hasBenefit) const {
    const std::optional<int> reduced =
        player().CalculateBenefit(cost, "point_cost", "battle", areaID, questID);
    // Tells that a benefit applies, not that the cost fell; a benefit that leaves the cost
    // unchanged also sets it.
    hasBenefit = reduced.has_value();
    return reduced.value_or(cost);
}

int BattleMapInformation::GetPlayLogLimit() const {
    return player().CalculateBenefit(playLogLimit, "times", "battle", areaID, questID).value_or(playLogLimit);
}

bool BattleMapInformation::IsContainedLoot(int targetID) const {
    return std::ranges::find(loots, targetID, &Stuff::id) != loots.end();
}

bool BattleMapData::IsAvailableQuest(int areaID, int questID) {
    // The area's quests have to be loaded before the table is asked. If the table is still empty,
    // the quest counts as available.
    loadArea(areaID, nullptr);
    if (GetTable().empty()) return true;
    const Quest quest = firstRow([&](const Information& row) {
        // The time is part of the search, so when several rows share these ids, one outside its
        // period does not hide one that is running.
        return row.areaID == areaID && row.questID == questID && row.IsInTime();
    });
    return quest && quest->CanOpenQuest();
}

bool BattleMapData::IsQuestAdault(int areaID, int questID, const BattleAreaInformation* areaInfo) {
    Quest quest = GetDataInfo(areaID, questID, areaInfo);
    // The second search ignores the time window. A quest found by neither counts as not adult.
    if (!quest)
        quest =
            firstRow([&](const Information& row) { return row.areaID == areaID && row.questID == questID; });
    return quest && quest->isAdult == EVENT_TYPE::ADULT;
}

// Lets IsPreBattleeAllPassed treat such a quest as done; otherwise whatever follows it could never
// open in an edition without adult content.
bool BattleMapData::IsLeftOutOfEdition(int areaID, int questID) {
    return !ProjectConfig::isAdult && IsQuestAdault(areaID, questID);
}

// No prerequisites at all means passed, but an area listed without quests is an error in the data
// and keeps the quest shut. Without a given progress the player's is used.
bool BattleMapData::IsPreBattleeAllPassed(const PreBattle& preBattle, const QuestProgress* progress) {
    for (const auto& [areaKey, questIDs] : preBattle) {
        if (questIDs.empty()) {
            engine::logError("must give questID at area key: " + areaKey);
            return false;
        }
        const int areaID = areaOfKey(areaKey);
        for (const int questID : questIDs)
            if (!IsPassedBattle(progressOrPlayers(progress), areaID, questID) &&
                !IsLeftOutOfEdition(areaID, questID))
                return false;
    }
    return true;
}

void BattleMapData::GetOneNoPassedID(const QuestProgress* progress, const PreBattle& preBattle,
                                     int& noPassedArea, int& noPassedQuest) {
    // Both stay -1 when everything is passed, so callers can tell that nothing is left. Otherwise
    // the first unpassed quest in the order of the prerequisites is reported.
    noPassedArea = noPassedQuest = -1;
    for (const auto& [areaKey, questIDs] : preBattle) {
        for (const int questID : questIDs) {
            if (IsPassedBattle(progressOrPlayers(progress), areaOfKey(areaKey), questID)) continue;
            noPassedArea = areaOfKey(areaKey);
            noPassedQuest = questID;
            return;
        }
    }
}

BattleMapData::Quests BattleMapData::GetSortedQuestForSpeedAccess(const Quests& allQuests, int displayLimit) {
    // A list that fits is returned in its given order, neither sorted nor split.
    if (displayLimit >= std::ssize(allQuests)) return allQuests;
    Quests open, locked;
    // A list of our own: lock reasons load other maps, and the caller may have passed the table itself.
    for (const Quest& quest : Quests(allQuests)) {
        std::string reason;
        bool isLock = false;
        quest->GetLockStatus(reason, isLock);
        (isLock ? locked : open).push_back(quest);
    }
    // Compares by area first and by quest within it. Open quests run from the highest down and
    // locked ones from the lowest up, so the newest playable and the next to unlock come first.
    // With a limit of 3, open (1,2) and (2,1) and locked (3,1) and (2,4) give (2,1), (1,2), (2,4).
    auto place = [](const Quest& quest) { return std::tuple(quest->areaID, quest->questID); };
    std::ranges::stable_sort(open, std::greater(), place);
    std::ranges::stable_sort(locked, std::less(), place);
    open.insert(open.end(), locked.begin(), locked.end());
    // This can only shorten the list, since it holds all quests by now and the limit is below
    // their number. A negative limit gives an empty list.
    open.resize(std::max(displayLimit, 0));
    return open;
}
