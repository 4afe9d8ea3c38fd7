#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/DisplayRule.h"
#include "game/masterdata/EventType.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/quests/MapPoint.h"
#include "game/masterdata/records/PlayLogLimit.h"
#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/Stuff.h"

class BattleAreaInformation;

enum class WinCondition { WipeEnemyInTurns = 0, DefendVIP = 3, SurviveTurns = 5 };
ENUM_NAMES(WinCondition, WipeEnemyInTurns, DefendVIP, SurviveTurns)

inline bool isAboutTime(WinCondition condition) {
    return condition == WinCondition::WipeEnemyInTurns || condition == WinCondition::SurviveTurns;
}

enum class StarCondition {
    Victory = 0,
    AllTeammateAlive = 1,
    HasSpecifyCard = 2,
    PassedInTurns = 3,
    NeverGotDamage = 4,
    SpecifyCardDamage = 5
};
ENUM_NAMES(StarCondition, Victory, AllTeammateAlive, HasSpecifyCard, PassedInTurns, NeverGotDamage,
           SpecifyCardDamage)

enum class MapSpeedBattleType { None = 0, MopUp = 1, AutoContinuous = 2 };
ENUM_NAMES(MapSpeedBattleType, None, MopUp, AutoContinuous)

// Map files carry these; no rule reads them.
struct BattleEvent {
    int x = 0, y = 0, turn = 0;
    std::string eventName;
    std::vector<int> buff_self, buff_enemy;

    FIELDS(BattleEvent, void, x, y, turn, eventName, buff_self, buff_enemy)
};

// A quest: its story, what opens it, what it costs and gives, and the units that fight in it. Operations that
// take `progress` use the player's when given none.
class BattleMapInformation : public PlayLogLimit, public TimeWindow {
  public:
    using PointData = MapPoint;
    using PointType = MapPointType;
    using WinCondition = ::WinCondition;
    using StarCondition = ::StarCondition;

    int areaID = 0, questID = 0;
    LanguageDictionary subName, questName, questInfo, strategyHint;
    int level = 0;
    EVENT_TYPE isAdult = EVENT_TYPE::NORMAL;

    // In lists and on maps
    DisplayRule displayRule = DisplayRule::DEFAULT;
    int filter = 0;  // the tab that shows it
    int nextArea = -1;
    float mapX = 0, mapY = 0;
    int cardID = 0;  // whose story it is
    std::string atlasName, iconName;
    std::string previewTeamBG, previewTexture;

    // What opens it; 0 asks for nothing
    PreBattle preBattle;
    int ownCardID = 0, ownCardLevel = 0, ownCardKizuna = 0, ownCardRare = 0;

    // The stories before and after the battle
    bool isPureStory = false;
    bool showSkipPoPUP = ProjectConfig::DEFAULT_STORY_SHOWSKIPPOPPUP;
    std::string story, endStory;
    std::vector<int> storyTag, storyTag_end;
    LanguageDictionary storyOutline, endStoryOutline;

    // The battle
    std::string BG;
    std::vector<MapPoint> pointObject;
    int maxTurn = 3600;  // the time limit in ticks of 1/60 second
    bool noHeroine = false, forceBattle = false, cantRetreat = false;
    bool canSupport = false, canAutoNext = false, canBattleInMemory = false;
    int teamCostMax = -1;
    std::string script;
    std::vector<int> globalBuff;
    std::vector<WinCondition> winType;
    std::vector<int> winParam1, winParam2, winParam3;  // the third also serves all later conditions
    std::vector<StarCondition> starType;
    std::vector<int> starParam1, starParam2, starParam3;
    std::string winResultPrefab_bundle, winResultPrefab_asset;
    std::string loseResultPrefab_bundle, loseResultPrefab_asset;
    int width = 4, height = 3;
    std::vector<int> terrain = {0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1, 0};  // above 0: a road

    // Cost and rewards: a gift for each star, and the loot that may drop
    int cost = 0;
    bool canRecoverPlayLogLimit = false, canRecover = false;
    MapSpeedBattleType mapSpeedBattleType = MapSpeedBattleType::None;
    int id_gift1 = 0, rare_gift1 = 0, limit_gift1 = 0, buildID_gift1 = 0, amount_gift1 = 0;
    int id_gift2 = 0, rare_gift2 = 0, limit_gift2 = 0, buildID_gift2 = 0, amount_gift2 = 0;
    int id_gift3 = 0, rare_gift3 = 0, limit_gift3 = 0, buildID_gift3 = 0, amount_gift3 = 0;
    int id_loots1 = 0, rare_loots1 = 0, limit_loots1 = 0, buildID_loots1 = 0, amount_loots1 = 0;
    int id_loots2 = 0, rare_loots2 = 0, limit_loots2 = 0, buildID_loots2 = 0, amount_loots2 = 0;
    int id_loots3 = 0, rare_loots3 = 0, limit_loots3 = 0, buildID_loots3 = 0, amount_loots3 = 0;
    int id_loots4 = 0, rare_loots4 = 0, limit_loots4 = 0, buildID_loots4 = 0, amount_loots4 = 0;
    int id_loots5 = 0, rare_loots5 = 0, limit_loots5 = 0, buildID_loots5 = 0, amount_loots5 = 0;
    int id_loots6 = 0, rare_loots6 = 0, limit_loots6 = 0, buildID_loots6 = 0, amount_loots6 = 0;
    int id_loots7 = 0, rare_loots7 = 0, limit_loots7 = 0, buildID_loots7 = 0, amount_loots7 = 0;
    int id_loots8 = 0, rare_loots8 = 0, limit_loots8 = 0, buildID_loots8 = 0, amount_loots8 = 0;
    int id_loots9 = 0, rare_loots9 = 0, limit_loots9 = 0, buildID_loots9 = 0, amount_loots9 = 0;
    int id_loots10 = 0, rare_loots10 = 0, limit_loots10 = 0, buildID_loots10 = 0, amount_loots10 = 0;

    // Kept for the server and for other editions
    std::string BattleBG = "2", bgm;
    int field = 0, Time = 0;
    std::vector<BattleEvent> mapEvent;
    bool canRevive = false;
    int experience = 0, cardExperience = 0;

    // Filled by AutoSetup
    std::vector<std::vector<int>> _winParam;  // by condition
    std::vector<Stuff> gift, loots;

    void AutoSetup();

    std::string teamType() const { return _teamType.empty() ? "normal" : _teamType; }
    void SetTeamType(std::string value) { _teamType = std::move(value); }

    std::string GetName() const;
    std::string GetSubName() const;
    std::string GetInfo() const;
    std::string GetStrategyHint() const;
    std::string GetOutline(bool isEnd) const;
    bool GetSprite(engine::Sprite* sprite) const;

    // Locks, stars, cost and plays (QuestRules.cpp)
    bool CanOpenQuest(const QuestProgress* progress = nullptr, bool checkCard = false) const;
    bool IsPassedThisQuest(const QuestProgress* progress = nullptr) const;
    bool IsGotStar(int idx, const QuestProgress* progress = nullptr) const;
    void GetOneNoPassedID(const QuestProgress* progress, int& noPassedArea, int& noPassedQuest) const;
    void GetLockStatus(std::string& lockReason, bool& isLock) const;
    int GetCost(bool& hasBenefit) const;
    int GetPlayLogLimit() const override;
    bool IsContainedLoot(int targetID) const;

    // The conditions as the player reads them; "" beyond the last (QuestConditionTexts.cpp)
    std::string GetWinConditionInfo(int idx) const;
    std::string GetStarConditionInfo(int idx) const;
    const std::vector<int>* GetStarCondition(int idx) const;  // its parameters

    // The units (QuestPoints.cpp)
    bool hasBattle() const { return !pointObject.empty(); }
    bool hasBoss() const;
    bool IsGvGBattle() const;
    int BattleCount() const;
    bool IsEnemyWave() const;
    bool MyTeamHasMultiWave() const;
    // The wave of each place of the player's team; none if all are in the first.
    std::optional<std::vector<int>> GetMyTeammateWave() const;
    std::vector<int> GetMembers(PointType pointType) const;
    int GetPointCount(PointType pointType) const;
    bool IsRolePlay() const;  // the quest fixes every unit
    bool IsBossQuest() const;

    // The grid (QuestPoints.cpp)
    bool HasRoad(int index) const;
    bool HasRoad(int x, int y) const { return GetGridTypeID(x, y) > 0; }
    int GetGridTypeID(int x, int y) const;
    void GetPositionByIdx(int index, int& x, int& y) const;
    const MapPoint* GetPoint(int index) const;
    const MapPoint* GetPoint(int x, int y) const;
    PointType GetPointType(int index) const;
    bool HasPoint(int index) const { return GetPoint(index); }
    bool HasPoint(int x, int y) const { return GetPoint(x, y); }

  private:
    std::string _teamType;
    std::vector<std::vector<int>> _starParam;

    FIELDS(BattleMapInformation, PlayLogLimit, areaID, questID, subName, questName, questInfo, previewTeamBG,
           BattleBG, BG, bgm, field, width, height, terrain, mapEvent, Time, maxTurn, pointObject, nextArea,
           noHeroine, preBattle, ownCardID, ownCardLevel, ownCardKizuna, ownCardRare, displayRule,
           showSkipPoPUP, isPureStory, story, storyTag, storyTag_end, storyOutline, endStory, endStoryOutline,
           forceBattle, cantRetreat, dateBegin, dateEnd, weekdays, hourBegin, hourEnd, winType, winParam1,
           winParam2, winParam3, cost, level, canRevive, experience, cardExperience, teamCostMax,
           (teamType, teamType, SetTeamType), starType, starParam1, starParam2, starParam3, id_gift1,
           rare_gift1, limit_gift1, buildID_gift1, amount_gift1, id_gift2, rare_gift2, limit_gift2,
           buildID_gift2, amount_gift2, id_gift3, rare_gift3, limit_gift3, buildID_gift3, amount_gift3,
           id_loots1, rare_loots1, limit_loots1, buildID_loots1, amount_loots1, id_loots2, rare_loots2,
           limit_loots2, buildID_loots2, amount_loots2, id_loots3, rare_loots3, limit_loots3, buildID_loots3,
           amount_loots3, id_loots4, rare_loots4, limit_loots4, buildID_loots4, amount_loots4, id_loots5,
           rare_loots5, limit_loots5, buildID_loots5, amount_loots5, id_loots6, rare_loots6, limit_loots6,
           buildID_loots6, amount_loots6, id_loots7, rare_loots7, limit_loots7, buildID_loots7, amount_loots7,
           id_loots8, rare_loots8, limit_loots8, buildID_loots8, amount_loots8, id_loots9, rare_loots9,
           limit_loots9, buildID_loots9, amount_loots9, id_loots10, rare_loots10, limit_loots10,
           buildID_loots10, amount_loots10, canRecoverPlayLogLimit, mapSpeedBattleType, canRecover, mapX,
           mapY, cardID, atlasName, iconName, filter, strategyHint, canSupport, canAutoNext,
           winResultPrefab_bundle, winResultPrefab_asset, loseResultPrefab_bundle, loseResultPrefab_asset,
           isAdult, script, globalBuff, canBattleInMemory, previewTexture)
};

// The quests of one map file at a time; a look-up loads the file of its area. Names, lock reasons and task
// texts look up other areas and so replace what GetTable() refers to: walk the list that GetDataInfos gives.
class BattleMapData : public MasterTable<BattleMapData, BattleMapInformation> {
  public:
    using Quest = Row<BattleMapInformation>;
    using Quests = Rows<BattleMapInformation>;
    using MapSpeedBattleType = ::MapSpeedBattleType;

    static constexpr auto fileName = "Map";
    static constexpr auto reportUnreadable = engine::logWarning;

    // The map that the table holds; "" if none, or if the server has overwritten part of it.
    static inline std::string markMapName;

    // False for a text that can't be read.
    static bool SetDataInfo(const std::optional<std::string>& json);
    static bool SetOneDataInfo(const std::string& overwriteData);

    // A map file is parsed once and kept until ForgetMaps.
    static void LoadMap(const std::string& mapName);
    static void ForgetMaps();

    // A caller that has the area's row passes it.
    static Quests GetDataInfos(int areaID, const BattleAreaInformation* areaInfo = nullptr);
    static Quest GetDataInfo(int areaID, int questID, const BattleAreaInformation* areaInfo = nullptr);
    static Quest GetDataInfo_FirstQuest(int areaID, const BattleAreaInformation* areaInfo = nullptr);
    static std::string GetQuestName(int areaID, int questID);
    static Quest GetFirstMatchFilterQuest(int filter, const Quests& list);
    static std::vector<int> GetMapFilterList(const Quests& list);

    // (QuestRules.cpp)
    static bool IsAvailableQuest(int areaID, int questID);
    static bool IsQuestAdault(int areaID, int questID, const BattleAreaInformation* areaInfo = nullptr);
    static bool IsLeftOutOfEdition(int areaID, int questID);  // such a quest is nobody's prerequisite
    static bool IsPreBattleeAllPassed(const PreBattle& preBattle, const QuestProgress* progress = nullptr);
    // The first quest still to pass, or -1 and -1.
    static void GetOneNoPassedID(const QuestProgress* progress, const PreBattle& preBattle, int& noPassedArea,
                                 int& noPassedQuest);
    // The latest open quests, then the earliest locked ones.
    static Quests GetSortedQuestForSpeedAccess(const Quests& allQuests, int displayLimit);

  private:
    static std::optional<Quests> readQuests(const std::optional<std::string>& json);
    static bool loadArea(int areaID, const BattleAreaInformation* areaInfo);
    static void linkPastAdultQuests(int areaID);

    std::unordered_map<std::string, Quests> parsedMaps;
};
