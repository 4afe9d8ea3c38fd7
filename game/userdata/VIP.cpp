/*
 * Adds a profile's purchases to the stored VIP_EXP items, looks up a level for the sum on a
 * configured curve, and picks that level's row of parameters.
 */
#include "game/userdata/VIP.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/userdata/ClientData.h"

int VIP::vipCurve() {
    return ConfigIntData::GetConfig("vipExpCurve");
}

int VIP::vipLvMax() {
    return ConfigIntData::GetConfig("vipMaxLevel");
}

// The items are read from ClientData's instance, whatever profile is passed.
int VIP::GetVIPCashier(const UserInfo& profile) {
    return profile.GetAttribute(AttributeKey::Account::totalCashier) +
           ClientData::instance().GetStoredAmount(ItemUsageType::VIP_EXP);
}

int VIP::GetVIPLevel(const UserInfo& profile, int vipCashier) {
    if (vipCashier == -1) vipCashier = GetVIPCashier(profile);
    // The cap comes after the lookup: level 12 on the curve with a vipMaxLevel of 10 gives 10.
    return std::min(ExpCurveData::GetLevelByExp(vipCashier, vipCurve()), vipLvMax());
}

VIP::Param VIP::GetVIPParam(const UserInfo& profile, VIPCurveData::TYPE type) {
    if (Row<VIPCurveInformation> row = VIPCurveData::GetDataInfo(type, GetVIPLevel(profile)))
        return {row->param1, static_cast<float>(row->param2)};
    // With no row, BattleSpeed gets 1 and other types get 0.
    return {0, type == VIPCurveData::TYPE::BattleSpeed ? 1.0f : 0.0f};
}
