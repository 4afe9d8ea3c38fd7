/*
 * Puts the units of a battle on lanes and turns battle entries into their moves and animations.
 * Each unit is a pair: a holder that slides along the lane, and below it a figure that carries the
 * controller and the facing. CreateNewUnit builds the pair and files the controller in one of two
 * lists, where the Handle methods look it up by unit index and do nothing if there is none.
 * SetBattleDataRef has to come before the first CreateNewUnit, because the spawn positions are
 * read from its settings.
 */
#include "game/battle/client/scene/BattleSceneSystem.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/effects/SetLayer.h"
#include "game/battle/client/scene/CharacterSpineController.h"
#include "game/battle/client/scene/ScalingLocalPosition.h"
#include "game/battle/client/scene/UnitFigure.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace RBattleSystem::Client {

namespace {

// Counted from 0, so this is the third lane.
constexpr int HEROINE_LANE = 2;

void SetLaneX(engine::Object& holder, float x) {
    const glm::vec3 place = holder.localPosition();
    holder.setLocalPosition({x, place.y, place.z});
}

}  // namespace

void BattleSceneSystem::created() {
    // The scene system created last takes over the shared instance.
    Instance = this;
    SetLayer(*object(), object()->layer);
}

void BattleSceneSystem::SetBattleDataRef(std::shared_ptr<const Data::BattleData> battleData) {
    initBattleData = std::move(battleData);
}

void BattleSceneSystem::SetUICamera(engine::Camera* cam) {
    uiCam = cam;
}

void BattleSceneSystem::SetupBackground(const std::string& bundleName, const std::string& assetName) {
    if (!BG_Root) return;
    const auto background = FileManager::LoadPrefab(bundleName, assetName);
    if (!background) return engine::logWarning("Missing background " + bundleName + "/" + assetName);
    background->copy(BG_Root)->setActive(true);
    SetLayer(*BG_Root, object()->layer);
}

// The two roots trade places: showing one hides the other.
void BattleSceneSystem::SetBGRoot(bool active) {
    OptionalWidgets::Show(BG_Root, active);
    OptionalWidgets::Show(BG_Root_VFX, !active);
}

engine::AssetPtr<engine::Template> BattleSceneSystem::FindTemplate(const std::string& bundle,
                                                                   const std::string& name) const {
    return assetDepot->GetAssetWithID<engine::Template>(bundle, name);
}

engine::Object* BattleSceneSystem::CreateNewUnit(const ShownUnit& newU) {
    engine::Object* holder = CreateHolder(*newU);
    engine::Object* figure = CreateFigure(*newU, *holder);
    auto* character = figure->getOrAdd<CharacterSpineController>();
    // The controller gets its data, index and effect root before the figure is switched on.
    character->observableBattleUnitData = newU;
    character->idx = newU->idx;
    character->effectRoot = battleVFXRoot;
    figure->setActive(true);
    (newU->IsHeroine() ? heroineCharCtrls : battleCharCtrls).emplace_back(character);

    if (auto* perspective = holder->parent()->get<ScalingLocalPosition>()) perspective->SetTarget(holder);
    if (newU->isShadow) character->SetupShadowCharacter();
    return figure;
}

// The holder moves along the lane; the figure below it turns. Units beyond the last lane share it.
engine::Object* BattleSceneSystem::CreateHolder(const ObservableBattleUnitData& unit) {
    const Data::BattleSettings& settings = initBattleData->settings;
    const bool isAlly = unit.faction == 0;
    const Lanes& lanes = isAlly ? playerLanes : enemyLanes;
    int lane = HEROINE_LANE;
    glm::vec3 place{0};
    if (unit.IsHeroine()) {
        // An enemy heroine stays at the origin of her lane. An allied one is shifted: a
        // HeroineUnitSpawnPos of 250 gives x = 250 / 62.5 = 4.
        if (isAlly) place = {ConvertXFromPos(-settings.HeroineUnitSpawnPos), 0, -0.5f};
    } else {
        // The counter advances even if the enemy's own laneIndex then replaces the lane, so the
        // next enemy without one does not reuse the number. ResetCount starts both counters again.
        lane = isAlly ? playerCount++ : enemyCount++;
        if (!isAlly && unit.laneIndex >= 0 && unit.laneIndex < std::ssize(lanes)) lane = unit.laneIndex;
        // The two sides start mirrored: with a UnitSpawnPos of -625 an ally begins at x 10 and an
        // enemy at -10.
        place.x = ConvertXFromPos(isAlly ? settings.UnitSpawnPos : -settings.UnitSpawnPos);
    }
    // With five lanes, a sixth unit has lane 5 and is put on index 4. Without lanes the units hang
    // below this object itself.
    engine::Object* anchor = lanes.empty() ? object() : lanes[std::min<size_t>(lane, lanes.size() - 1)].get();
    engine::Object* holder = engine::createObject("CharRoot", anchor);
    holder->layer = anchor->layer;
    holder->setLocalPosition(place);
    return holder;
}

// Without a template the unit gets an empty figure, so that figures and units keep the same indices.
engine::Object* BattleSceneSystem::CreateFigure(const ObservableBattleUnitData& unit,
                                                engine::Object& holder) const {
    engine::Object* figure = CreateUnitFigure(*assetDepot, *unit.battleUnit, unit.id, holder);
    if (!figure) return engine::createObject(unit.id, &holder);
    // The size has to be on the holder too, because Snap overwrites the figure's own scale with
    // the facing.
    holder.setLocalScale(figure->localScale());
    figure->setLocalPosition(figure->localPosition() + unit.offset);
    return figure;
}

// Ordinary units are found by their place in the list, so they must be created in the order of
// their indices, starting at 0. Heroines are searched by idx, and one whose index falls inside the
// first list would be hidden by the unit there. The result can be null.
CharacterSpineController* BattleSceneSystem::GetCharacter(int uIdx) const {
    if (uIdx >= 0 && uIdx < std::ssize(battleCharCtrls)) return battleCharCtrls[uIdx];
    for (CharacterSpineController* heroine : heroineCharCtrls)
        if (heroine && heroine->idx == uIdx) return heroine;
    return nullptr;
}

// Gives the place of the holder, so the figure's own offset does not count. An unknown index gives
// the origin.
glm::vec3 BattleSceneSystem::GetCharacterPosition(int uIdx) const {
    const CharacterSpineController* character = GetCharacter(uIdx);
    return character ? character->object()->parent()->position() : glm::vec3(0);
}

BattleSceneSystem::Characters BattleSceneSystem::AllCharacters() const {
    Characters all = battleCharCtrls;
    all.insert(all.end(), heroineCharCtrls.begin(), heroineCharCtrls.end());
    // References that have become null drop out, so a place in this list is not a unit index.
    std::erase(all, nullptr);
    return all;
}

BattleSceneSystem::Characters BattleSceneSystem::StandingCharacters() const {
    Characters standing = AllCharacters();
    // A unit counts as on the field once it is nearer to the middle than the spawn point. With a
    // UnitSpawnPos of -625 the edge is 10, so x = -10 is left out and -9.9 is kept. Without battle
    // data the edge is 0 and nobody is left.
    const float edge = initBattleData ? std::abs(ConvertXFromPos(initBattleData->settings.UnitSpawnPos)) : 0;
    std::erase_if(standing, [&](const CharacterSpineController* character) {
        return !character->object()->isActive() || std::abs(character->object()->position().x) >= edge;
    });
    return standing;
}

// The mean includes the fallen, as their controllers stay in the list. AutoCamera takes its x as
// the preferred middle.
void BattleSceneSystem::frame() {
    const Characters all = AllCharacters();
    glm::vec3 sum{0};
    for (const CharacterSpineController* character : all) sum += character->object()->position();
    UnitCenter = all.empty() ? sum : sum / static_cast<float>(all.size());
}

// Missiles, lane motions and animations run on separate clocks, so each has to be halted and
// resumed here.
void BattleSceneSystem::SetPause(bool toPause) {
    const float speed = toPause ? 0 : 1;
    missiles.setSpeed(speed);
    for (CharacterSpineController* character : AllCharacters()) {
        character->laneMotion.setSpeed(speed);
        character->SetAnimSpeed(speed);
    }
}

// No missile is left hanging in the air, and nobody walks on the spot.
void BattleSceneSystem::Shutdown() {
    missiles.complete();
    for (CharacterSpineController* character : AllCharacters()) {
        character->laneMotion.stop();
        character->StopRunning();
    }
}

// A walking unit begins and ends a step in every tick: its newest motion or snap ends the older motion.
CharacterSpineController* BattleSceneSystem::MoveAlongLane(const Entry& act) {
    CharacterSpineController* character = GetCharacter(act.actorIdx);
    if (!character) return nullptr;
    character->laneMotion.stop();
    // The motion starts from the position in the entry, not from where the holder is shown, so
    // small deviations do not add up. Times are in ticks of 1/60 s: going from 0 to -125 in 30
    // ticks moves x from 0 to 2 in half a second.
    character->laneMotion =
        engine::tweenValue(character, ConvertXFromPos(act.actorPos), ConvertXFromPos(act.movingGoalPos),
                           (act.movingReachTime - act.time) / 60.0,
                           [holder = character->object()->parent()](float x) { SetLaneX(*holder, x); });
    return character;
}

CharacterSpineController* BattleSceneSystem::Snap(const Entry& act) {
    CharacterSpineController* character = GetCharacter(act.actorIdx);
    if (!character) return nullptr;
    character->laneMotion.stop();
    SetLaneX(*character->object()->parent(), ConvertXFromPos(act.actorPos));
    // A forward of -1 mirrors the figure. The holder is not turned, so its place on the lane is
    // unaffected.
    character->object()->setLocalScale(ConvertToLocalScale(act.forward));
    return character;
}

void BattleSceneSystem::HandleStartMoving(const Entry& act) {
    if (CharacterSpineController* character = MoveAlongLane(act)) character->Run(false);
}

void BattleSceneSystem::HandleEndMoving(const Entry& act) {
    // Unless the entry says that the unit is idle, its present animation goes on, which keeps a
    // walk of many steps fluent.
    if (CharacterSpineController* character = Snap(act); character && act.isIdle) character->Idle();
}

void BattleSceneSystem::HandleStartKnockback(const Entry& act) {
    if (CharacterSpineController* character = MoveAlongLane(act)) character->Wound(false);
}

void BattleSceneSystem::HandleUnitStartSkillMove(const Entry& act) {
    if (CharacterSpineController* character = MoveAlongLane(act)) character->Run(true);
}

void BattleSceneSystem::HandleUnitEndSkillMove(const Entry& act) {
    // The lane motion is not stopped here and may still run out while the strike begins.
    CharacterSpineController* character = GetCharacter(act.actorIdx);
    if (!character) return;
    const auto skill =
        Data::MasterDataAdapter::GetSkillDataWithIdx(character->GetBattleUnit(), act.skillIndex);
    character->Attack(skill ? skill->spineAnimate : "");
}

// A dash strikes when it arrives.
void BattleSceneSystem::HandleStartAttack(const Entry& act) {
    CharacterSpineController* character = GetCharacter(act.actorIdx);
    if (!character) return;
    const auto skill =
        Data::MasterDataAdapter::GetSkillDataWithIdx(character->GetBattleUnit(), act.skillIndex);
    // For a special move skill the strike is left to HandleUnitEndSkillMove. An empty name makes
    // Attack choose the animation of the figure's class.
    if (!skill || !skill->IsSpecialMoveSkill()) character->Attack(skill ? skill->spineAnimate : "");
    // The voice comes at the start even for a dash, in about one of three cases, and not for skill
    // index 0.
    if (act.skillIndex > 0) Speak(*character, VoiceLineType::attack, 0.3333f);
}

void BattleSceneSystem::HandleEndAttack(const Entry& act) {
    if (CharacterSpineController* character = GetCharacter(act.actorIdx)) character->Idle();
}

void BattleSceneSystem::HandleStun(int uIdx) {
    if (CharacterSpineController* character = GetCharacter(uIdx)) character->Stun();
}

void BattleSceneSystem::HandleUltimateHit(int uIdx) {
    if (CharacterSpineController* character = GetCharacter(uIdx)) character->WoundOneshot();
}

void BattleSceneSystem::HandleCharacterDeath(int uIdx) {
    if (CharacterSpineController* character = GetCharacter(uIdx)) character->Die();
}

}  // namespace RBattleSystem::Client
