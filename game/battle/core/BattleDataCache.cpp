/*
 * Moves the static state from one battle to the next. Start clears the old battle and takes over
 * the new one's settings, KeepAsLast copies what identifies a battle, and ClearLastCache forgets
 * that copy.
 */
#include "game/battle/core/BattleDataCache.h"

void BattleDataCache::Start(BattleStart battle) {
    // ClearSetting resets this flag, so it is saved here and restored afterwards.
    const bool stopsAutoNext = noMoreAutoNext;
    ClearSetting();
    noMoreAutoNext = stopsAutoNext;
    result = BATTLE_RESULT::NONE;

    areaID = battle.areaID;
    questID = battle.questID;
    _type = std::move(battle.type);
    teamID = battle.teamID;
    supporterUID = std::move(battle.supporterUID);
    enemyUID = std::move(battle.enemyUID);
    overwriteRes = std::move(battle.overwriteRes);
    // Derived from the member after the move, so flag and pointer agree.
    isOverwriteRes = overwriteRes != nullptr;
    randomSeed = battle.randomSeed;
    battleMode = battle.battleMode;
    replayRawData = std::move(battle.replayRawData);
    isLobbyMode = battle.isLobbyMode;
    isEnteringBattle = battle.isEnteringBattle;
}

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
    // A new object rather than an emptied one: whoever still holds the old log keeps its contents.
    battleReplayLog = std::make_shared<BattleReplayLog>();
    battleLog.clear();
    battleTime = 0;
    replayRawData = nullptr;
    battleMode = BATTLE_MODE::DEFAULT;
    noMoreAutoNext = false;
}

void BattleDataCache::KeepAsLast() {
    // Through type(), so an unset type is kept as "normal". This must run before ClearSetting,
    // which sets both IDs to -1.
    lastType = type();
    lastAreaID = areaID;
    lastQuestID = questID;
    lastBattleMode = battleMode;
}

void BattleDataCache::ClearLastCache() {
    result = BATTLE_RESULT::NONE;
    lastType.clear();
    lastBattleMode = BATTLE_MODE::DEFAULT;
    alreadyPassedBattleBeforEnter = false;
    lastAreaID = lastQuestID = -1;
    cardList.clear();
}
