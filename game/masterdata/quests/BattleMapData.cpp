/*
 * Holds the quests of one map in the table and changes maps as areas are looked up. The look-ups
 * go through GetDataInfos: loadArea brings in the area's map, from parsedMaps if it was parsed
 * before, and lays the area's overwrite on top; then prerequisites are relinked for editions
 * without adult quests, and the area's rows are selected. markMapName names the map in the table,
 * so clearing it makes the next look-up of a named map load again.
 */
#include "game/masterdata/quests/BattleMapData.h"

#include <algorithm>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/things/GetGifts.h"

namespace {

// The first two conditions have parameters of their own, all later ones share the third list.
template <class List>
List& parametersOf(size_t condition, List& first, List& second, List& third) {
    return condition == 0 ? first : condition == 1 ? second : third;
}

bool isAdultQuest(const BattleMapData::Quest& quest) {
    return quest->isAdult == EVENT_TYPE::ADULT;
}

}  // namespace

std::string MapPoint::GetName() const {
    // A point without a name gives an empty text.
    return name ? LanguageLoader::GetCaption(*name) : "";
}

// Derives the parameter lists, gifts and loot from the fields of the row. The lists are cleared
// first, so a second run doesn't append to them.
void BattleMapInformation::AutoSetup() {
    if (winType.empty()) winType.push_back(WinCondition::WipeEnemyInTurns);
    _winParam.clear();
    for (size_t i = 0; i < winType.size(); i++) {
        // Must be a copy: from the third condition on, all share winParam3, and the default and
        // the move below would otherwise change it for the next one.
        std::vector<int> parameters = parametersOf(i, winParam1, winParam2, winParam3);
        // A quest with no win type, no winParam1 and a maxTurn of 3600 ends up with
        // WipeEnemyInTurns and the parameters {3600}.
        if (parameters.empty() && isAboutTime(winType[i])) parameters.push_back(maxTurn);
        if (parameters.empty())
            engine::logWarning(engine::compose("[{0},{1}] win type[{2}] didn't initialize any param.", areaID,
                                               questID, winType[i]));
        // Stored even when empty, so that _winParam[i] belongs to winType[i].
        _winParam.push_back(std::move(parameters));
    }
    _starParam.clear();
    for (size_t i = 0; i < starType.size(); i++)
        _starParam.push_back(parametersOf(i, starParam1, starParam2, starParam3));
    gift = GetGifts(*this, static_cast<int>(starType.size()), "", "_gift{0}");
    loots = GetGifts(*this, ConfigIntData::GetConfig("stuffMax_mapLoots"), "", "_loots{0}");
}

std::string BattleMapInformation::GetName() const {
    return LanguageLoader::GetCaption(questName);
}

std::string BattleMapInformation::GetSubName() const {
    return LanguageLoader::GetCaption(subName);
}

std::string BattleMapInformation::GetInfo() const {
    return LanguageLoader::GetCaption(questInfo);
}

std::string BattleMapInformation::GetStrategyHint() const {
    return LanguageLoader::GetCaption(strategyHint);
}

std::string BattleMapInformation::GetOutline(bool isEnd) const {
    return LanguageLoader::GetCaption(isEnd ? endStoryOutline : storyOutline);
}

bool BattleMapInformation::GetSprite(engine::Sprite* sprite) const {
    return SerialDataInfo::GetSprite(sprite, atlasName, iconName, false);
}

std::optional<BattleMapData::Quests> BattleMapData::readQuests(const std::optional<std::string>& json) {
    // Whole maps and overwrites both come through here, so either way the rows have their derived
    // fields before they reach the table.
    return readRows(json, [](Information& quest) { quest.AutoSetup(); });
}

bool BattleMapData::SetDataInfo(const std::optional<std::string>& json) {
    std::optional<Quests> quests = readQuests(json);
    // An unreadable text leaves the table as it was.
    if (quests) setRows(std::move(*quests));
    return quests.has_value();
}

// Replaces whole rows that match in area and quest, without merging fields. Overwrites for quests
// that the table lacks are dropped, and an unreadable text changes nothing.
bool BattleMapData::SetOneDataInfo(const std::string& overwriteData) {
    const std::optional<Quests> overwrites = readQuests(overwriteData);
    if (!overwrites) return false;
    Quests quests = GetTable();
    for (Quest& quest : quests) {
        const auto overwrite = std::ranges::find_if(*overwrites, [&](const Quest& other) {
            return other->areaID == quest->areaID && other->questID == quest->questID;
        });
        if (overwrite != overwrites->end()) quest = *overwrite;
    }
    setRows(std::move(quests));
    return true;
}

void BattleMapData::LoadMap(const std::string& mapName) {
    markMapName = mapName;
    auto& parsedMaps = GetInstance().parsedMaps;
    if (const auto parsed = parsedMaps.find(mapName); parsed != parsedMaps.end())
        return setRows(parsed->second);
    const std::string file = "Map/" + mapName + ".json";
    // The rows are kept as they were read, before loadArea lays an overwrite on them or
    // linkPastAdultQuests changes prerequisites.
    if (SetDataInfo(LocalDatabase::GetTable(file)))
        parsedMaps[mapName] = GetTable();
    else
        engine::logWarning(file + " is not loaded");
}

void BattleMapData::ForgetMaps() {
    GetInstance().parsedMaps.clear();
    markMapName.clear();
}

bool BattleMapData::loadArea(int areaID, const BattleAreaInformation* areaInfo) {
    const Row<BattleAreaInformation> found = areaInfo ? nullptr : BattleAreaData::GetDataInfo(areaID);
    const BattleAreaInformation* area = areaInfo ? areaInfo : found.get();
    if (!area) return true;
    const std::string overwrite = masterDataHooks.overwriteOfArea(areaID);
    // With an overwrite the map is loaded even if it is already in place, so that the overwrite
    // lands on the rows of the file and not on altered ones.
    if (!overwrite.empty() || markMapName != area->mapName) LoadMap(area->mapName);
    if (overwrite.empty()) return true;
    // An unreadable overwrite gives the caller no quests. The table still holds the plain map
    // then, so its mark stays.
    if (!SetOneDataInfo(overwrite)) return false;
    // The table no longer equals the file. Without this, another area of the same map would be
    // served the overwritten rows.
    markMapName.clear();
    return true;
}

// A quest that follows one which this edition lacks gets that one's prerequisites.
void BattleMapData::linkPastAdultQuests(int areaID) {
    const Quests ofArea = selectRows([&](const Information& row) { return row.areaID == areaID; });
    // Looks only at the first prerequisite within the same area; null if there is none or it isn't
    // an adult quest.
    auto adultQuestBefore = [&](const Information& quest) -> Quest {
        const std::vector<int>* before = quest.preBattle.get(std::to_string(areaID));
        if (!before || before->empty()) return nullptr;
        for (const Quest& other : ofArea)
            if (isAdultQuest(other) && other->questID == before->front()) return other;
        return nullptr;
    };
    Quests quests = GetTable();
    for (Quest& quest : quests) {
        // If quest 3 asks for adult quest 2, and that one for quest 1, quest 3 comes to ask for
        // quest 1.
        const Quest dropped =
            quest->areaID == areaID && !isAdultQuest(quest) ? adultQuestBefore(*quest) : nullptr;
        if (!dropped) continue;
        // The row is shared with parsedMaps, so a copy is changed and put in its place in the
        // table.
        auto linked = std::make_shared<Information>(*quest);
        linked->preBattle = dropped->preBattle;
        quest = linked;
    }
    setRows(std::move(quests));
}

BattleMapData::Quests BattleMapData::GetDataInfos(int areaID, const BattleAreaInformation* areaInfo) {
    if (!loadArea(areaID, areaInfo)) return {};
    // Has to come before the selection, which drops the very rows whose prerequisites are handed
    // on.
    if (!ProjectConfig::isAdult) linkPastAdultQuests(areaID);
    return selectRows(
        [&](const Information& row) { return row.areaID == areaID && existsInEdition(row.isAdult); });
}

BattleMapData::Quest BattleMapData::GetDataInfo(int areaID, int questID,
                                                const BattleAreaInformation* areaInfo) {
    const Quests quests = GetDataInfos(areaID, areaInfo);
    const auto quest = std::ranges::find(quests, questID, &Information::questID);
    return quest == quests.end() ? nullptr : *quest;
}

BattleMapData::Quest BattleMapData::GetDataInfo_FirstQuest(int areaID,
                                                           const BattleAreaInformation* areaInfo) {
    const Quests quests = GetDataInfos(areaID, areaInfo);
    // The lowest questID counts, not the place in the file. min_element needs a list that isn't
    // empty, hence the check.
    return quests.empty() ? nullptr : *std::ranges::min_element(quests, {}, &Information::questID);
}

std::string BattleMapData::GetQuestName(int areaID, int questID) {
    const Quest quest = GetDataInfo(areaID, questID);
    return quest ? quest->GetName() : "";
}

BattleMapData::Quest BattleMapData::GetFirstMatchFilterQuest(int filter, const Quests& list) {
    // The first match in the order of the list, which the caller decides.
    const auto quest = std::ranges::find(list, filter, &Information::filter);
    return quest == list.end() ? nullptr : *quest;
}

// Each filter once, in the order of first appearance: quests with 2, 1, 2 give {2, 1}.
std::vector<int> BattleMapData::GetMapFilterList(const Quests& list) {
    std::vector<int> filters;
    for (const Quest& quest : list)
        if (!isAmong(quest->filter, filters)) filters.push_back(quest->filter);
    return filters;
}
