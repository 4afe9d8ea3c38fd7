/*
 * Builds the text by which commands are sorted; an overwriteUID takes precedence.
 */
#include "game/shell/CommandData.h"

#include "engine/base/Text.h"
#include "game/masterdata/quests/ExpeditionData.h"

std::string CommandData::GetUID() const {
    if (!overwriteUID.empty()) return overwriteUID;
    const auto uid = [this](int first, int second) {
        // Zero padding makes text order follow number order: type 7 with 12 and 3 gives
        // "007_000012_003".
        return engine::compose("{0:000}_{1:000000}_{2:000}", static_cast<int>(type), first, second);
    };
    if (type == CommandType::EXPEDITION && param1 != -1)
        if (const auto expedition = ExpeditionData::GetDataInfo(param1))
            return uid(expedition->isEternal ? 0 : 1, expedition->id);
    return uid(param1, param2);
}
