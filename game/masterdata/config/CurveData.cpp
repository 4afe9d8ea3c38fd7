/*
 * Finds the steps of a numbered curve by searching the table on each call. A missing single step
 * is logged and still returned as null, so callers have to check.
 */
#include "game/masterdata/config/CurveData.h"

Rows<CurveInformation> CurveData::GetDataInfos(int type) {
    return selectRows([&](const CurveInformation& row) { return row.type == type; });
}

Row<CurveInformation> CurveData::GetDataInfo(int type, int ordinal) {
    Row<CurveInformation> row =
        firstRow([&](const CurveInformation& row) { return row.type == type && row.ordinal == ordinal; });
    if (!row)
        engine::logWarning(
            engine::compose("Missing CurveData Information. type:{0}, ordinal:{1}", type, ordinal));
    return row;
}
