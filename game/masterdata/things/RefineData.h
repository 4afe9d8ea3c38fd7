#pragma once

#include <vector>

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/records/Stuff.h"

// The materials of one upgrade, from one level to the next. The ids 1 to 4 stand for materials that the
// upgraded thing names.
class RefineInformation {
  public:
    int type = 0;
    double probability = 0;
    int enhanceValue = 0;
    int id_require1 = 0, amount_require1 = 0;
    int id_require2 = 0, amount_require2 = 0;
    int id_require3 = 0, amount_require3 = 0;
    int id_require4 = 0, amount_require4 = 0;
    int id_require5 = 0, amount_require5 = 0;
    int id_require6 = 0, amount_require6 = 0;

    std::vector<Stuff> GetAllRequire() const;

    FIELDS(RefineInformation, void, type, probability, enhanceValue, id_require1, amount_require1,
           id_require2, amount_require2, id_require3, amount_require3, id_require4, amount_require4,
           id_require5, amount_require5, id_require6, amount_require6)
};

// The price list of every upgrade.
class RefineData : public MasterTable<RefineData, RefineInformation> {
  public:
    static constexpr auto fileName = "Refine.json";

    static Rows<RefineInformation> GetDataInfo(int type);
    static Row<RefineInformation> GetDataInfo(int type, int enhanceValue, bool showWarning);
    static int GetEnhanceMax(int type);

    // The materials that lift `target` from level `enhanceValue`; empty if there is no such upgrade. `builds`
    // are the ids of the target's two builds, prefix first.
    static std::vector<Stuff> GetRefineRequire(
        const SerialDataInfo& target, int type, int enhanceValue, const std::vector<int>& builds = {},
        const engine::Dictionary<int, int>* overwriteExtraIDs = nullptr);
    // Those of a price that belongs to no upgraded thing: nothing names what a placeholder stands for.
    static std::vector<Stuff> GetRefineRequire(int type, int enhanceValue);

    // Whether the upgrade consumes another copy of the thing itself.
    static bool IsRequireHadOwn(int selfID, const std::vector<Stuff>& materials);
};

class RefineTypeAction {
  public:
    // The materials of the first type that the player can afford, and its place in the list. None affordable:
    // nothing, with the last place.
    static std::vector<Stuff> GetReplaceStuff(const std::vector<int>& refineType, int& refineIndex,
                                              int enhanceValue);
};
