/*
 * Works out both limits with one sum; they differ in the configured base and in the expansion
 * count from which the curve applies.
 */
#include "game/userdata/AssetCapacity.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

namespace {

int addedByExpansions(const UserInfo& profile, int firstOrdinal) {
    const int times = profile.GetAttribute(AttributeKey::Account::expandAssetTimes);
    // With firstOrdinal 1, a count of 0 adds nothing; with 0, the curve is asked for its row 0
    // too.
    if (times < firstOrdinal) return 0;
    const auto step =
        CurveData::GetDataInfo(ConfigIntData::GetConfig("expandAsset_curve_eachTime_sizeAdd"), times);
    // The row of the present count gives the whole addition; earlier rows aren't summed.
    return step ? step->param : 0;
}

int capacity(int configured, int firstOrdinal) {
    const int base = configured < 1 ? AssetCapacity::DEFAULT_BASE : configured;
    const std::shared_ptr<UserInfo>& profile = ClientData::instance().myProfile;
    // Without a profile there is neither a VIP level nor a count of expansions to look up.
    if (!profile) return base;
    const int ofVIP = VIP::GetVIPParam(*profile, VIPCurveData::TYPE::EquipLimit).param1;
    return base + std::max(ofVIP, 0) + addedByExpansions(*profile, firstOrdinal);
}

}  // namespace

int AssetCapacity::maxsize_equip() {
    return capacity(ConfigIntData::GetConfig("max_size_equipment"), 1);
}

int AssetCapacity::maxsize_isntEquip() {
    return capacity(ConfigIntData::GetConfig("max_size_isntEquipment"), 0);
}
