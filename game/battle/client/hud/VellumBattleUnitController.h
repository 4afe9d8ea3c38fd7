#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Component.h"
#include "game/battle/client/data/ObservableBattleState.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/RoleIcon.h"

namespace engine {
class Grid;
class Label;
class ProgressBar;
class ScrollView;
class Sprite;
class Widget;
}  // namespace engine
class UIButton;

namespace RBattleSystem::Client {

// One combatant on the HUD: an ally's panel, the boss panel, the bar over an enemy, or a row of the pause
// menu. Templates may leave out any widget.
class VellumBattleUnitController : public engine::Component {
  public:
    inline static int maxMP = 0;  // of the running battle

    int Idx() const { return idx; }

    // All that a unit has now; the widget doesn't follow it.
    void Show(const ObservableBattleUnitData& unit, bool isSmallIcon);
    // Follows its HP, shield and MP from now on, until it is given another unit.
    void Follow(ObservableBattleUnitData& unit);
    // As a bar over its head: it is seen for a moment after each change.
    void FollowOverhead(ObservableBattleUnitData& unit);
    // Those of the unit in the simulation. Touches the icons only when they differ.
    void ShowBuffs(const Data::BattleState* state);

    void SetIcon(const std::string& atlasName, const std::string& spriteName);
    void SetFrame(const std::string& atlasName, const std::string& spriteName);
    void SetElement(const std::string& spriteName);
    void SetRole(int role);
    void SetName(const std::string& name);
    void SetLevel(int level);
    void SetDetailButton(bool active);
    void SetMaxHP(int v) { maxHP = v; }
    void SetIdx(int uId) { idx = uId; }
    void SetHP(int hp);
    void SetShield(int value);
    void SetMP(int mp);
    void SetAutoImmediatelyUseSkill(bool enable);
    virtual void SetUltButtonEnable(bool enable);  // only the hint: the button can always be pressed
    void SetButtonEvent(engine::Handler<> cb);

    void AddBuffIcon(int buffID, const std::string& atlasName, const std::string& spriteName);
    void RemoveBuffIcon(int buffID);
    void ClearBuffIcon();
    void ResetBuffScrollViewPosition();
    void CheckBuffDragScrollView();

    void ClickDetail() { onDetail(idx); }

  protected:
    bool HasFullMP() const { return maxMP > 0 && mp >= maxMP; }
    UIButton* SkillButton() const;

  private:
    void ShowFace(const Data::BattleUnit& unit, bool isSmallIcon);
    void FlashOverhead(engine::ProgressBar* bar, engine::TweenHandle& run, int value);

    engine::Ref<engine::Sprite> icon, frame, element;
    engine::Ref<CharacterPicture>
        avatarIcon;  // in place of `icon` for a main character, as its player made it
    std::string elem_prefix;
    engine::Ref<RoleIcon> roleIconDisplayer;
    engine::Ref<engine::ScrollView> buffsScrollView;
    engine::Ref<engine::Object> buffDragScrollView;  // takes the drags of that view
    engine::Ref<engine::Grid> buffsLayout;
    engine::Ref<engine::Sprite> buffIconPrefab;
    engine::Ref<UIButton> skillButton;  // none: the one on its own object
    engine::Ref<engine::Label> nameLabel, levelLabel;
    engine::Ref<engine::ProgressBar> hpBar, mpBar, shieldBar;
    engine::Ref<engine::Object> deathMask, canUseSkillHint, autoImmediatelyUseSkillHint, detailButtonObject;
    engine::Ref<engine::Widget> overheadHPWidget;
    engine::Event<int> onDetail;  // with the unit's index

    int maxHP = 0;
    int mp = 0;
    int idx = -1;
    std::vector<int> shownBuffIDs;
    std::deque<engine::Ref<engine::Sprite>> buffIconPool;
    engine::Dictionary<int, engine::Ref<engine::Sprite>> buffIcons;
    engine::TweenHandle hpRun, shieldRun, fade;

    FIELDS(VellumBattleUnitController, Component, icon, avatarIcon, frame, element, elem_prefix,
           roleIconDisplayer, buffsScrollView, buffDragScrollView, buffsLayout, buffIconPrefab, skillButton,
           nameLabel, levelLabel, hpBar, mpBar, shieldBar, deathMask, canUseSkillHint,
           autoImmediatelyUseSkillHint, detailButtonObject, overheadHPWidget, onDetail)
    ACTIONS(ClickDetail)
};

}  // namespace RBattleSystem::Client
