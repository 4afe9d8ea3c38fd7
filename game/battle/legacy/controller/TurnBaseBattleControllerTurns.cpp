// The course of a battle: the opening, the phases of a turn, waves and sub-battles.
#include "game/battle/legacy/controller/TurnBaseBattleController.h"

#include <algorithm>
#include <limits>

#include "engine/scene/Clock.h"
#include "engine/widgets/Grid.h"
#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/legacy/controller/TurnColours.h"
#include "game/battle/legacy/rules/GuildSkillManager.h"
#include "game/battle/legacy/rules/TurnOrder.h"
#include "game/battle/legacy/scenery/UIBattleStart.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/userdata/ClientData.h"

namespace {

// ChangeSubBattle stores these in GVGResultState, which ShowBanner hands to the GVG banner.
constexpr int subBattleWon = 1, subBattleLost = 2;

// What a buff does to its carrier when a turn begins.
struct BuffEffect {
    // Points at the hp or the mp field of a buff's row, so one loop can read both. The value is a
    // fraction of the unit's maximum, negative for a loss.
    double BuffInformation::* share;
    int sign;  // of the share
    TurnRules::BtLogType type;
    const char* line;
    glm::vec4 lineColour;
    const char* sound;
    glm::vec4 numberColour;

    bool isAboutHP() const { return share == &BuffInformation::hp; }

    // The widget's calls count a loss as positive, hence the flipped sign: a recovery of 200
    // reaches DoDamage as -200, a loss of 200 reaches DoBuffDamage as 200.
    void apply(UIBattleUnit& widget, int amount) const {
        if (!isAboutHP()) return widget.DoCharge(-amount);
        if (sign < 0) return widget.DoBuffDamage(-static_cast<double>(amount));
        widget.DoDamage(-amount);
    }
};

// A buff is held against the rows from top to bottom, so gains come before losses. As a share has
// only one sign, at most one hp row and one mp row fit the same buff.
constexpr BuffEffect buffEffects[] = {
    {&BuffInformation::hp, 1, TurnRules::BtLogType::buff_recoverHP, "4_btLog_buff_recoverHP",
     TurnColours::yellow, "heal", TurnColours::yellow},
    {&BuffInformation::mp, 1, TurnRules::BtLogType::buff_recoverMP, "4_btLog_buff_recoverMP",
     TurnColours::yellow, "buff", TurnColours::lightBlue},
    {&BuffInformation::hp, -1, TurnRules::BtLogType::buff_loseHP, "4_btLog_buff_loseHP", TurnColours::green,
     "hit", TurnColours::white},
    {&BuffInformation::mp, -1, TurnRules::BtLogType::buff_loseMP, "4_btLog_buff_loseMP", TurnColours::green,
     "down", TurnColours::lightBlue}};

// Lets a null screen through as a null banner, which ShowBanner checks before it sets anything up.
UIBattleStart* bannerOf(engine::Object* screen) {
    return screen ? screen->get<UIBattleStart>() : nullptr;
}

}  // namespace

// The loop has no exit condition, and PlayTurn returns nothing that could end it. A std::exception
// that gets this far is passed to GiveUp as text, and no further turn is played.
engine::Routine<> TurnBaseBattleController::Logic() {
    try {
        co_await Opening();
        while (true) co_await PlayTurn();
    } catch (const std::exception& error) {
        GiveUp(std::string("The battle can't go on: ") + error.what());
    }
}

// Prepares what the first turn relies on. InitAbility has to run before BeginTurn calls
// UpdateTurn, since the guild points and rests outlive a battle and would otherwise carry over. A
// GVG battle shows no banner here, because PlayTurn does it whenever needShowGVGInfo is set.
engine::Routine<> TurnBaseBattleController::Opening() {
    turnBaseBattleUI->SetEnableFadeOut(true);
    if (!map->story.empty() && !isReplay) {
        // The story plays at normal speed; AdjustSpeed sets the pace of the battle only
        // afterwards.
        engine::time().setTimeScale(1);
        co_await _TriggerEvent(map->story, map->GetOutline(false));
    }
    AdjustSpeed();
    PlayBGM();
    if (!IsGVG) co_await ShowBanner();
    co_await turnBaseBattleUI->QuickMsg();
    GuildSkillManager::InitAbility(myPlayerData->profile);
    GiveKnightSkills();
}

// Against a player. It ends itself.
engine::Routine<> TurnBaseBattleController::ShowBanner() {
    if (!enemyData) co_return;
    const engine::Ref<UIBattleStart> banner = IsGVG ? GetBattleGVGStartUI() : GetBattleStartUI();
    co_await engine::nextFrame();
    // Comes after the frame's wait, so it covers both a banner that failed to open and one that
    // vanished during that frame.
    if (!banner) co_return;
    if (IsGVG) {
        banner->SetupGVG(myPlayerData, left_card_assetIDs, enemyData, right_card_assetIDs, CurrentGVGIndex,
                         GVGResultState);
    } else {
        banner->Setup(myPlayerData, left_card_assetID, enemyData, right_card_assetID);
    }
    // The Ref turns empty once the banner is gone, which is what ends this wait.
    co_await engine::until([banner] { return !banner; });
}

UIBattleStart* TurnBaseBattleController::GetBattleStartUI() {
    return bannerOf(OpenUI(ConfigStringData::GetConfig("bt_battleStart_pvp_uiBundle"),
                           ConfigStringData::GetConfig("bt_battleStart_pvp_uiAsset"), false));
}

UIBattleStart* TurnBaseBattleController::GetBattleGVGStartUI() {
    return bannerOf(
        OpenUI(ConfigStringData::GetConfig("bt_battleStart_pvp_uiBundle"), "BattleStartGVG", false));
}

// What the guilds of the two players have learned, for the whole battle.
void TurnBaseBattleController::GiveKnightSkills() {
    const KnightInfo* own = myPlayerData->knightInfo.get();
    // A replay asks the recorded guild for its id, a live battle the profile. An empty id means no
    // guild, so the player's units get no buffs from it.
    if (own && (isReplay ? own->knightUID : myPlayerData->profile->knightUID).empty()) own = nullptr;
    const KnightInfo* other = enemyData ? enemyData->knightInfo.get() : nullptr;

    constexpr int endless = std::numeric_limits<int>::max();
    BuffManager& buffs = BuffManager::GetInstance();
    // Each unit is its own giver. As in GiveBuff, the two numbers after the giver are the stack
    // limit and the turns; the last argument adds one stack.
    for (const Unit& unit : ListUnitData) {
        const KnightInfo* guild = TurnRules::IsAlly(*unit) ? own : other;
        if (!guild) continue;
        for (int buffID : guild->knightSkills) {
            buffs.AddBuff(unit->OwnerID(), buffID, unit->OwnerID(), endless, endless, 1);
            buffs.UpdateTurn(unit->OwnerID(), buffID, endless);  // a new buff has no turns left
        }
    }
}

// Runs the phases in a fixed order: MemoryPhase raises stayTurn, which PassivePhase then reads.
// When ActionPhase returns false, EndTurn is skipped, so a turn that brought a new wave or
// sub-battle isn't tested for victory or defeat. The exchange clears the flag while reading it, so
// the banner appears once for each time the flag is set.
engine::Routine<> TurnBaseBattleController::PlayTurn() {
    if (IsGVG && std::exchange(needShowGVGInfo, false)) co_await ShowBanner();
    co_await BeginTurn();
    co_await MemoryPhase();
    co_await CommandPhase();
    co_await CastGuildSkill();
    co_await PassivePhase();
    if (co_await ActionPhase()) co_await EndTurn();
}

// Counts the turn up first, so the label, the log and the later checks share one number; after
// ChangeSubBattle has set it to 0, the next turn is 1 again. Buffs are updated before
// ApplyBuffEffects reads them, so only those still held after the update take effect.
engine::Routine<> TurnBaseBattleController::BeginTurn() {
    _TurnCount = TurnCount() + 1;
    turnBaseBattleUI->SetTurnPanelLabel(std::to_string(TurnCount()));
    // Both wave numbers count from 0: CurrentEnemyWave 0 with MaxEnemyWave 2 reads "WAVES 1/3". A
    // battle with a single wave shows no label.
    turnBaseBattleUI->SetWaveLabel(
        MaxEnemyWave >= 1 ? engine::compose("WAVES {0}/{1}", CurrentEnemyWave + 1, MaxEnemyWave + 1) : "");
    UIBattleGuildSkill::ResetTurnSetting();
    GuildSkillManager::GetInstance().UpdateTurn();
    ArrangeField();
    co_await engine::seconds(0.5);

    turnBaseBattleUI->StartTurn(TurnCount());
    BuffManager::GetInstance().UpdateTurn();
    SortAGI(ListUnitData, false);
    for (const Unit& unit : StandingUnits()) co_await ApplyBuffEffects(unit);

    LogBattle({.type = LogType::turnStart, .param1 = TurnCount()});
    PrintLine(TurnColours::black, "4_btLog_turnStart", TurnCount());
    co_await turnBaseBattleUI->TurnBegin();
}

void TurnBaseBattleController::ArrangeField() {
    const auto foes = std::ranges::count(StandingUnits(), TurnRules::enemies, &BattleUnitData::Team);
    // With one foe or none the cells keep their last width. It is set before layOut so that this
    // layout already uses it.
    if (foes >= 2) EnemyGrid->cellWidth = foes == 2 ? 675 : 500;
    AllyGrid->layOut();
    EnemyGrid->layOut();
}

// Works through the unit's buffs one at a time, waiting for each number to be shown. BuffsOf
// builds a list of its own, so the loop doesn't depend on the manager's list staying unchanged
// during those waits.
engine::Routine<> TurnBaseBattleController::ApplyBuffEffects(Unit unit) {
    const Widget bu = GetUnit(unit);
    TurnRules::ClearMove(*unit);
    for (const BuffRow& bd : TurnRules::BuffsOf(*unit)) {
        for (const BuffEffect& effect : buffEffects) {
            const double share = (*bd).*effect.share;
            // Skips a share of zero or of the other sign: -0.1 in a row with sign 1 gives -0.1 and
            // is passed over, with sign -1 it gives 0.1 and counts.
            if (!(share * effect.sign > 0)) continue;
            // Taken from the maximum, not from what the unit has left, and it keeps the sign of
            // the share: -0.1 of 2000 maxHp is -200, which is also what the log and the number on
            // screen receive.
            const int amount =
                BattleFormula::ToInt(share * (effect.isAboutHP() ? int{unit->maxHp} : TurnRules::fullMP));
            effect.apply(*bu, amount);
            LogBattle(
                {.type = effect.type, .card = TurnRules::CardText(*unit), .buff = bd->id, .damage = amount});
            PrintLine(effect.lineColour, effect.line, bd->GetName(), unit->Name, amount);
            SystemSFX::GetInstance().Play(effect.sound);
            co_await turnBaseBattleUI->ShowDamageObject(
                {.value = amount,
                 .colour = effect.numberColour,
                 .position = effect.isAboutHP() ? bu->PlaceOfBuffs() : bu->Place(),
                 .scale = 0.75f},
                0.25f);
        }
    }
    bu->RefreshBuff();
    // Set after the loop, because the mp rows may have charged or drained the unit.
    bu->canCastUltimateSkill = TurnRules::HasUltimate(*unit) && unit->mp >= TurnRules::fullMP;
}

// Raises stayTurn once a turn for each living unit it reaches, before IsDue looks at it, so a
// skill is judged by the count that includes this turn. Memory skills that aren't passive are
// passed over.
engine::Routine<> TurnBaseBattleController::MemoryPhase() {
    SortAGI(ListUnitData, true);
    co_await engine::seconds(0.05);
    while (!Sorted.empty()) {
        // Done before each unit is taken, so that a skill just performed can still affect who
        // comes next.
        SortQueueAgain();
        const Unit unit = TakeFromQueue();
        // Checked only when the unit's place comes up, since an earlier skill in this phase may
        // have removed or killed it.
        if (!IsExsistUnit(unit) || !TurnRules::IsAlive(*unit)) continue;
        unit->stayTurn++;
        for (const auto& [cardID, memory] : unit->memorySkillList) {
            const Skill skill = SkillData::GetDataInfo(memory->ID);
            if (!skill->IsPassive() || !TurnRules::IsDue(*skill, unit->stayTurn)) continue;
            LogBattle({.type = LogType::mskill, .card = TurnRules::CardText(*unit), .skill = skill->id});
            co_await Perform(skill, unit);
        }
    }
}

// Goes through the queue like MemoryPhase, but uses stayTurn without raising it; raising it here
// too would make skills fall due at the wrong turns. Whether the queue is sorted again between
// units depends on passivePhaseSortAgi.
engine::Routine<> TurnBaseBattleController::PassivePhase() {
    SortAGI(ListUnitData, true);
    co_await engine::seconds(0.05);
    while (!Sorted.empty()) {
        if (passivePhaseSortAgi()) SortQueueAgain();
        const Unit unit = TakeFromQueue();
        if (!IsExsistUnit(unit) || !TurnRules::IsAlive(*unit)) continue;
        const Skill skill = TurnRules::PassiveSkillOf(*unit);
        if (!skill || !TurnRules::IsDue(*skill, unit->stayTurn)) continue;
        LogBattle({.type = LogType::pskill, .card = TurnRules::CardText(*unit), .skill = skill->id});
        PrintLine(TurnColours::OfActor(*unit), "4_btLog_pskill", unit->Name, skill->GetName());
        co_await Perform(skill, unit);
    }
}

// False when a new wave or sub-battle has cut the turn short.
engine::Routine<bool> TurnBaseBattleController::ActionPhase() {
    SortAGI(ListUnitData, false);
    const Units order = TurnRules::InOrderOfAction(ShownUnits());
    // Replaces the queue with the order of action, taken from the units shown at this moment; one
    // that appears later in the phase isn't in it.
    Sorted.assign(order.begin(), order.end());
    while (!Sorted.empty()) {
        const Unit unit = TakeFromQueue();
        if (!TurnRules::IsAlive(*unit)) continue;
        co_await engine::seconds(0.1);
        const Skill used = co_await Act(unit);
        // Without a used skill there is no new sorting and no check for a cleared wave.
        if (!used) continue;
        // Only a skill with actionSequence 0 has the remaining queue sorted again; after others it
        // stays as it was.
        if (used->actionSequence == 0) SortQueueAgain();
        // Checked after each action, so units still waiting in the queue lose their move when the
        // field changes.
        if (co_await (IsGVG ? ChangeSubBattle() : ChangeWaves())) co_return false;
    }
    co_return true;
}

// Judges both sides before changing either, so both can move on in one call. Clearing the last
// wave doesn't count: with MaxEnemyWave 2, waves 0 and 1 lead to another, while an empty wave 2
// returns false and lets the turn run on to EndTurn.
engine::Routine<bool> TurnBaseBattleController::ChangeWaves() {
    const auto isCleared = [&](int team, int wave, int lastWave) {
        return wave < lastWave && !HasLiving(team, &BattleUnitData::wave_id, wave);
    };
    const bool isEnemyNextWave = isCleared(TurnRules::enemies, CurrentEnemyWave, MaxEnemyWave);
    const bool isAllyNextWave = isCleared(TurnRules::allies, CurrentAllyWave, MaxAllyWave);
    if (isEnemyNextWave) {
        CurrentEnemyWave++;
        co_await turnBaseBattleUI->EnemyNextWaveTransition();
        EnemyWaveRefresh();
    }
    if (isAllyNextWave) {
        CurrentAllyWave++;
        co_await turnBaseBattleUI->AllyNextWaveTransition();
        AllyWaveRefresh();
    }
    co_return isEnemyNextWave || isAllyNextWave;
}

// In its last allowed turn a sub-battle counts as lost after the first action, whoever is left.
engine::Routine<bool> TurnBaseBattleController::ChangeSubBattle() {
    const auto hasLiving = [&](int team) {
        return HasLiving(team, &BattleUnitData::battle_id, CurrentGVGIndex);
    };
    // Loss is decided first, so a sub-battle in which both sides have fallen counts as lost.
    const bool isLost = !hasLiving(TurnRules::allies) || TurnRules::IsOutOfTurns(*map, TurnCount());
    if (!isLost && hasLiving(TurnRules::enemies)) co_return false;
    GVGResultState.at(CurrentGVGIndex) = isLost ? subBattleLost : subBattleWon;
    // No unit of the next battle_id means this was the last sub-battle. Its result is already
    // stored, and false lets the turn go on to EndTurn.
    if (std::ranges::count(ListUnitData, CurrentGVGIndex + 1, &BattleUnitData::battle_id) == 0)
        co_return false;

    CurrentGVGIndex++;
    co_await turnBaseBattleUI->GVGNextBattleTransition();
    // BeginTurn adds one, so the new sub-battle starts at turn 1 and its turn limit counts afresh.
    _TurnCount = 0;
    needShowGVGInfo = true;
    RefreshGVGBattle();
    ArrangeField();
    co_return true;
}

// Asks for victory first, so conditions met in the last allowed turn reach Finish as WIN before
// the turn limit is looked at.
engine::Routine<> TurnBaseBattleController::EndTurn() {
    if (TurnRules::AreWinConditionsMet(*map, TurnCount(), IsAllDead(TurnRules::enemies),
                                       IsAllDead(TurnRules::allies)))
        co_await Finish(BATTLE_RESULT::WIN);
    if (TurnRules::IsOutOfTurns(*map, TurnCount())) co_await Finish(BATTLE_RESULT::LOSE);
}
