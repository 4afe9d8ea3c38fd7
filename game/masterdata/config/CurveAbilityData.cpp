/*
 * Finds stat blocks by two type numbers, and a single one by its ordinal too. The single lookup
 * goes through groups by type1 that are built after a load; the list query filters the whole table
 * instead.
 */
#include "game/masterdata/config/CurveAbilityData.h"

void CurveAbilityData::loaded() {
    rowsOfType1.clear();
    for (const Row<CurveAbilityInformation>& row : GetTable()) rowsOfType1[row->type1].push_back(row);
}

Rows<CurveAbilityInformation> CurveAbilityData::GetDataInfos(int type1, int type2) {
    return selectRows(
        [&](const CurveAbilityInformation& row) { return row.type1 == type1 && row.type2 == type2; });
}

Row<CurveAbilityInformation> CurveAbilityData::GetDataInfo(int type1, int type2, int ordinal) {
    const auto& curves = GetInstance().rowsOfType1;
    auto curve = curves.find(type1);
    if (curve == curves.end()) return nullptr;
    // The first match in table order wins, and a step that doesn't exist gives null without a
    // warning.
    for (const Row<CurveAbilityInformation>& row : curve->second)
        if (row->type2 == type2 && row->ordinal == ordinal) return row;
    return nullptr;
}
