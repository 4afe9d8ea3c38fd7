#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Grid;
class Label;
}  // namespace engine
class BattleBuff;
class BattleUnitData;

// The values and buffs of one unit, as they were when it was opened.
class InfoPanel : public engine::Component {
  public:
    void Open(const BattleUnitData& data);
    void Close();

  private:
    void ShowValues(const BattleUnitData& data);
    void ListBuffs(const BattleUnitData& data);

    engine::Ref<engine::Label> Lv, Name, HP, MP, ATK, DEF, MAG, MDEF, AGI, DEX, CRI, FLEE;
    engine::Ref<engine::Grid> grid;
    engine::Ref<BattleBuff> rowTemplate;
    std::vector<engine::Ref<BattleBuff>> Buffs;

    FIELDS(InfoPanel, Component, Lv, Name, HP, MP, ATK, DEF, MAG, MDEF, AGI, DEX, CRI, FLEE, grid,
           (template, rowTemplate))
    ACTIONS(Close)
};
