/*
 * Adapts the battle HUD to icons looked up by id in one bundle. Unit setup and the skill list run
 * the base version first and then build on what it left: the unit's panel, found again through
 * FindWidget, and playerSkillImgs, filled through the overridden IconOfSkill. Buff icons are added
 * and removed one at a time as buffs start and end, without reading the battle state.
 */
#include "game/battle/client/hud/BattleUISystem.h"

#include "engine/base/Log.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace RBattleSystem::Client {

void BattleUISystem::created() {
    if (autoUltButton) autoUltButton->clicked += {this, [this] { isAutoUlt.SetValue(!isAutoUlt.Value()); }};
    isAutoUlt.OnValueChangedTo +=
        [this](bool isOn) { OptionalWidgets::Write(autoUltLabel, isOn ? "On" : "Off"); };
}

// Whether the unit is armed makes no difference here.
bool BattleUISystem::WantsUltimate(const ObservableBattleUnitData& u) const {
    return u.mp.Value() >= initBattleData->settings.MaxMP;
}

void BattleUISystem::SetupUIForUnit(const ShownUnit& u, engine::Handler<int> ultCB) {
    constexpr int leastRareOfGoldFrame = 50;
    BattleVellumSystem::SetupUIForUnit(u, std::move(ultCB));
    VellumBattleUnitController* widget = FindWidget(*u);
    if (!widget) return;
    // Rarity 50 gets the frame g4, rarity 49 gets g1.
    const bool isRare = Data::MasterDataAdapter::GetUnitRarity(*u->battleUnit) >= leastRareOfGoldFrame;
    widget->SetIcon(AtlasOf("CharIcon_"), u->id);
    widget->SetFrame(AtlasOf("Rare_"), isRare ? "g4" : "g1");
}

Data::MasterDataAdapter::Icon BattleUISystem::IconOfSkill(int skillID) const {
    // With the default bundle, skill 12 gives the atlas icons/PSkill_ and the sprite 12.
    return {AtlasOf("PSkill_"), std::to_string(skillID)};
}

void BattleUISystem::SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int> selectCB) {
    BattleVellumSystem::SetupPlayerSkillListUI(skillIDs, selectCB);
    if (!playerSkillBtnPrefab) return;
    engine::Object* prefab = playerSkillBtnPrefab->object();
    // The copies' sprites are used below without a check, so a prefab that has none is turned away
    // first.
    if (!prefab->get<engine::Sprite>()) return engine::logError("???");

    for (int index = 0; index < std::ssize(playerSkillImgs); index++) {
        const auto& [atlas, sprite] = playerSkillImgs[index];
        engine::Object* button = engine::copyObject(prefab, prefab->parent());
        if (!SerialDataInfo::GetSprite(button->get<engine::Sprite>(), atlas, sprite, false))
            engine::logError("PSkill_" + sprite + " icon not found");
        // Positions in playerSkillImgs match those in skillIDs, so the third button passes 2 and
        // not the id of its skill.
        const auto choose = [this, selectCB, index] {
            selectCB(index);
            PlayerSkillButtonSelectCallback(index);
        };
        button->get<UIButton>()->clicked += {this, choose};
        button->setActive(true);
    }
}

void BattleUISystem::HandleBuffStart(const ObservableBattleUnitData& u, int buffID) {
    if (VellumBattleUnitController* widget = FindWidget(u))
        widget->AddBuffIcon(buffID, AtlasOf("BuffIcon_"), Data::MasterDataAdapter::GetBuffIconName(buffID));
}

void BattleUISystem::HandleBuffEnd(const ObservableBattleUnitData& u, int buffID) {
    if (VellumBattleUnitController* widget = FindWidget(u)) widget->RemoveBuffIcon(buffID);
}

void BattleUISystem::HideUltText() {
    // The label is switched off when the fade has ended; doing it at once would cut the fade
    // short.
    if (PopUpLabel* label = ultLabel)
        label->StepGroupAlpha(1, 0, [label] { label->object()->setActive(false); });
}

// For an armed unit with full MP the base passes false; ignoring the argument keeps its button
// usable.
void UIBattleUnitController::SetUltButtonEnable(bool) {
    if (UIButton* button = SkillButton()) button->setUsable(HasFullMP());
}

}  // namespace RBattleSystem::Client
