#pragma once

#include <vector>

#include "game/masterdata/SerialDataInfo.h"

class EquipTypeInformation : public SerialDataInfo {
  public:
    bool isntEquipment = false;  // listed and counted apart, adds no stats unless asked
    bool isWeapon = false;       // the first one that a card wears gives its weapon model

    FIELDS(EquipTypeInformation, SerialDataInfo, isntEquipment, isWeapon)
};

class EquipTypeData : public MasterTable<EquipTypeData, EquipTypeInformation> {
  public:
    static constexpr auto fileName = "EquipType.json";
    static constexpr auto missingRow = "Missing EquipType Information: {0}";

    static Rows<EquipTypeInformation> GetDataInfos(bool isntEquipment);
    static std::vector<int> GetNotEquipmentID(bool isntEquipment);
};
