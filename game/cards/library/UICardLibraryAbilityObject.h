#pragma once

#include <memory>

#include "game/cards/library/LibraryRewards.h"
#include "game/ui/cards/StarAnimation.h"

namespace engine {
class Label;
}

class Card;
class CardInformation;
class UISkillInfo;

// What one card adds to all the player's cards by its limit breaks, its level and two of its skills. Its
// template may leave out any widget.
class UICardLibraryAbilityObject : public engine::Component {
  public:
    // Without a card both hide the panel.
    void ShowCurrent(const std::shared_ptr<Card>& card);  // what is earned, and what comes next
    void ShowMax(const std::shared_ptr<Card>& card);      // the best that can be reached

    int NextOrdinalLimit() const { return limit.NextOrdinal(); }
    int NextOrdinalLevel() const { return level.NextOrdinal(); }
    int NextOrdinalSkill1() const { return skill1.steps.NextOrdinal(); }
    int NextOrdinalSkillUlt() const { return skillUlt.steps.NextOrdinal(); }

  private:
    struct Skill {
        int id = 0, levelMax = 1;
        RewardSteps steps;
    };

    bool SetupCard(const std::shared_ptr<Card>& card);
    Skill SkillOf(int id) const;
    void Draw(bool showsBest);
    void DrawSkill(UISkillInfo* row, const Skill& skill, bool showsBest);

    engine::Ref<UISkillInfo> skill1InfoObj, skillUltInfoObj;
    engine::Ref<engine::Label> levelLabel;
    StarAnimation::List limits;
    // The objects are shown while there is no reward.
    engine::Ref<engine::Label> limitCurrentValueLabel, limitNextValueLabel, levelCurrentValueLabel,
        levelNextValueLabel;
    engine::Ref<engine::Label> skill1CurrentValueLabel, skill1NextValueLabel, skillUltCurrentValueLabel,
        skillUltNextValueLabel;
    engine::Ref<engine::Object> limitDisableObject, levelDisableObject, skill1DisableObject,
        skillUltDisableObject;

    std::shared_ptr<Card> cardData;  // a copy
    Row<CardInformation> cardInfo;
    int levelNow = 1, levelMax = 1;
    RewardSteps limit, level;
    Skill skill1, skillUlt;

    FIELDS(UICardLibraryAbilityObject, engine::Component, skill1InfoObj, skillUltInfoObj, levelLabel, limits,
           limitCurrentValueLabel, limitNextValueLabel, limitDisableObject, levelCurrentValueLabel,
           levelNextValueLabel, levelDisableObject, skill1CurrentValueLabel, skill1NextValueLabel,
           skill1DisableObject, skillUltCurrentValueLabel, skillUltNextValueLabel, skillUltDisableObject,
           (NextOrdinalLimit, NextOrdinalLimit, none), (NextOrdinalLevel, NextOrdinalLevel, none),
           (NextOrdinalSkill1, NextOrdinalSkill1, none), (NextOrdinalSkillUlt, NextOrdinalSkillUlt, none))
};
