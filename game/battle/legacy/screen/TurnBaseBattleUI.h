/*
 * Declares the real battle screen, which answers the calls that TurnBaseBattleUIBase leaves empty.
 * The controller's calls arrive through the base's virtual methods, and most work is done on
 * widgets held by reference and listed in FIELDS. Log lines, damage numbers and effects are copies
 * made when needed, while panels and covers are single objects switched on and off. The rest
 * positions and the largest scale are taken in started(), so focusing and fitting depend on it
 * having run.
 */
#pragma once

#include <map>

#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"

namespace engine {
class Grid;
class Label;
class Picture;
class Tween;
}  // namespace engine
class BattleInfoPanel;
class InfoPanel;
class LogObject;
class MyUnitSprite;
class UIBattleCommand;
class UIPopUp_;
class UIPopUpNoReply;
class UITargetSelectPanel;

// The portrait that stands in for a skill's cut-in which no bundle holds.
class Cutin : public engine::Component {
  public:
    // Its texture is replaced by the acting unit's portrait before the cut-in is shown.
    engine::Ref<MyUnitSprite> Sprite;

    FIELDS(Cutin, Component, Sprite)
};

// The screen of the turn-based battle. TurnBaseBattleUI.cpp holds the frame, the turns and the player's
// panels, TurnBaseBattleUIActions.cpp what is shown of an action.
class TurnBaseBattleUI : public TurnBaseBattleUIBase {
  public:
    void created() override;
    void started() override;
    void lateFrame() override;

    void OpenQuestPanel();
    void OpenUnitPanel(UIBattleUnit* unit);

    void SetAutoLabel(Text text) override;
    void AdjustSpeed(float PlaySpeed) override;
    void SetStageLabel(Text text) override;
    void SetTurnPanelLabel(Text text) override;
    void SetWaveLabel(Text text) override;
    void SetBGTexture(Text mapBG) override;
    void SetActiveFadeOut(bool active) override;
    void SetEnableFadeOut(bool enable) override;
    void SetActiveSystemButton(bool active) override;
    void SetActiveLogs(bool active) override;
    void SetActiveBlacker(bool active) override;
    void SetActiveUIPanel(bool active) override;

    engine::Routine<> QuickMsg() override;
    void PopUpNoReplyQuickMsg(Text msg) override;
    void StartTurn(int turnCount) override;
    engine::Routine<> TurnBegin() override;
    engine::Routine<> EnemyNextWaveTransition() override;
    engine::Routine<> AllyNextWaveTransition() override;
    // A change of sub-battle looks like a new enemy wave, with zoom and cover alike.
    engine::Routine<> GVGNextBattleTransition() override { return EnemyNextWaveTransition(); }

    void ShowCommand() override;
    void ShowBattleCommand(const Unit& u) override;
    void CloseBattleCommand() override;
    bool BattleCommandIsShow() const override;
    bool BattleCommandIsBack() const override;
    void SetBattleCommandIsBack(bool value) override;
    Unit GetBattleCommandCurrent() const override;
    void SetBattleCommandCurrentNextTarget(const Unit& unitData) override;
    void ShowTargetSelectPanel(bool isToEnemy, const Unit& u, int skillID, bool isGuildSkill) override;
    void CloseTargetSelectPanel() override;
    bool TargetSelectPanelIsShow() const override;
    bool TargetSelectPanelIsBack() const override;
    void SetTargetSelectPanelIsBack(bool value) override;
    int GetTargetSelectPanelTeam() const override;
    bool GetTargetSelectPanelIsGuildSkill() const override;

    // Null ends the focus and lets the row slide back to its rest position.
    void EnemyFocus(UIBattleUnit* focused) override;
    void PrintLog(Text msg, const glm::vec4& color) override;
    void ShowSkillNameLabel(Text text) override;
    void CloseSkillNameLabel() override;
    // The text is taken by value, unlike in the plain methods: the routine goes on after the call
    // has returned, when the caller's string may be gone. The other routines take their arguments
    // by value as well.
    engine::Routine<> ShowHintObject(std::string text, float time) override;
    // Hands back the new board, so the caller can go on working with it; the overload below waits
    // instead and returns none.
    DamageBoard* ShowDamageObject(const TurnBattleNumber& number) override;
    engine::Routine<> ShowDamageObject(TurnBattleNumber number, float waitTime) override;
    engine::Routine<> ShowDamageObjectMiss(glm::vec3 position, glm::vec3 offset, float waitTime) override;
    engine::Routine<> CustomCameraCutInFX(std::string fxFileName, engine::Ref<UIBattleUnit> unit,
                                          int overrideUnitID, int skillID) override;
    // Gives null if the effect cannot be loaded. The file name becomes the copy's name, by which
    // DeleteFX() finds it.
    engine::Object* CreateFX(Text fxFileName, const glm::vec3& position, const glm::vec3& scale) override;
    void DeleteFX(Text fxName) override;

    engine::Object* OpenUI(Text bundleName, Text uiName, bool active) override;
    engine::Object* GetTurnPanelParent() const override;
    engine::Object* GetWinPanel() const override { return WinPanel; }
    engine::Object* GetLosePanel() const override { return LosePanel; }

  private:
    using Part = engine::Ref<engine::Object>;

    engine::Object* EnemyCamera() const;
    // The common part of hits and misses: copies the template, places it and switches it on,
    // leaving the contents to the caller.
    DamageBoard* MakeBoard(const glm::vec3& position, float scale, const glm::vec3& offset);
    engine::Routine<> ShowPortraitCutIn(engine::Ref<UIBattleUnit> unit);

    Part uiRoot;   // for cut-ins and other screens
    Part uiPanel;  // all that the battle shows of itself
    Part blacker, SystemButton, SpeedIcon;
    // TurnPanel is the banner of TurnBegin(), TransitionPanel the cover between waves. Hiding
    // uiPanel takes both down.
    Part TurnPanel, TransitionPanel, WinPanel, LosePanel;
    // FXPanel is the parent of what CreateFX() makes, and DeleteFX() looks among its direct
    // children. CameraCutInFX is on while a loaded cut-in plays.
    Part HintObject, FXPanel, CameraCutInFX;
    // May be null, and both methods that switch it check for that.
    engine::Ref<engine::Tween> fadeOut;
    engine::Ref<engine::Label> AutoLabel, StageLabel, TurnLabel, WaveLabel, TurnPanelLabel, SkillNameLabel,
        HintLabel;
    // May be null; its uses are guarded, so a screen without a background still works.
    engine::Ref<engine::Picture> BG;
    // EnemyGrid supplies the count and width of the cells to lateFrame(); Logs is the parent of
    // the log lines and is laid out after each new one.
    engine::Ref<engine::Grid> EnemyGrid, Logs;
    float fieldWidth =
        620;  // into which the enemies' row is scaled; it never grows beyond the template's scale
    // The member hides the class of the same name, so within this class the type has to be written
    // ::LogObject.
    engine::Ref<::LogObject> LogObject;     // copied for each line
    engine::Ref<DamageBoard> DamageObject;  // and for each number
    // Without it a missing cut-in is skipped and no portrait is shown.
    engine::Ref<Cutin> cutin;
    engine::Ref<UIBattleCommand> BattleCommand;
    engine::Ref<UITargetSelectPanel> TargetSelectPanel;
    engine::Ref<BattleInfoPanel> questPanel;
    engine::Ref<InfoPanel> unitPanel;
    engine::Ref<UIPopUp_> MsgBox;
    // May be null, in which case quick messages are dropped.
    engine::Ref<UIPopUpNoReply> popUpNoReply;

    // Screens opened by OpenUI(), keyed by bundle name, underscore and screen name.
    std::map<std::string, Part> uiList;
    glm::vec3 enemyGridOriginPos{0}, BGOriginPos{0};
    // The field's scale when the screen started, the ceiling for lateFrame().
    float largestField = 1;

    // uiList, the rest positions and largestField are left out, since they are worked out at run
    // time.
    FIELDS(TurnBaseBattleUI, TurnBaseBattleUIBase, uiRoot, uiPanel, blacker, SystemButton, SpeedIcon,
           TurnPanel, TransitionPanel, WinPanel, LosePanel, HintObject, FXPanel, CameraCutInFX, fadeOut,
           AutoLabel, StageLabel, TurnLabel, WaveLabel, TurnPanelLabel, SkillNameLabel, HintLabel, BG,
           EnemyGrid, Logs, fieldWidth, LogObject, DamageObject, cutin, BattleCommand, TargetSelectPanel,
           questPanel, unitPanel, MsgBox, popUpNoReply)
    ACTIONS(OpenQuestPanel, OpenUnitPanel)
};
