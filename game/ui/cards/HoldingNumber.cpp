/*
 * Shows a count that the caller supplies beside a limit worked out from configuration, the
 * equipment capacity or the VIP level.
 */
#include "game/ui/cards/HoldingNumber.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/effects/SetText.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

namespace {

int RoomFor(HoldingType type) {
    if (type == HoldingType::equipment) return AssetCapacity::maxsize_equip();
    // The enumerator's name is part of the key, as in "max_size_gift", so renaming one changes the
    // lookup.
    const int configured = ConfigIntData::GetConfig("max_size_" + engine::enumName(type));
    const auto& profile = ClientData::instance().myProfile;
    if (type != HoldingType::friend_now || !profile) return configured;
    // Only the present friends get the bonus: 50 configured and 10 from VIP make 60.
    return configured + VIP::GetVIPParam(*profile, VIPCurveData::TYPE::FriendLimit).param1;
}

}  // namespace

void HoldingNumber::Setup(Type type, int held) {
    holdingType = type;
    size = held;
    RefreshUI();
}

void HoldingNumber::RefreshUI() {
    // Worked out again on each refresh, while `size` stays as Setup got it.
    max = RoomFor(holdingType);
    SetText(title, Caption::Get("2_lobby_size_" + engine::enumName(holdingType)));
    SetText(sizeLabel, size);
    SetText(maxLabel, max);
}
