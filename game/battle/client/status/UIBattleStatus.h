#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/battle/client/BorrowedWidgets.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// The values of a combatant, each coloured by whether buffs raise or lower it. Templates may leave out any
// widget.
class UIBattleStatus : public engine::Component {
  public:
    glm::vec4 normalColor{1, 1, 1, 1};
    glm::vec4 buffColor{0.5f, 0.5f, 1, 1};
    glm::vec4 nerfColor{1, 0.5f, 0.5f, 1};
    bool refreshOnUpdate = true;
    engine::Ref<CombatantWidget> Unit;  // its data take the place of `data`
    std::shared_ptr<BattleUnitData> data;

    // The heroine's card may also stand in a team, so only the caller can tell whether it is her.
    void Setup(std::shared_ptr<BattleUnitData> data, bool isHeroine = false);
    void Refresh();
    void OnBuffListClick();
    void TextColoring(engine::Label* label, int origin, int value) const;
    void TextColoringD(engine::Label* label, double origin, double value) const;

    void frame() override;

  private:
    void ShowIdentity();
    void ShowRates();
    glm::vec4 ColorOf(double difference) const;

    std::string heroineTitleEmptyKey;
    engine::Ref<engine::Label> level;
    std::string levelFormat = "Lv.{0}";
    engine::Ref<engine::Label> unitName;
    engine::Ref<engine::Sprite> element;
    std::string elem_prefix = "icon_element_";
    engine::Ref<engine::Object> hpObject;
    engine::Ref<engine::Label> hp;
    std::string hpFormat = "{0}/{1}";
    engine::Ref<engine::Label> atk, def, mag, mdef, agi;
    engine::Ref<engine::Label> cri, criReduce, criDmg, criDmgReduce, skillPower, skillPowerReduce,
        damageReduceRate, damageReduceRateReduce, peneration;
    bool showsHeroine = false;

    FIELDS(UIBattleStatus, engine::Component, normalColor, buffColor, nerfColor, refreshOnUpdate,
           heroineTitleEmptyKey, level, levelFormat, unitName, element, elem_prefix, hpObject, hp, hpFormat,
           atk, def, mag, mdef, agi, cri, criReduce, criDmg, criDmgReduce, skillPower, skillPowerReduce,
           damageReduceRate, damageReduceRateReduce, peneration, Unit)
    ACTIONS(Refresh, OnBuffListClick)
};
