/*
 * Reads the upgrade table and turns its rows into lists of materials. A row is found by type and
 * level, its used slots are gathered, and GetRefineRequire replaces the placeholder ids with those
 * of the target and its builds. RefineTypeAction takes another path: it goes through several
 * types, with the ids as the rows have them, and asks the player's stock which price can be paid.
 */
#include "game/masterdata/things/RefineData.h"

#include <algorithm>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/things/BuildData.h"

std::vector<Stuff> RefineInformation::GetAllRequire() const {
    const Stuff slots[] = {{id_require1, amount_require1}, {id_require2, amount_require2},
                           {id_require3, amount_require3}, {id_require4, amount_require4},
                           {id_require5, amount_require5}, {id_require6, amount_require6}};
    // A slot counts as used by its amount, whatever its id. The slot order is kept, because
    // GetRefineRequire numbers the extras by it.
    std::vector<Stuff> filled;
    std::ranges::copy_if(slots, std::back_inserter(filled),
                         [](const Stuff& slot) { return slot.amount != 0; });
    return filled;
}

Rows<RefineInformation> RefineData::GetDataInfo(int type) {
    Rows<RefineInformation> rows = selectRows([&](const RefineInformation& row) { return row.type == type; });
    if (rows.empty()) engine::logWarning("Missing EquipRefine Information: " + std::to_string(type));
    return rows;
}

Row<RefineInformation> RefineData::GetDataInfo(int type, int enhanceValue, bool showWarning) {
    Row<RefineInformation> row = firstRow(
        [&](const RefineInformation& row) { return row.type == type && row.enhanceValue == enhanceValue; });
    if (!row && showWarning)
        engine::logWarning("Missing EquipRefine Information [type]" + std::to_string(type) + " [enhance]" +
                           std::to_string(enhanceValue));
    return row;
}

int RefineData::GetEnhanceMax(int type) {
    // Also the result for a type without rows, after the warning from GetDataInfo.
    int highest = 0;
    for (const Row<RefineInformation>& row : GetDataInfo(type))
        highest = std::max(highest, row->enhanceValue);
    return highest;
}

std::vector<Stuff> RefineData::GetRefineRequire(const SerialDataInfo& target, int type, int enhanceValue,
                                                const std::vector<int>& builds,
                                                const engine::Dictionary<int, int>* overwriteExtraIDs) {
    Row<RefineInformation> row = GetDataInfo(type, enhanceValue, true);
    if (!row) return {};

    // Placeholders 1, 3 and 4 share this counter. Slots with the ids 1, 3, 4 and two builds ask
    // the target for extra 1, the first build for extra 2 and the second for extra 3. A build
    // without a row uses up no number.
    int nextExtra = 1;
    auto idOfMaterial = [&](int id) {
        if (id == 1) return target.GetExtraRequireByCount(nextExtra++, overwriteExtraIDs);
        if (id == 2) return target.id;
        // With fewer than two builds, 3 and 4 fall through to the last line and become -1, which
        // the loop below drops.
        if ((id == 3 || id == 4) && builds.size() >= 2) {
            Row<BuildInformation> build = BuildData::GetDataInfo(builds[id - 3]);
            return build ? build->GetExtraRequireByCount(nextExtra++, overwriteExtraIDs) : -1;
        }
        return id > 1000 ? id : -1;
    };

    std::vector<Stuff> materials;
    for (const Stuff& material : row->GetAllRequire()) {
        int id = idOfMaterial(material.id);
        if (id != -1) materials.emplace_back(id, material.amount);
    }
    return materials;
}

std::vector<Stuff> RefineData::GetRefineRequire(int type, int enhanceValue) {
    SerialDataInfo nothing;
    // Makes placeholder 2 come out as -1, so it drops out of the list.
    nothing.id = -1;
    return GetRefineRequire(nothing, type, enhanceValue);
}

bool RefineData::IsRequireHadOwn(int selfID, const std::vector<Stuff>& materials) {
    return std::ranges::any_of(materials, [&](const Stuff& material) { return material.id == selfID; });
}

std::vector<Stuff> RefineTypeAction::GetReplaceStuff(const std::vector<int>& refineType, int& refineIndex,
                                                     int enhanceValue) {
    refineIndex = -1;
    for (int type : refineType) {
        refineIndex++;
        Row<RefineInformation> row = RefineData::GetDataInfo(type, enhanceValue, true);
        std::vector<Stuff> materials = row ? row->GetAllRequire() : std::vector<Stuff>();
        // all_of is true for an empty list, so without the first test a missing row would pass as
        // affordable.
        bool affordable = !materials.empty() && std::ranges::all_of(materials, [](const Stuff& material) {
            return player().IsItemEnough(material.id, material.amount);
        });
        if (affordable) return materials;
    }
    return {};
}
