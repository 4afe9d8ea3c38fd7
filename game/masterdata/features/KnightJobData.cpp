/*
 * Answers whether a guild position may perform an action, by looking for the position in the
 * action's row. Both the permission checks and the warning lookups go through rowOf.
 */
#include "game/masterdata/features/KnightJobData.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/records/UserInfo.h"

Row<KnightJobInformation> KnightJobData::rowOf(KnightJob job) {
    return firstRow([&](const Information& row) { return row.job == job; });
}

Row<KnightJobInformation> KnightJobData::rowOrWarning(KnightJob job, const engine::Value& shownAs) {
    return orWarning(rowOf(job), "Missing KnightJobData Information, job({0})", shownAs);
}

// Uses rowOf and not rowOrWarning, so an action without a row is refused silently.
bool KnightJobData::CheckPermission(KnightPosition permission, KnightJob job) {
    const Row<Information> row = rowOf(job);
    return row && isAmong(permission, row->position);
}

// Without a profile the player counts as Undefined, which passes only if the row lists that
// position.
bool KnightJobData::CheckPermission(KnightJob job) {
    const auto profile = player().profile();
    return CheckPermission(profile ? profile->knightPosition : KnightPosition::Undefined, job);
}
