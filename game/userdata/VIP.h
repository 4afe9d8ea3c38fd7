#pragma once

#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/records/UserInfo.h"

// The level that purchases earn, and what it grants.
namespace VIP {

struct Param {
    int param1 = 0;
    float param2 = 0;
};

int vipCurve();
int vipLvMax();

int GetVIPCashier(const UserInfo& profile);  // the experience: purchases and the items that count as such
int GetVIPLevel(const UserInfo& profile, int vipCashier = -1);  // -1: with the present experience
Param GetVIPParam(const UserInfo& profile, VIPCurveData::TYPE type);

}  // namespace VIP
