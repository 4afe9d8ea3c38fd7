#include "game/masterdata/records/Expedition.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/quests/ExpeditionData.h"

int Expedition::GetAccumulateMaxCount() const {
    Row<ExpeditionInformation> info = ExpeditionData::GetDataInfo(id);
    // From a base of 0 only the values of the benefits count, not their rates.
    int extra = player().CalculateBenefit(0, "times", "expedition", id, -1).value_or(0);
    return (info ? info->GetAccumulatedMax() : 0) + extra;
}
