// From the quest in BattleDataCache to the units on the field.
#include "game/battle/legacy/controller/TurnBaseBattleController.h"

#include <algorithm>

#include "engine/assets/TextAsset.h"
#include "engine/base/Device.h"
#include "engine/widgets/Grid.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/PreparedBattle.h"
#include "game/battle/core/BuildBattle.h"
#include "game/battle/legacy/scenery/OperatorManager.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/scripts/LuaBattleController.h"
#include "game/battle/legacy/units/BattleCutController.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"

// Builds the battle and starts its main routine. It resets what is shared between battles, then
// SetUp prepares map and players, sets up scripts and stage, enlists all units of all waves and
// shows only those that begin. The refresh methods at the end bring in later waves or the next
// battle from the same full list. A failed step ends in GiveUp, also when it throws, and Logic is
// then not started.
void TurnBaseBattleController::started() {
    engine::device().staysAwake = true;
    Instance = this;
    // The log and the list of widgets are static and would otherwise still hold the previous
    // battle.
    BattleDataCache::battleLog.clear();
    UIBattleUnit::ResetList();
    isAuto = ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_autoMode);
    isSpeedUp = ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_isSpeedUp);
    // Both are required, so the code that follows may use replayRawData wherever isReplay is true.
    isReplay = BattleDataCache::replayMode() && BattleDataCache::replayRawData;
    try {
        SetUp();
    } catch (const std::exception& error) {
        GiveUp(std::string("The battle can't be built: ") + error.what());
    }
}

void TurnBaseBattleController::SetUp() {
    using Cache = BattleDataCache;
    // Done before anything can leave the replay, because ExitReplay compares against this text. A
    // log that can't be unpacked counts as empty.
    if (isReplay) DecompressBattleLog = GZip::DecompressString(Cache::replayRawData->battleLog).value_or("");
    std::string problem;
    const std::optional<PreparedBattle> prepared = PrepareBattle(&problem);
    if (!prepared) return GiveUp(problem);
    const BattleLineUp& lineUp = prepared->lineUp;
    map = prepared->map;
    myPlayerData = lineUp.player;
    enemyData = lineUp.enemy;
    if (!myPlayerData->profile) return GiveUp("The battle has no player.");
    // A stage that is only a story has no turns to replay, so it goes straight to the verdict
    // before any unit is placed.
    if (isReplay && !map->story.empty() && !map->hasBattle()) {
        engine::logInfo("驗證成功-劇情關卡");
        return ExitReplay(true);
    }

    // Must come before the widgets, since AddWidget reports each unit to the settlement.
    settlement.Begin(map, lineUp.supporter);
    SetUpScripts();
    DressStage();
    const std::optional<Units> units = RBattleSystem::PlaceUnits(*map, lineUp, Cache::randomSeed);
    // Without units there is nothing to fight with, and the battle is given up before anything is
    // enlisted.
    if (!units) return GiveUp("不是RP關卡但也沒有隊友--->返回大廳");
    for (const Unit& unit : *units) Enlist(unit);
    // Made only after all units are enlisted, as it is built from the full list.
    commands = TurnRules::RecordedCommands(OriginListUnitData);
    // Waves count from 0, so later ones stay in the list without a widget. DressStage must have
    // run by now, because it sets CurrentGVGIndex for a GvG map.
    AddWidgets(
        [&](const BattleUnitData& unit) { return unit.wave_id == 0 && unit.battle_id == CurrentGVGIndex; });
    // Looks only among the units shown, so it has to follow the widgets.
    BindToHosts();
    start(Logic());
}

void TurnBaseBattleController::SetUpScripts() {
    if (!LuaBattleController) return;
    // A map without a script and a script that can't be loaded both end in Setup with an empty
    // text.
    const auto script = map->script.empty() ? nullptr : FileManager::LoadTextAsset("script/" + map->script);
    LuaBattleController->Setup(script ? script->text : "");
    // PlaceUnits gets the same seed.
    LuaBattleController->InitRandomSeed(BattleDataCache::randomSeed);
}

void TurnBaseBattleController::DressStage() {
    turnBaseBattleUI->SetStageLabel(map->GetName());
    turnBaseBattleUI->SetBGTexture(map->BG);
    if (map->forceBattle) turnBaseBattleUI->SetActiveSystemButton(false);
    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(BattleDataCache::areaID);
    // Written for every battle, also as false when the area is unknown, so the value of an earlier
    // battle doesn't linger.
    if (OperatorManager::ins) OperatorManager::ins->isPVP = area && area->category == AreaCategory::PVP_ARENA;

    IsGVG = map->IsGvGBattle();
    if (!IsGVG) return;
    CurrentGVGIndex = 0;
    // One entry for each battle of the map, all starting at 0.
    GVGResultState.assign(map->BattleCount(), 0);
}

void TurnBaseBattleController::Enlist(const Unit& unit) {
    // Both lists start out equal. The second is the one from which AddWidgets draws later waves
    // and battles.
    ListUnitData.push_back(unit);
    OriginListUnitData.push_back(unit);

    const bool isAlly = TurnRules::IsAlly(*unit);
    // A reference to the field of the unit's side, so the line below keeps the asset of the first
    // unit enlisted there and later ones leave it alone.
    std::string& first = isAlly ? left_card_assetID : right_card_assetID;
    if (first.empty()) first = unit->assetID;
    (isAlly ? left_card_assetIDs : right_card_assetIDs)[unit->battle_id].push_back(unit->assetID);
    int& lastWave = isAlly ? MaxAllyWave : MaxEnemyWave;
    // Keeps the highest wave seen on that side: units of waves 0, 2 and 1 leave it at 2.
    lastWave = std::max(lastWave, unit->wave_id);

    if (isAlly && unit->infoRef && BattleCutController::instance)
        unit->cacheKey =
            BattleCutController::instance->AddNewSpine(GetSkinInfoOverride(*unit), *unit->playerDataRef);
}

// An enemy falls together with its host. Only those that begin the battle are bound.
void TurnBaseBattleController::BindToHosts() {
    const Units shown = ShownUnits();
    const auto findEnemy = [&](auto matches) -> Unit {
        const auto found = std::ranges::find_if(
            shown, [&](const Unit& unit) { return !TurnRules::IsAlly(*unit) && matches(*unit); });
        return found == shown.end() ? nullptr : *found;
    };
    for (const MapPoint& point : map->pointObject) {
        if (point.type() != MapPointType::Enemy) continue;
        // The same id may stand at several points, so the position decides which enemy is meant.
        // The host is known only by its id, and the first match is taken.
        const Unit bound = findEnemy([&](const BattleUnitData& unit) {
            return unit.id == point.id && unit.x == point.x && unit.y == point.y;
        });
        const Unit host = findEnemy([&](const BattleUnitData& unit) { return unit.id == point.host; });
        // A point whose enemy or host is not on the field is passed over without a word.
        if (bound && host) bound->HostTarget = host;
    }
}

void TurnBaseBattleController::AddWidgets(engine::FunctionRef<bool(const BattleUnitData&)> isDue) {
    for (const Unit& unit : OriginListUnitData)
        if (isDue(*unit)) AddWidget(unit);
}

// Only units that have come onto the field stand in the report.
void TurnBaseBattleController::AddWidget(const Unit& unit) {
    const bool isAlly = TurnRules::IsAlly(*unit);
    UIBattleUnit* widget = UIBattleUnit::AddUnit(isAlly ? *AllyObject : *EnemyObject,
                                                 (isAlly ? AllyGrid : EnemyGrid)->object(), unit);
    widget->SetName((isAlly ? "Ally_" : "Enemy_") + unit->OwnerID());
    // The callback holds its own copy of the unit pointer, so it doesn't depend on the caller's
    // reference once this method has returned.
    settlement.AddRestPoint(*unit, [unit] { return unit.get(); });
}

// CurrentEnemyWave must already stand at the new wave when this is called; calling it twice for
// one wave would add its widgets twice.
void TurnBaseBattleController::EnemyWaveRefresh() {
    AddWidgets([&](const BattleUnitData& unit) {
        return !TurnRules::IsAlly(unit) && unit.wave_id == CurrentEnemyWave;
    });
}

void TurnBaseBattleController::AllyWaveRefresh() {
    // Fallen allies leave before the new wave is added, which the enemy side doesn't do here.
    UIBattleUnit::RemoveDeadUnit(TurnRules::allies);
    AddWidgets([&](const BattleUnitData& unit) {
        return TurnRules::IsAlly(unit) && unit.wave_id == CurrentAllyWave;
    });
}

void TurnBaseBattleController::RefreshGVGBattle() {
    UIBattleUnit::RemoveStageUnit();
    // The wave is not looked at, unlike in SetUp, so every unit of the new battle enters at once.
    // CurrentGVGIndex must have been moved on beforehand.
    AddWidgets([&](const BattleUnitData& unit) { return unit.battle_id == CurrentGVGIndex; });
}
