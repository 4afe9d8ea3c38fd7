/*
 * Finds guild emblems and backgrounds. A single row needs id and type together, as main 1 and
 * background 1 are different rows; only that search warns when it finds nothing.
 */
#include "game/masterdata/features/KnightFlagData.h"

Row<KnightFlagInformation> KnightFlagData::GetDataInfo(int id, KnightFlagType type) {
    return orWarning(firstRow([&](const Information& row) { return row.id == id && row.type == type; }),
                     "Missing KnightFlagData Information, id({0}), type({1})", id, type);
}

Rows<KnightFlagInformation> KnightFlagData::GetDataInfos(KnightFlagType type) {
    return selectRows([&](const Information& row) { return row.type == type; });
}
