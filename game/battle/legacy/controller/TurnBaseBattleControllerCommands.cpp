// Settles every unit's move for the turn: by the player, by the computer or from a record.
#include "game/battle/legacy/controller/TurnBaseBattleController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/legacy/checker/TurnVerdict.h"
#include "game/battle/legacy/controller/TurnColours.h"
#include "game/battle/legacy/rules/GuildSkillManager.h"
#include "game/battle/legacy/rules/TurnOrder.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/userdata/ClientData.h"

// Fills in the move of every standing unit for one turn, as NextSkillID on the unit's data, and
// the guild skill in UIBattleGuildSkill's static fields. In a replay ApplyRecord supplies both and
// nobody is asked. Otherwise the order matters: the player's choices come first, the computer
// fills only the units still at noSkill, and recording comes last so that it sees both.
// CastGuildSkill later reads the same static fields, whichever way they were filled.
engine::Routine<> TurnBaseBattleController::CommandPhase() {
    if (isReplay) co_return ApplyRecord();
    co_await GuildSkillTutorial();
    co_await AskPlayer();
    ChooseForTheRest();
    RecordCommands();
}

engine::Routine<> TurnBaseBattleController::GuildSkillTutorial() {
    // Skipped unless the tutorial's skill is learned, its flag is not yet set and the area allows
    // guild skills.
    if (!myPlayerData->profile->IsLearnedGuildSkill(ProjectConfig::TUTORIAL_GUILD_SKILL_ID) ||
        ClientData::instance().HasFlag("TutorialGuildSkill_2") || !CanUseGuildSkill(map->areaID))
        co_return;
    // WaitForMove waits only while isAuto is off, so with auto left on AskPlayer would run past
    // the player. The check is needed because the call is a toggle.
    if (isAuto) ToggleAuto();
    OpenUI("lobbyui", "Tutorial_GuildSkill_2", true);
    co_await engine::seconds(0.5);
}

engine::Routine<> TurnBaseBattleController::AskPlayer() {
    turnBaseBattleUI->SetActiveLogs(false);
    // The list is taken once, so an index keeps pointing at the same ally while the player steps
    // back and forth.
    Units member = StandingUnits();
    std::erase_if(member, [](const Unit& unit) { return !TurnRules::IsAlly(*unit); });
    for (int i = 0; i < std::ssize(member);) {
        co_await WaitForMove(member[i]);
        if (const int steps = TakeStepsBack(); steps > 0) {
            // With i at 2, back on the target panel gives 2 + 1 - 1 = 2, the same ally, and back
            // on the wheel gives 2 + 1 - 2 = 1. For the first ally the wheel would give -1, which
            // is held at 0.
            i = std::max(i + 1 - steps, 0);
            // The ally asked again may still hold a skill from before, and with the target panel
            // closed WaitForMove would take that for a finished move and return at once.
            TurnRules::ClearMove(*member[i]);
            continue;
        }
        turnBaseBattleUI->CloseBattleCommand();
        turnBaseBattleUI->CloseTargetSelectPanel();
        i++;
    }
    turnBaseBattleUI->SetActiveLogs(true);
    co_await engine::seconds(0.5);
}

// Until the unit has a whole move, the player goes back, or the computer takes over.
engine::Routine<> TurnBaseBattleController::WaitForMove(Unit unit) {
    // With auto on nothing is shown or awaited: the unit keeps noSkill and ChooseForTheRest picks
    // for it. Switching to auto during the wait ends the loop in the same way.
    if (!isAuto) turnBaseBattleUI->ShowBattleCommand(unit);
    while (!isAuto) {
        const TurnBaseBattleUIBase& screen = *turnBaseBattleUI;
        const bool hasSkill = unit->NextSkillID != TurnRules::noSkill;
        // Once a skill is chosen, the closing of the target panel ends the wait, whether a target
        // was picked or the player went back; TakeStepsBack tells the two apart. Before that, only
        // going back on the wheel ends it.
        if (hasSkill ? !screen.TargetSelectPanelIsShow() : screen.BattleCommandIsBack()) break;
        // Reached with both panels closed only while no skill is chosen, so the wheel is brought
        // back rather than leaving the player with nothing to press.
        if (!screen.BattleCommandIsShow() && !screen.TargetSelectPanelIsShow())
            turnBaseBattleUI->ShowBattleCommand(unit);
        co_await engine::nextFrame();
    }
}

// Counted from the next ally: back on the target panel asks the same one again, back on the wheel the one
// before.
int TurnBaseBattleController::TakeStepsBack() {
    // The bool of the target panel counts as 0 or 1, so the result is 0 when the player went on, 1
    // or 2 for one panel and 3 if both flags are set.
    const int steps =
        (turnBaseBattleUI->BattleCommandIsBack() ? 2 : 0) + turnBaseBattleUI->TargetSelectPanelIsBack();
    // Both flags must be cleared once read: a wheel flag left standing would end the next ally's
    // wait at once and step back again.
    turnBaseBattleUI->SetBattleCommandIsBack(false);
    turnBaseBattleUI->SetTargetSelectPanelIsBack(false);
    return steps;
}

// Covers the enemies as well as the allies that auto mode left without a skill. Units that already
// have one are not touched. GetUnit must find a widget for each standing unit.
void TurnBaseBattleController::ChooseForTheRest() {
    for (const Unit& unit : StandingUnits())
        if (unit->NextSkillID == TurnRules::noSkill)
            unit->NextSkillID = TurnRules::ComputersChoice(*unit, GetUnit(unit)->canCastUltimateSkill);
}

void TurnBaseBattleController::RecordCommands() {
    // ApplyRecord reads with the same turn, battle index and unit lists, so a change to what is
    // passed here has to be made there too.
    commands.Write(BattleDataCache::battleReplayLog->commands,
                   {TurnCount(), CurrentGVGIndex, ListUnitData, ShownUnits()},
                   {UIBattleGuildSkill::NextSkill, UIBattleGuildSkill::NextTarget});
}

// A gap in the record ends the replay, and with it the routine of the battle.
void TurnBaseBattleController::ApplyRecord() {
    TurnRules::RecordedCommands::GuildMove guild;
    const auto gap = commands.Read(BattleDataCache::battleReplayLog->commands,
                                   {TurnCount(), CurrentGVGIndex, ListUnitData, ShownUnits()}, guild);
    // The guild move is taken over only when the whole turn could be read; after a gap the static
    // fields stay as they were.
    if (!gap) {
        UIBattleGuildSkill::NextSkill = guild.skill;
        UIBattleGuildSkill::NextTarget = guild.target;
        return;
    }
    // Missing data is accepted if the battle turns out to have ended in a retreat by then. A gap
    // of another kind skips that test and fails the replay.
    if (gap->isMissingData && TurnRules::IsRetreatWithin(*BattleDataCache::replayRawData, DecompressBattleLog,
                                                         BattleDataCache::battleLog)) {
        engine::logInfo("驗證成功! (資料不完全)");
        // Passing true makes ExitReplay compare the logs itself, so a problem can still be noted
        // here.
        ExitReplay(true);
    } else {
        engine::logError(gap->problem);
        FailReplay(gap->problem);
    }
    // This is a plain function, so a return would let CommandPhase finish normally and the turn go
    // on after the replay has been left.
    throw engine::RoutineEnded();
}

// The player's own figure casts it from beside the field, without a widget.
engine::Routine<> TurnBaseBattleController::CastGuildSkill() {
    const Skill skill = UIBattleGuildSkill::NextSkill;
    // Nothing is logged or performed when no skill was chosen or CastSkill refuses it.
    if (!skill || !GuildSkillManager::CastSkill(*skill)) co_return;
    const UserInfo& profile = *myPlayerData->profile;
    // The caster is made for this one cast and is not added to the unit lists. The shared pointer
    // in this routine keeps it alive until Perform has finished.
    const auto master =
        std::make_shared<BattleUnitData>(map.get(), MapPoint(), profile.GetGuildMasterCardInfo(), nullptr,
                                         profile.GetGuildMasterCardData().get());
    master->NextSkillID = skill->id;
    master->NextTarget = UIBattleGuildSkill::NextTarget;

    if (skill->id == TurnRules::reversingSkill) {
        // A second cast restores the usual order, since the flag is flipped and not set.
        isActionReverse = !isActionReverse;
        LogBattle({.type = LogType::reverseAction});
        PrintLine(TurnColours::blue, "4_btLog_reverseAction");
    }
    LogBattle({.type = LogType::pskill, .card = std::to_string(profile.guildMasterID()), .skill = skill->id});
    PrintLine(TurnColours::blue, "4_btLog_pskill", master->Name, skill->GetName());
    co_await Perform(skill, master);
}
