#pragma once

#include <string>

#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/records/QuestProgress.h"

struct QuestNames {
    std::string area, quest;
};

// Collects why an area or a quest is locked, a line for each reason.
struct LockReasons {
    std::string text;
    bool isLock = false;

    void add(const std::string& reason);
    void addUnlessInTime(const TimeWindow& window);
    void addPrerequisite(const PreBattle& preBattle, const QuestNames& names);
};
