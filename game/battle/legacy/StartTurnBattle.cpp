/*
 * Fills the hook tables of the guild and of the battle client with functions of the turn-based
 * battle. The functions look up their managers and controllers when they are called, so this may
 * run before any battle exists.
 */
#include "game/battle/legacy/StartTurnBattle.h"

#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/legacy/checker/ReplayCheckMode.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/rules/GuildSkillManager.h"
#include "game/battle/legacy/scenery/OperatorManager.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/guild/GuildHooks.h"

void StartTurnBattle() {
    guildHooks.GetColdDownTime = [](int skillID) {
        return GuildSkillManager::GetInstance().GetColdDownTime(skillID);
    };
    battleClientHooks.legacy = {
        .ResetUnitList = UIBattleUnit::ResetList,
        .TurnCount =
            [] {
                // There is a controller only while a battle's object is alive; without one the
                // count is 0.
                return TurnBaseBattleController::Instance ? TurnBaseBattleController::Instance->TurnCount()
                                                          : 0;
            },
        .SetAnnouncerPVP =
            [](bool isPVP) {
                // Does nothing if no operator manager is present.
                if (OperatorManager::ins) OperatorManager::ins->isPVP = isPVP;
            },
        .SetCheckProblem = [](const std::string& problem) { ReplayCheckMode::Run().checkProblem = problem; },
        .SaveFailedReplay =
            [](const std::shared_ptr<BattleLog>& record) {
                // Dereferences the record, so callers must pass one.
                ReplayCheckMode::Run().SaveFailedReplay(*record);
            }};
}
