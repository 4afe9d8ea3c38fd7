#pragma once

#include "game/masterdata/MasterTable.h"

// One number per step of a numbered curve: costs that rise with the number of purchases, limits that rise
// with a level.
class CurveInformation {
  public:
    int type = 0;
    int ordinal = 0;
    int param = 0;

    FIELDS(CurveInformation, void, type, ordinal, param)
};

class CurveData : public MasterTable<CurveData, CurveInformation> {
  public:
    static constexpr auto fileName = "Curve.json";

    static Rows<CurveInformation> GetDataInfos(int type);
    static Row<CurveInformation> GetDataInfo(int type, int ordinal);
};
