#include "game/masterdata/config/VIPCurveData.h"

Rows<VIPCurveInformation> VIPCurveData::GetDataInfos(TYPE type) {
    return selectRows([&](const VIPCurveInformation& row) { return row.type == static_cast<int>(type); });
}

Row<VIPCurveInformation> VIPCurveData::GetDataInfo(TYPE type, int ordinal) {
    Row<VIPCurveInformation> row = firstRow([&](const VIPCurveInformation& row) {
        return row.type == static_cast<int>(type) && row.ordinal == ordinal;
    });
    if (!row)
        engine::logWarning(engine::compose("Missing CurveData Information. type:{0}, ordinal:{1}",
                                           static_cast<int>(type), ordinal));
    return row;
}

Rows<VIPCurveInformation> VIPCurveData::GetDataInfoByLevel(int ordinal) {
    return selectRows([&](const VIPCurveInformation& row) { return row.ordinal == ordinal; });
}
