#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/cards/AbilityStatus.h"

// A stat block per step of a curve that two numbers name.
class CurveAbilityInformation : public AbilityStatus::ForInt {
  public:
    int type1 = 0;
    int type2 = 0;
    int ordinal = 0;

    const AbilityStatus::ForInt& GetAbility() const { return *this; }
    using AbilityStatus::ForInt::GetAbility;

    FIELDS(CurveAbilityInformation, AbilityStatus::ForInt, type1, type2, ordinal)
};

class CurveAbilityData : public MasterTable<CurveAbilityData, CurveAbilityInformation> {
  public:
    static constexpr auto fileName = "CurveAbility.json";

    static Rows<CurveAbilityInformation> GetDataInfos(int type1, int type2);
    static Row<CurveAbilityInformation> GetDataInfo(int type1, int type2, int ordinal);

  private:
    void loaded() override;

    // Equipment asks for its curve again and again while lists are sorted.
    std::unordered_map<int, Rows<CurveAbilityInformation>> rowsOfType1;
};
