#include "game/battle/client/hud/BattleUISystem.h"

#include "engine/widgets/Sprite.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace RBattleSystem::Client {

void BattleUISystem::created() {
    if (autoUltButton) autoUltButton->clicked += {this, [this] { isAutoUlt.SetValue(!isAutoUlt.Value()); }};
    isAutoUlt.OnValueChangedTo += [this](bool isOn) { OptionalWidgets::Write(autoUltLabel, isOn ? "On" : "Off"); };
}

// Whether the unit is armed makes no difference here.
bool BattleUISystem::WantsUltimate(const ObservableBattleUnitData& u) const {
    return u.mp.Value() >= initBattleData->settings.MaxMP;
}

void BattleUISystem::SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int> selectCB) {
    BattleVellumSystem::SetupPlayerSkillListUI(skillIDs, selectCB);
    if (!playerSkillBtnPrefab) return;
    engine::Object* prefab = playerSkillBtnPrefab->object();
    for (int index = 0; index < std::ssize(playerSkillImgs); index++) {
        engine::Object* button = engine::copyObject(prefab, prefab->parent());
        if (auto* icon = button->get<engine::Sprite>())
            SerialDataInfo::GetSprite(icon, playerSkillImgs[index].atlas, playerSkillImgs[index].sprite, false);
        button->get<UIButton>()->clicked += {this, [=, this] {
                                                 selectCB(index);
                                                 PlayerSkillButtonSelectCallback(index);
                                             }};
        button->setActive(true);
    }
}

void BattleUISystem::HideUltText() {
    if (PopUpLabel* label = ultLabel) label->StepGroupAlpha(1, 0, [label] { label->object()->setActive(false); });
}

}  // namespace RBattleSystem::Client
