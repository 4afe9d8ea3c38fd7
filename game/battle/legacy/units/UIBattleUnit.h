#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/client/BorrowedWidgets.h"
#include "game/battle/legacy/rules/Units.h"

namespace engine {
class Grid;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine
class ActionObject;
class Actor3D;
class BuffObject;
class MyUnitSprite;
class TargetToken;
class UIBattleShield;
class UIBattleStatus;

// A combatant on the field of the turn-based battle: its picture, its values, its voice and its movements.
// The template may leave out any part, and the empty screen's leaves out all.
//
// UIBattleUnit.cpp holds the registry and what is shown, UIBattleUnitMoves.cpp the movements and voices.
class UIBattleUnit : public engine::Component, public CombatantWidget {
  public:
    using Unit = TurnRules::Unit;

    static inline std::vector<engine::Ref<UIBattleUnit>> List;

    Unit Data;
    bool canCastUltimateSkill = false;  // as the turn began
    engine::Ref<MyUnitSprite> Sprite;

    static UIBattleUnit* AddUnit(UIBattleUnit& module, engine::Object* position, Unit btData);
    static UIBattleUnit* FindUnit(const Unit& bu);
    static void RemoveDeadUnit(int team);
    static void RemoveStageUnit();
    static void ResetList() { List.clear(); }  // destroys nothing

    // The row of the skin that the unit's card wears, or else its own.
    static Row<CardInformation> LookOf(const BattleUnitData& unit);
    static void ShowPortrait(MyUnitSprite& picture, const BattleUnitData& unit);

    Unit GetUnitData() const override { return Data; }
    void SetName(const std::string& name);  // also the id by which a tutorial finds its button
    glm::vec3 Place() const;
    glm::vec3 PlaceOfBuffs() const;

    bool DoDamage(double dmg);  // true if it was revived
    void DoBuffDamage(double dmg);
    void DoCharge(int mp);
    void LoseMPAndBuffs();
    void SetHP1() { Data->hp = 1; }
    void RefreshBuff();
    void OnSelect();

    void BeginAction();
    // The first gives the picture's scale, which the second restores.
    engine::Routine<glm::vec3> Lunge(TurnRules::Skill sdo);
    engine::Routine<> ReturnToRest(glm::vec3 originScale);
    void IdleAnimation();
    void Shake(float seconds, float radius);
    engine::Routine<> Flinch();
    void Sink(float seconds);

    void PlayCVSkill() { PlayVoice("voice-05"); }
    void PlayCVAttack();
    void PlayCVWound();
    void PlayCVDead() { PlayVoice("voice-06"); }

    void frame() override;
    void destroyed() override;

  private:
    void UpdateOneTime();
    void ShowBorder();
    void ShowPicture();
    void ShowBars();
    void ShowShield();
    void ShowFallen();
    bool CanBeChosen() const;
    engine::Routine<> WaitForImpact(TurnRules::Skill sdo);
    void PlayVoice(const std::string& name) const;

    engine::Ref<engine::Sprite> Elemental, Border;
    engine::Ref<engine::Label> NameLabel, TitleLabel, HP, Lv;
    engine::Ref<engine::ProgressBar> HPBar, MPBar;
    engine::Ref<engine::Object> MpFull;
    engine::Ref<engine::Grid> Buffs;
    engine::Ref<::TargetToken> TargetToken;
    engine::Ref<BuffObject> buffObj;
    engine::Ref<UIBattleShield> Shield;
    engine::Ref<ActionObject> actionObject;
    engine::Ref<engine::Object> Actor3DRoot;
    engine::Ref<::Actor3D> Actor3D;
    engine::Ref<UIBattleStatus> StatusPanel;
    bool isInitialize = false;  // its figure has a depth of its own

    FIELDS(UIBattleUnit, Component, Sprite, Elemental, Border, NameLabel, TitleLabel, HP, Lv, HPBar, MPBar,
           MpFull, Buffs, TargetToken, buffObj, Shield, actionObject, Actor3DRoot)
    ACTIONS(OnSelect, SetHP1)
};
