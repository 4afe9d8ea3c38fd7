// What the screen shows of an action: focus, lines, numbers, cut-ins and effects.
#include "game/battle/legacy/screen/TurnBaseBattleUI.h"

#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/motion/TweenPosition.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/battle/legacy/scenery/OperatorManager.h"
#include "game/battle/legacy/screen/DamageBoard.h"
#include "game/battle/legacy/screen/LogObject.h"
#include "game/battle/legacy/units/BattlePace.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/CardData.h"
#include "game/shell/sound/SystemSFX.h"

namespace {

// PrintLog() removes old lines until fewer than this remain, so with the new one there are seven
// at most.
constexpr size_t mostLogLines = 7;

// The card that a cut-in shows; none if there is nobody to show.
std::optional<int> casterOfCutIn(const UIBattleUnit* unit, int overrideUnitID) {
    // An override wins even if there is no unit.
    if (overrideUnitID != -1) return overrideUnitID;
    // A missing unit ends up as a null row and so as no card, which spares the caller a check of
    // its own.
    const Row<CardInformation> look = unit ? UIBattleUnit::LookOf(*unit->Data) : nullptr;
    return look ? std::optional(look->id) : std::nullopt;
}

// One with a camera of its own is a stage of its own, and stands where that camera sees nothing of the
// battle.
void placeCutIn(engine::Object& cutIn) {
    cutIn.setLocalScale(glm::vec3(1));
    cutIn.setLocalPosition(glm::vec3(0));
    // Without a camera the cut-in keeps the scale and place it has beneath its parent. With one it
    // gets scale 1 in the world, whatever its parents' scale, and stands 50 above the origin.
    if (!cutIn.getBelow<engine::Camera>(true)) return;
    cutIn.setScale(glm::vec3(1));
    cutIn.setPosition({0, 50, 0});
}

}  // namespace

// The row slides towards the middle and the background a little the other way.
void TurnBaseBattleUI::EnemyFocus(UIBattleUnit* focused) {
    const float seconds = focused ? 0.15f : 0.2f;
    // Only the sideways position counts. With nobody focused it is zero, so the same two tweens
    // lead back to rest.
    const glm::vec3 aside{focused ? focused->object()->localPosition().x : 0, 0, 0};
    // For a unit at x = 100 the row moves 20 to the left of its rest position and the background
    // 7.5 to the right.
    AtBattlePace(
        engine::TweenPosition::begin(EnemyGrid->object(), seconds, enemyGridOriginPos - 0.2f * aside));
    if (BG) AtBattlePace(engine::TweenPosition::begin(BG->object(), seconds, BGOriginPos + 0.075f * aside));
}

// The loop ends only because Remove() destroys the front line and destroyed() takes it out of the
// shared list, so that erasure must not be put off.
void TurnBaseBattleUI::PrintLog(Text msg, const glm::vec4& color) {
    while (::LogObject::Logs.size() >= mostLogLines) ::LogObject::Logs.front()->Remove();
    engine::Object* line = engine::copyObject(LogObject->object(), Logs->object());
    line->get<::LogObject>()->Setup(msg, color);
    // The text and colour are set first, so the template's own contents do not appear.
    line->setActive(true);
    Logs->layOut();
}

void TurnBaseBattleUI::ShowSkillNameLabel(Text text) {
    SkillNameLabel->setText(text);
    // The label's parent is switched, so what surrounds the text comes and goes with it.
    SkillNameLabel->object()->parent()->setActive(true);
}

void TurnBaseBattleUI::CloseSkillNameLabel() {
    SkillNameLabel->object()->parent()->setActive(false);
}

engine::Routine<> TurnBaseBattleUI::ShowHintObject(std::string text, float time) {
    HintLabel->setText(text);
    HintObject->setActive(true);
    co_await engine::seconds(time);
    HintObject->setActive(false);
}

DamageBoard* TurnBaseBattleUI::MakeBoard(const glm::vec3& position, float scale, const glm::vec3& offset) {
    engine::Object* board = engine::copyObject(DamageObject->object(), DamageObject->object()->parent());
    board->setPosition(position);
    board->setLocalScale(glm::vec3(scale));
    // The offset is added once the world position has become a local one, so it is measured in the
    // space of the numbers and is not multiplied by the board's scale.
    board->setLocalPosition(board->localPosition() + offset);
    board->setActive(true);
    return board->get<DamageBoard>();
}

DamageBoard* TurnBaseBattleUI::ShowDamageObject(const TurnBattleNumber& number) {
    DamageBoard* board = MakeBoard(number.position, number.scale, number.offset);
    board->Setup(number.value);
    board->Damage->setColour(number.colour);
    board->Elemental->setText(number.elementalText);
    if (number.elementalColor) board->Elemental->setColour(*number.elementalColor);
    // Set for ordinary hits too, so the mark does not depend on how the template was left.
    board->CriticalObject->setActive(number.isCritical);
    if (number.isCritical) {
        SystemSFX::GetInstance().Play("critical");
        OperatorManager::Announce("critical");
    }
    return board;
}

// The wait just paces the caller; the board is not removed when it ends.
engine::Routine<> TurnBaseBattleUI::ShowDamageObject(TurnBattleNumber number, float waitTime) {
    ShowDamageObject(number);
    co_await engine::seconds(waitTime);
}

engine::Routine<> TurnBaseBattleUI::ShowDamageObjectMiss(glm::vec3 position, glm::vec3 offset,
                                                         float waitTime) {
    // A miss has no scale of its own and uses 1, and none of the colour or critical steps apply.
    MakeBoard(position, 1, offset)->SetupMiss();
    co_await engine::seconds(waitTime);
}

// Plays a cut-in and returns when it is over. An empty name does nothing, and a name for which no
// scene loads falls back to the unit's portrait. A loaded scene decides its own length: it is over
// when its object goes inactive or disappears.
engine::Routine<> TurnBaseBattleUI::CustomCameraCutInFX(std::string fxFileName,
                                                        engine::Ref<UIBattleUnit> unit, int overrideUnitID,
                                                        int skillID) {
    if (fxFileName.empty()) co_return;
    const auto scene = FileManager::LoadCutScene(fxFileName);
    if (!scene) co_return co_await ShowPortraitCutIn(unit);

    MiscUtilities::SwitchState(CameraCutInFX, true);
    const Part copy = scene->copy(uiRoot);
    // Placed before it is switched on, so it is not seen where the copy first landed.
    placeCutIn(*copy);
    copy->setActive(true);
    if (CutinControllor* controller = copy->get<CutinControllor>()) {
        engine::logWarning("Get cutin controller!");
        // With no card to show, the controller is left without Init() and the scene plays as it
        // was loaded.
        if (const std::optional<int> id = casterOfCutIn(unit, overrideUnitID)) controller->Init(*id, skillID);
    }
    // The condition is tested again on later frames, so it holds its own reference to the copy;
    // null is checked first in case the object has gone.
    co_await engine::until([copy] { return !copy || !copy->isActive(); });
    // A cut-in that merely went inactive would otherwise stay beneath uiRoot.
    if (copy) copy->destroy();
    MiscUtilities::SwitchState(CameraCutInFX, false);
}

// Shows the unit's own picture for a second. If the unit, its sprite, the picture or the cutin
// widget is missing, the routine ends at once and the battle goes on.
engine::Routine<> TurnBaseBattleUI::ShowPortraitCutIn(engine::Ref<UIBattleUnit> unit) {
    const engine::Picture* portrait = unit && unit->Sprite ? unit->Sprite->texture.get() : nullptr;
    if (!cutin || !portrait || !portrait->texture()) co_return;
    cutin->Sprite->texture->setTexture(portrait->texture());
    co_await engine::nextFrame();
    cutin->object()->setActive(true);
    co_await engine::seconds(1);
    cutin->object()->setActive(false);
}

engine::Object* TurnBaseBattleUI::CreateFX(Text fxFileName, const glm::vec3& position,
                                           const glm::vec3& scale) {
    const auto effect = FileManager::LoadFX(fxFileName);
    if (!effect) return nullptr;
    const Part copy = effect->copy(FXPanel);
    // DeleteFX() goes by this name, so effects made from the same file are removed together.
    copy->name = fxFileName;
    copy->setPosition(position);
    copy->setLocalScale(scale);
    copy->setActive(true);
    return copy;
}

void TurnBaseBattleUI::DeleteFX(Text fxName) {
    for (engine::Object* effect : FXPanel->children())
        if (effect->name == fxName) effect->destroy();
}
