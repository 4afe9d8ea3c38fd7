#pragma once

#include "game/masterdata/MasterTable.h"

// The total experience at which a level of a curve ends.
class ExpCurveInformation {
  public:
    int curve = 0;
    int level = 0;
    int totalExperience = 0;

    FIELDS(ExpCurveInformation, void, curve, level, totalExperience)
};

// Turns total experience into a level and back, for cards, bonds, accounts and whatever else names a curve.
class ExpCurveData : public MasterTable<ExpCurveData, ExpCurveInformation> {
  public:
    static constexpr auto fileName = "ExpCurve.json";

    // In order of experience.
    static const Rows<ExpCurveInformation>& GetDataInfos(int curve);
    static int GetLevelByExp(int totalExp, int curve);
    static int GetTotalExpByLevel(int level, int curve);

    // What was gained inside the level, what the level spans, and the level with the part gained as a
    // fraction. A level of -1 is that of the experience, a curve of -1 is curve 0.
    static int GetExpOfNowLevel(int curve, int experience, int level = -1);
    static int GetExpOfNextLevel(int curve, int experience, int level = -1);
    static double GetNowLevelRatioByExp(int curve, int experience, int level = -1);

  private:
    void loaded() override;

    std::unordered_map<int, Rows<ExpCurveInformation>> curves;
};
