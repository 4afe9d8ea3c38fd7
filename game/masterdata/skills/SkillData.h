#pragma once

#include <span>

#include "game/masterdata/skills/SkillCommonInformation.h"
#include "game/masterdata/skills/SkillEffectData.h"

class Card;

// A skill of a card, a guild or an enemy.
class SkillInformation : public SkillCommonInformation {
  public:
    int skillTime = 70;
    std::vector<int> effects;  // as loaded; the battle plays Effects()
    int awakenRefineType = 0;
    std::string timeline;
    std::string endingHitPrefabName;
    std::string endingHealPrefabName;

    SkillInformation() { cd = -1; }

    // The effect rows that make up the skill. Without any of its own it is played as the effect with the
    // skill's id.
    std::span<const int> Effects() const;
    bool IsImmediateSkill() const { return !timeline.empty(); }
    bool IsSpecialMoveSkill() const;

    // The materials that awaken this skill on a card. An empty list comes with the caption key of the reason.
    std::vector<Stuff> GetAwakenRequire(const Card* card, std::string& failedReason, bool isAwaken = false,
                                        bool isAwakenSP = false) const;
    // Also true when only materials are missing; notEnough tells.
    bool CanAwaken(int skillLevel, const Card* card, bool& notEnough, std::vector<Stuff>& require) const;

    // The description with its numbers filled in. Beyond the limit-break bonus it is that of the bonus skill.
    std::string GetInfo(double atk, double mag, int enhance, double skillPowerRate, int limitBreak) const;
    using SerialDataInfo::GetInfo;
    std::string GetEffectInfo(double atk, double mag, int enhance, double skillPowerRate,
                              int limitBreak) const;

    FIELDS(SkillInformation, SkillCommonInformation, skillTime, effects, awakenRefineType, timeline,
           endingHitPrefabName, endingHealPrefabName)
};

class SkillData : public MasterTable<SkillData, SkillInformation> {
  public:
    static constexpr auto fileName = "Skill.json";

    using TargetType = SkillEffectInformation::TargetType;

    // Never none: an unknown id gives a plain hit.
    static Row<SkillInformation> GetDataInfo(int id);
    static Rows<SkillInformation> GetGuildSkills();
};
