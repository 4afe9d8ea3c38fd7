/*
 * Prices the next quick exploration from a point row, whose value is either the cost itself or,
 * under the rule "curve", the id of the curve to read.
 */
#include "game/lobby/rules/QuickGamePrice.h"

#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/userdata/ClientData.h"

int GetCurrentQuickGameConsumeValue(Row<DefPointInformation> pointInfo, int recoverTimes,
                                    const std::string& playLogKey) {
    if (!pointInfo) pointInfo = DefPointData::GetDataInfo(DefPointType::sp_quickidlegame);
    if (!pointInfo) return 0;
    if (pointInfo->consume_rule != "curve") return pointInfo->consume_value;
    if (recoverTimes == -1 && !playLogKey.empty())
        recoverTimes = ClientData::instance().GetPlayLogCount(playLogKey);
    // Steps count from the next use: after 2 uses step 3 is read, and a step that is not found
    // gives 0.
    const auto step = CurveData::GetDataInfo(pointInfo->consume_value, recoverTimes + 1);
    return step ? step->param : 0;
}
