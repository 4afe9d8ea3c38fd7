/*
 * Finds the row that hides or shows a lobby button, after adapting the key to the edition and the
 * platform.
 */
#include "game/masterdata/features/InvisibleButtonData.h"

#include "engine/base/Device.h"
#include "game/masterdata/config/EditionKey.h"

Row<InvisibleButtonInformation> InvisibleButtonData::GetDataInfo(const std::string& key) {
    // The "$" stays in front of the platform name, so the keys in the table must contain it too.
    const std::string fullKey = engine::replaceAll(EditionKey(key), "$", "$" + engine::device().platformName);
    auto row = firstRow([&](const Information& row) { return row.key == fullKey; });
    if (!row) engine::logWarning("Missing InvisibleButtonData Information: " + fullKey);
    return row;
}
