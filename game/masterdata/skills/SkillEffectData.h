#pragma once

#include "game/masterdata/skills/SkillCommonInformation.h"

// One hit of a skill in the lane battle: whom it hits, where, when, and what else it starts.
class SkillEffectInformation : public SkillCommonInformation {
  public:
    enum class TargetType { Nearst = 0, Farthest = 1, Front = 2, Distance = 3 };

    TargetType targetType = TargetType::Nearst;
    int position = 1;
    int areaRadius = 0;
    int delay = 24;
    int speed = 0;
    int knockback = 0;
    int specialMoveSpeed = 0;
    std::vector<int> specialMoveEffects;
    int fieldDuration = 0;
    int fieldInterval = 60;
    std::vector<int> fieldTickEffects;
    std::vector<int> fieldEndEffects;
    double probability = 0;
    std::string hitPrefabName;

    std::string GetInfo(double atk, double mag, int enhance, double skillPowerRate, int limitBreak) const;
    using SerialDataInfo::GetInfo;

    FIELDS(SkillEffectInformation, SkillCommonInformation, targetType, position, areaRadius, delay, speed,
           knockback, specialMoveSpeed, specialMoveEffects, fieldDuration, fieldInterval, fieldTickEffects,
           fieldEndEffects, probability, hitPrefabName)
};

class SkillEffectData : public MasterTable<SkillEffectData, SkillEffectInformation> {
  public:
    static constexpr auto fileName = "SkillEffect.json";

    using TargetType = SkillEffectInformation::TargetType;

    // Never none: an unknown id gives a plain hit.
    static Row<SkillEffectInformation> GetDataInfo(int id);
    static Rows<SkillEffectInformation> GetGuildSkills();
};
