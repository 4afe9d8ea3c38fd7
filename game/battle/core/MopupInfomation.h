#pragma once

#include "game/masterdata/MasterTable.h"

class BattleMapInformation;

namespace ServerAPI {

// A quest that is to be settled without a fight, and how often.
struct MopupInfomation {
    Row<BattleMapInformation> questInfo;
    int counter = 0;
};

}  // namespace ServerAPI
