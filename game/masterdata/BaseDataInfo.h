#pragma once

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/records/Stuff.h"

// What a serial id stands for, as the row of its kind.
class BaseDataInfo {
  public:
    Row<SerialDataInfo> originInfo;  // of any kind
    Row<CardInformation> cardInfo;
    Row<EquipmentInformation> equipInfo;
    Row<ItemInformation> itemInfo;
    // What a reward was before the server turned it into something else
    Row<CardInformation> origin_cardInfo;
    Row<EquipmentInformation> origin_equipInfo;

    BaseDataInfo() = default;
    explicit BaseDataInfo(int id);
    explicit BaseDataInfo(const Stuff& stuff);
};
