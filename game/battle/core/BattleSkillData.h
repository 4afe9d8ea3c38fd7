#pragma once

#include "engine/base/Fields.h"
#include "game/masterdata/skills/SkillData.h"

class BattleUnitData;

// One skill of a combatant.
class BattleSkillData {
  public:
    int ID = 0;
    int Enhance = 0;  // level, from 0
    int CD = 0;       // turns until it can be used
    double PowerRate = 0;
    Row<SkillInformation> sdo;

    BattleSkillData() = default;
    BattleSkillData(int id, int enhance);

    // A turn has passed.
    void Refresh();
    bool CanUse(const BattleUnitData& data) const;
    bool IsSpecialMove() const { return sdo && sdo->IsSpecialMoveSkill(); }

  private:
    int getID() const { return ID; }
    void setID(int id);  // finds the row, too

    FIELDS(BattleSkillData, void, (ID, getID, setID), Enhance, CD, PowerRate)
};
