#include "game/equipment/list/HoldingNumber.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

void HoldingNumber::Setup(Type type, int held) {
    holdingType = type;
    size = held;
    RefreshUI();
}

void HoldingNumber::RefreshUI() {
    const std::string kind = engine::enumName(holdingType);
    max = holdingType == Type::equipment ? AssetCapacity::maxsize_equip()
                                         : ConfigIntData::GetConfig("max_size_" + kind);
    if (holdingType == Type::friend_now)
        max += VIP::GetVIPParam(*ClientData::instance().myProfile, VIPCurveData::TYPE::FriendLimit).param1;
    if (title) title->setText(Caption::Get("2_lobby_size_" + kind));
    OptionalWidgets::Write(sizeLabel, std::to_string(size));
    OptionalWidgets::Write(maxLabel, std::to_string(max));
}
