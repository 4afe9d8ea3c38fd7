/*
 * Selects the rows that aren't marked invisible and whose viewing window holds the server's time,
 * read once per call.
 */
#include "game/masterdata/features/TaskGroupData.h"

Rows<TaskGroupInformation> TaskGroupData::GetDataInfos_active() {
    const engine::DateTime now = foundationHooks.serverTime();
    return selectRows(
        [&](const Information& group) { return !group.invisible && group.viewTime().IsInTime(now); });
}
