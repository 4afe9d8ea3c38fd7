#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/battle/core/BattleLog.h"
#include "game/battle/core/BattleReplayLog.h"
#include "game/battle/core/MopupInfomation.h"
#include "game/battle/core/OverwriteMapResult.h"

enum class BATTLE_RESULT { NONE = -1, RETREAT = 0, LOSE = 1, WIN = 2 };
ENUM_NAMES(BATTLE_RESULT, NONE, RETREAT, LOSE, WIN)

enum class BATTLE_MODE { DEFAULT = 0, REPLAY = 1, PRACTICE = 2, MEMORY = 3 };
ENUM_NAMES(BATTLE_MODE, DEFAULT, REPLAY, PRACTICE, MEMORY)

// All that a battle starts from. What a starter leaves out is as if no battle had been before.
struct BattleStart {
    int areaID = -1;
    int questID = -1;
    std::string type = {};
    int teamID = 0;
    std::string supporterUID = {};
    std::string enemyUID = {};
    std::shared_ptr<APIData::OverwriteMapResult> overwriteRes = {};  // the server's own version of the quest
    int randomSeed = 0;                                              // the server's answer may bring it later
    BATTLE_MODE battleMode = BATTLE_MODE::DEFAULT;
    std::shared_ptr<BattleLog> replayRawData = {};
    bool isLobbyMode = false;
    bool isEnteringBattle = false;
};

// The battle that is being prepared, fought or reported. Whoever starts a battle calls Start, the battle is
// built from this and writes its outcome into it, and the lobby reads what is left.
class BattleDataCache {
  public:
    // How a combatant left the battle.
    struct PointData {
        int id = 0;  // of the card
        int team = 0;
        int hp = 0;
        int maxHP = 0;
        std::string assetID;
        int wave = 0;
        int battle = 0;

        FIELDS(PointData, void, id, team, hp, maxHP, assetID, wave, battle)
    };

    // The battle to come or running.
    static inline bool isEnteringBattle = false;
    static inline int randomSeed = 0;
    static inline int areaID = -1;
    static inline int questID = -1;
    static inline int teamID = 0;
    static inline std::string supporterUID;
    static inline std::string enemyUID;
    static inline bool isOverwriteRes = false;
    static inline std::shared_ptr<APIData::OverwriteMapResult> overwriteRes;
    static inline std::vector<ServerAPI::MopupInfomation> mopupInfoList;
    static inline BATTLE_MODE battleMode = BATTLE_MODE::DEFAULT;
    static inline std::shared_ptr<BattleLog> replayRawData;  // the record that a replay shows
    static inline bool isLobbyMode = false;  // a preview in a lobby screen, unknown to the server
    static inline bool isMapOpening = false;

    // Its outcome and records.
    static inline BATTLE_RESULT result = BATTLE_RESULT::NONE;
    static inline std::vector<int> starType;
    static inline std::vector<PointData> restPoint;
    static inline std::shared_ptr<BattleReplayLog> battleReplayLog = std::make_shared<BattleReplayLog>();
    static inline std::string battleLog;
    static inline double battleTime = 0;

    // The last one, for the way back to where it was started.
    static inline std::string lastType;
    static inline int lastAreaID = -1;
    static inline int lastQuestID = -1;
    static inline BATTLE_MODE lastBattleMode = BATTLE_MODE::DEFAULT;
    static inline bool alreadyPassedBattleBeforEnter = false;
    static inline std::vector<std::string> cardList;
    static inline bool noMoreAutoNext = false;
    static inline int autoContinuousCounter = 0;

    // "normal" when none was set.
    static std::string type() { return _type.empty() ? "normal" : _type; }
    static void SetType(std::string value) { _type = std::move(value); }
    static bool IsPvP() { return _type == "playercpu"; }
    static bool Is3v3() { return _type == "player3v3"; }
    static bool replayMode() { return battleMode == BATTLE_MODE::REPLAY; }

    // Forgets the battle before. What leads the player back or on stays: `isMapOpening`, `cardList`,
    // `noMoreAutoNext`, `autoContinuousCounter` and the last battle.
    static void Start(BattleStart battle);
    // Forgets the battle; its outcome stays.
    static void ClearSetting();
    // When the battle is over: makes it the last one.
    static void KeepAsLast();
    static void ClearLastCache();
    static bool IsLastBattle(int area, int quest) { return area == lastAreaID && quest == lastQuestID; }

  private:
    static inline std::string _type;
};
