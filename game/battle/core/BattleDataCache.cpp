#include "game/battle/core/BattleDataCache.h"

void BattleDataCache::ClearSetting() {
    isEnteringBattle = false;
    areaID = questID = -1;
    _type.clear();
    isOverwriteRes = false;
    overwriteRes = nullptr;
    supporterUID.clear();
    enemyUID.clear();
    teamID = 0;
    starType.clear();
    restPoint.clear();
    battleReplayLog = std::make_shared<BattleReplayLog>();
    battleLog.clear();
    battleTime = 0;
    replayRawData = nullptr;
    battleMode = BATTLE_MODE::DEFAULT;
    noMoreAutoNext = false;
}

void BattleDataCache::ClearLastCache() {
    result = BATTLE_RESULT::NONE;
    lastType.clear();
    lastBattleMode = BATTLE_MODE::DEFAULT;
    alreadyPassedBattleBeforEnter = false;
    lastAreaID = lastQuestID = -1;
    cardList.clear();
}
