// How far the player has come, as the lobby's rules ask it.
#pragma once

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/quests/MainInfo.h"
#include "game/userdata/ClientData.h"

namespace Progress {

inline bool HasPassedMainQuest(int questID) {
    return ClientData::instance().IsPassedBattle(MainInfo::areaID(), questID);
}

inline bool IsTutorialOver() {
    return ClientData::instance().HasFlag(ProjectConfig::TUTORIAL_FLAG_END);
}

// After the third quest nothing goes on until the player has confirmed name and looks.
inline bool IsFirstProfileDue() {
    const auto& profile = ClientData::instance().myProfilePrivate;
    return profile && !profile->isChangedProfileFirst && HasPassedMainQuest(3);
}

}  // namespace Progress
