/*
 * Shows an amount held beside its limit. Setup stores kind and amount, and RefreshUI works out the
 * limit anew each time, so it can be called again by itself.
 */
#include "game/equipment/list/HoldingNumber.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

namespace {

// Room for pieces comes from the player's capacity; other kinds read a configuration key built
// from the enum name, such as max_size_gift.
int RoomFor(HoldingNumber::Type type) {
    if (type == HoldingNumber::Type::equipment) return AssetCapacity::maxsize_equip();
    if (type == HoldingNumber::Type::isntEquipment) return AssetCapacity::maxsize_isntEquip();
    return ConfigIntData::GetConfig("max_size_" + engine::enumName(type));
}

}  // namespace

void HoldingNumber::Setup(Type type, int held) {
    holdingType = type;
    size = held;
    RefreshUI();
}

void HoldingNumber::RefreshUI() {
    max = RoomFor(holdingType);
    // Friends get the VIP bonus on top. Since max was just reset, repeated refreshes don't add it
    // up.
    if (holdingType == Type::friend_now)
        max += VIP::GetVIPParam(*ClientData::instance().myProfile, VIPCurveData::TYPE::FriendLimit).param1;
    if (title) title->setText(Caption::Get("2_lobby_size_" + engine::enumName(holdingType)));
    OptionalWidgets::Write(sizeLabel, std::to_string(size));
    OptionalWidgets::Write(maxLabel, std::to_string(max));
}
