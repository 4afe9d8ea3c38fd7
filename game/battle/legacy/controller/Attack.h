#pragma once

#include <glm/vec3.hpp>

#include "game/battle/legacy/controller/TurnBaseBattleController.h"

// What one action does to one target: a hit, or the hits of a combo.
struct TurnBaseBattleController::Attack {
    static constexpr double EFFECT_SECONDS = 5;
    static constexpr float RISE_PER_HIT = 50;

    Unit current, target;
    Skill sdo;
    Widget currentUnit, bu;  // their widgets
    bool isDummyUnit;        // the attacker began its action without a widget

    int hits = 0;  // before the present one
    int beforeHP = 0;
    bool isRecover = false;  // the present hit has revived the target
    bool isPlayedWoundCV = false;
    SkillIDs departureConditionSkills = {};  // with which the attacker follows up
    SkillIDs counterSkills = {};

    bool isAssistSkill() const { return sdo->IsAssistSkill(); }
    bool isHealSkill() const { return sdo->powerAP < 0; }
    glm::vec3 rise() const { return {0, RISE_PER_HIT * static_cast<float>(hits), 0}; }

    int skillLevel(int withoutOne) const {
        const auto own = std::ranges::find(current->SkillList, sdo->id, &BattleSkillData::ID);
        return own == current->SkillList.end() ? withoutOne : (*own)->Enhance;
    }
};
