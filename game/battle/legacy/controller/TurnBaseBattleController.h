#pragma once

#include <deque>
#include <glm/vec4.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Text.h"
#include "engine/scene/Component.h"
#include "game/battle/client/result/BattleSettlement.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/battle/legacy/rules/RecordedCommands.h"
#include "game/battle/legacy/rules/TurnBuffs.h"
#include "game/battle/legacy/rules/TurnLog.h"
#include "game/masterdata/language/Caption.h"

namespace engine {
class Grid;
}
class BattleMapInformation;
class LuaBattleController;
class TurnBaseBattleUIBase;
class UIBattleStart;
class UIBattleUnit;
class UISystem;

// Runs one turn-based battle, the older of the game's two kinds: the one that BattleDataCache describes, or
// the record that it holds. The whole battle is one routine. Every pause is in game time and every chance
// comes from the battle's own generator, so the same seed and commands give the same text log on any screen
// and at any speed.
//
// A unit takes part while it has a widget; those of later waves and sub-battles wait in the list without one.
// The widget of a fallen enemy is destroyed at once, so widgets are tested after every wait.
class TurnBaseBattleController : public engine::Component, public BattleSettlement::Host {
  public:
    using Unit = TurnRules::Unit;
    using Units = TurnRules::Units;
    using Skill = TurnRules::Skill;
    using Widget = engine::Ref<UIBattleUnit>;

    static inline engine::Ref<TurnBaseBattleController> Instance;
    static constexpr float NORMAL_SPEED = 1.5f;

    engine::Ref<TurnBaseBattleUIBase> turnBaseBattleUI;
    engine::Ref<UISystem> systemSetting;  // may be missing
    engine::Ref<engine::Grid> AllyGrid, EnemyGrid;
    engine::Ref<UIBattleUnit> AllyObject, EnemyObject;  // copied for each unit
    engine::Ref<::LuaBattleController> LuaBattleController;
    float amb = 1, ambSpeed = 0.1f;  // the grey of the ambient light, and its change in a second

    Row<BattleMapInformation> map;
    Units ListUnitData;        // in the order of the last sort by agility
    Units OriginListUnitData;  // in the order of placing
    bool isAuto = false, isSpeedUp = false;
    bool IsAutoMode = false;  // no rule reads it
    float PlaySpeed = 1;
    int CurrentEnemyWave = 0, CurrentAllyWave = 0;
    int MaxEnemyWave = 0, MaxAllyWave = 0;
    bool IsGVG = false;               // a relay: one sub-battle after the other
    int CurrentGVGIndex = -1;         // -1 outside a relay
    std::vector<int> GVGResultState;  // by sub-battle: 0 open, 1 won, 2 lost

    void created() override;
    void started() override;
    void frame() override;
    void destroyed() override;

    // -- Controls and look-ups (TurnBaseBattleController.cpp) --
    void ChangeSpeed();
    void ToggleAuto();
    void ToggleAutoMode() { IsAutoMode = !IsAutoMode; }
    void OpenSetting();
    void ShowCommand();
    void CB_ActionEnd() {}
    void HitCallbackByCutscene() {}

    int TurnCount() const { return _TurnCount; }
    static bool CanUseGuildSkill(int areaID);
    static Row<CardInformation> GetSkinInfoOverride(const BattleUnitData& unit);
    static UIBattleUnit* GetUnit(const Unit& unit);
    static bool IsExsistUnit(const Unit& unit) { return GetUnit(unit) != nullptr; }
    Units StandingUnits() const;  // shown and alive, in the order of the list
    Unit FindShownUnit(int hash) const;
    static void RefreshBuffsOf(const Unit& unit);

    // -- The end (TurnBaseBattleControllerEnd.cpp) --
    void RetreatBattle();
    void BackToLobby() { settlement.BackToLobby(); }
    void Lose_ClickCloseCB() { BackToLobby(); }

  private:
    using Routine = engine::Routine<>;
    using LogType = TurnRules::BtLogType;
    using BuffRow = TurnRules::BuffRow;
    using SkillIDs = std::vector<int>;
    struct Attack;

    // -- TurnBaseBattleController.cpp --
    void AdjustSpeed();
    float GetMaxSpeed() const;
    void PlayBGM();
    engine::Object* OpenUI(const std::string& bundleName, const std::string& uiName, bool active);
    bool passivePhaseSortAgi() const;
    Units ShownUnits() const;
    bool HasLiving(int team, int BattleUnitData::* group, int number) const;
    bool IsAllDead(int force) const;
    void SortAGI(Units& listUnit, bool updateQueue);
    void SortQueueAgain();
    Unit TakeFromQueue();
    static void LogBattle(const TurnRules::LogEntry& entry);
    void PrintLog(const std::string& msg, const glm::vec4& color);
    template <class... Arguments>
    void PrintLine(const glm::vec4& color, const std::string& key, const Arguments&... arguments) {
        PrintLog(engine::compose(Caption::Get(key), arguments...), color);
    }
    void LogBuff(LogType type, const std::string& key, const BattleUnitData& unit,
                 const BuffInformation& buff);

    // -- TurnBaseBattleControllerSetUp.cpp --
    void SetUp();
    void SetUpScripts();
    void DressStage();
    void Enlist(const Unit& unit);
    void BindToHosts();
    void AddWidgets(engine::FunctionRef<bool(const BattleUnitData&)> isDue);
    void AddWidget(const Unit& unit);
    void EnemyWaveRefresh();
    void AllyWaveRefresh();
    void RefreshGVGBattle();

    // -- TurnBaseBattleControllerTurns.cpp --
    Routine Logic();
    Routine Opening();
    Routine ShowBanner();
    UIBattleStart* GetBattleStartUI();
    UIBattleStart* GetBattleGVGStartUI();
    void GiveKnightSkills();
    Routine PlayTurn();
    Routine BeginTurn();
    void ArrangeField();
    Routine ApplyBuffEffects(Unit unit);
    Routine MemoryPhase();
    Routine PassivePhase();
    engine::Routine<bool> ActionPhase();
    engine::Routine<bool> ChangeWaves();
    engine::Routine<bool> ChangeSubBattle();
    Routine EndTurn();

    // -- TurnBaseBattleControllerCommands.cpp --
    Routine CommandPhase();
    Routine GuildSkillTutorial();
    Routine AskPlayer();
    Routine WaitForMove(Unit unit);
    int TakeStepsBack();
    void ChooseForTheRest();
    void RecordCommands();
    void ApplyRecord();
    Routine CastGuildSkill();

    // -- TurnBaseBattleControllerActions.cpp --
    engine::Routine<Skill> Act(Unit unit);
    Routine StayHeld(Unit unit, BuffRow buff);
    int AskScript(BattleUnitData& unit);
    Routine Perform(Skill sdo, Unit unit);
    Routine DoAction(Skill sdo, Unit actor, Unit overrideNextTarget, bool isCouner);
    void GiveOwnBuffs(const Unit& actor, const std::vector<int>& buffIDs);
    Routine ShowCutIn(Skill sdo, Unit actor);
    Routine AttackTargets(Skill sdo, Unit actor, Unit overrideNextTarget, bool isCouner, bool isDummyUnit);

    // -- TurnBaseBattleControllerAttack.cpp --
    Routine DoAttack(Unit current, Unit target, Skill sdo, int count, bool isDummyUnit);
    Routine ShowHitEffect(Attack& attack, int count);
    Routine Hit(Attack& attack);
    Routine Miss(Attack& attack);
    Routine Land(Attack& attack, double damage);
    Routine Heal(Attack& attack);
    Routine Hurt(Attack& attack, double damage);
    Routine Drain(Attack& attack, double damage);
    double AmountByScript(const Attack& attack, double amount);
    int SparedByLastStand(const Attack& attack, int dmg);
    void GiveBuffs(const Attack& attack, const std::vector<int>& buffIDs, double rate);
    void TakeBuffs(const Attack& attack);
    Routine Revive(Attack& attack);
    Routine Kill(Attack& attack);
    Routine RemoveEnemy(Attack& attack);
    Skill SkillAfterKill(const Attack& attack) const;

    // -- TurnBaseBattleControllerReplies.cpp --
    void DepartureConditionBuff(const Widget& bu, TurnRules::DepartureCondition condition,
                                const SkillInformation& triggerSDO, SkillIDs& replies,
                                int skill_id = TurnRules::noSkillInList);
    void GatherFollowUps(Attack& attack);
    Routine FollowUp(Attack& attack);
    Routine Counter(Attack& attack);
    bool MayReply();
    void ShowEffect(const char* path, const Widget& bu);
    void RecoverFX(const Widget& bu) { ShowEffect("Effects/recover", bu); }
    void DepartureBuffFX(const Widget& bu) { ShowEffect("Effects/DepartureBuffFX", bu); }
    void CounterFX(const Widget& bu) { ShowEffect("Effects/ding", bu); }
    void DepartureSkillFX(const Widget& bu) { ShowEffect("Effects/ding2", bu); }
    void DefenceFX(const Widget& bu);

    // -- TurnBaseBattleControllerEnd.cpp --
    Routine EndIfWipedOut(Widget attacker);
    Routine Finish(BATTLE_RESULT result);  // ends the routine that awaits it
    void ExitBattle(BATTLE_RESULT result);
    void ExitReplay(bool isCheckSucceed);
    void FailReplay(const std::string& problem);
    void GiveUp(const std::string& reason);
    Routine _TriggerEvent(std::string name, std::string outline);
    Routine LeaveAfterEndStory();
    int GetPassedTurns() const override { return TurnCount(); }
    engine::Object* GetResultPanelParent() const override;
    engine::Object* GetFallbackPanel(bool isWin) const override;
    void CloseControllUI() override;
    void SetBlackMaskActive(bool active) override;
    void LeaveBattle(bool isEndingWhenBackLobby) override;

    MaskedInt _TurnCount = 0;
    std::deque<Unit> Sorted;  // who is still to come in the running phase
    bool isActionReverse = false;
    bool needShowGVGInfo = true;
    Skill killReActiveSkill;  // that the running action has earned by a kill
    int repliesInAction = 0;

    std::shared_ptr<PlayerData> myPlayerData, enemyData;
    std::map<int, std::vector<std::string>> left_card_assetIDs, right_card_assetIDs;  // by sub-battle
    std::string left_card_assetID, right_card_assetID;  // the first of each side

    bool isReplay = true;
    std::string DecompressBattleLog;  // the record's
    TurnRules::RecordedCommands commands;
    bool isDecided = false;  // from the moment that its end music starts
    BattleSettlement settlement{*this};

    FIELDS(TurnBaseBattleController, Component, turnBaseBattleUI, systemSetting, AllyGrid, EnemyGrid,
           AllyObject, EnemyObject, LuaBattleController, amb, ambSpeed)
    ACTIONS(ChangeSpeed, ToggleAuto, ToggleAutoMode, OpenSetting, ShowCommand, CB_ActionEnd,
            HitCallbackByCutscene, RetreatBattle, BackToLobby, Lose_ClickCloseCB)
};
