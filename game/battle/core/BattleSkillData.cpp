/*
 * Keeps a skill's cooldown and decides whether its owner can pay for it.
 */
#include "game/battle/core/BattleSkillData.h"

#include <algorithm>

#include "game/battle/core/BattleUnitData.h"
#include "game/battle/core/BuffManager.h"

BattleSkillData::BattleSkillData(int id, int enhance) : Enhance(enhance) {
    setID(id);
}

void BattleSkillData::setID(int id) {
    ID = id;
    sdo = SkillData::GetDataInfo(id);
    // Setting the id also restarts the cooldown; an unknown id gets 0, but CanUse then refuses it.
    CD = sdo ? sdo->preCD : 0;
}

void BattleSkillData::Refresh() {
    CD = std::max(CD - 1, 0);
}

bool BattleSkillData::CanUse(const BattleUnitData& data) const {
    // Enhance counts from 0 and costs from 1: Enhance 0 asks for the cost of level 1.
    if (CD >= 1 || !sdo || data.mp < sdo->GetMPCost(Enhance + 1)) return false;
    if (sdo->costBuff == 0) return true;
    return std::ranges::any_of(data.GetBuffs(),
                               [&](const Buff& buff) { return buff.BuffID == sdo->costBuff; });
}
