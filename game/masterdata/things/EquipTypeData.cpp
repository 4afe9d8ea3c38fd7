/*
 * Selects equipment types by their isntEquipment flag, as rows or just as ids; despite its name,
 * GetNotEquipmentID returns ordinary types for false.
 */
#include "game/masterdata/things/EquipTypeData.h"

Rows<EquipTypeInformation> EquipTypeData::GetDataInfos(bool isntEquipment) {
    return selectRows([&](const EquipTypeInformation& row) { return row.isntEquipment == isntEquipment; });
}

std::vector<int> EquipTypeData::GetNotEquipmentID(bool isntEquipment) {
    std::vector<int> ids;
    for (const Row<EquipTypeInformation>& row : GetDataInfos(isntEquipment)) ids.push_back(row->id);
    return ids;
}
