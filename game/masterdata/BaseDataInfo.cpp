/*
 * Looks an id up once and casts the row to each kind, so that at most the pointers that fit it are
 * set and the others stay null.
 */
#include "game/masterdata/BaseDataInfo.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"

BaseDataInfo::BaseDataInfo(int id) : originInfo(SerialDataInfo::GetDataInfoByID(id)) {
    cardInfo = std::dynamic_pointer_cast<const CardInformation>(originInfo);
    equipInfo = std::dynamic_pointer_cast<const EquipmentInformation>(originInfo);
    itemInfo = std::dynamic_pointer_cast<const ItemInformation>(originInfo);
}

BaseDataInfo::BaseDataInfo(const Stuff& stuff) : BaseDataInfo(stuff.id) {
    if (stuff.originID <= 0) return;
    // Only card and equipment rows are taken over, so an origin that is an item leaves both origin
    // fields null.
    BaseDataInfo origin(stuff.originID);
    origin_cardInfo = origin.cardInfo;
    origin_equipInfo = origin.equipInfo;
}
