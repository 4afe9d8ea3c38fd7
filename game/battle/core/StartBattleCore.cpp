/*
 * Fills the hooks through which the master data calls into the battle code.
 */
#include "game/battle/core/StartBattleCore.h"

#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/DamageFormula.h"
#include "game/masterdata/MasterDataHooks.h"

void StartBattleCore() {
    SkillFormulas& formulas = masterDataHooks.skillFormulas;
    formulas.damageP = BattleFormula::damageP;
    formulas.DamageAD = BattleFormula::DamageAD;
    formulas.DamageAP = BattleFormula::DamageAP;
    formulas.Shield = BattleFormula::Shield;
    // The hook passes the level first, but this form of Heal takes it third.
    formulas.Heal = [](int enhance, double mag, double powerAP, double skillPowerRate) {
        return BattleFormula::Heal(mag, powerAP, enhance, skillPowerRate);
    };
    masterDataHooks.overwriteOfArea = [](int areaID) {
        // Looked up on each call, so a later overwrite counts too; another area gets an empty
        // text.
        const auto& overwrite = BattleDataCache::overwriteRes;
        return BattleDataCache::isOverwriteRes && overwrite && overwrite->areaID == areaID
                   ? overwrite->mapData
                   : "";
    };
}
