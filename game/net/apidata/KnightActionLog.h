#pragma once

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Dictionary.h"
#include "game/masterdata/records/KnightPosition.h"

// A line of the log of what happened in the guild.
class KnightActionLog {
  public:
    std::string actionType;  // ends the caption key "2_lobby_knight_log_"
    std::string UID;         // who acted
    std::string targetUID;
    std::vector<std::string> targetUIDList;
    int contribution = 0;
    KnightPosition knightPosition = KnightPosition::Undefined;
    engine::DateTime createdAt;
    engine::Dictionary<std::string, std::string> nameLibrary;  // the names of these players, by id

    // In UTC, so that lines keep their order when the clock is put back.
    std::string uuid() const { return engine::formatDate(createdAt.inZone(0), "yyMMddHHmmss"); }

    FIELDS(KnightActionLog, void, actionType, UID, targetUID, targetUIDList, contribution, knightPosition,
           createdAt, nameLibrary)
};
