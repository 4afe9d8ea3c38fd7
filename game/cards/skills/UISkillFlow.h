#pragma once

#include <vector>

#include "game/cards/skills/UISkillInfo.h"

namespace engine {
class Tween;
}

class BaseUITable;

// A link in a chain of skills.
class UISkillFlowObj : public UISkillInfo {
  public:
    engine::Ref<engine::Object> nextSkill;  // the arrow from the skill before
    engine::Ref<engine::Object> loop;       // the chain begins again after this one

  private:
    FIELDS(UISkillFlowObj, UISkillInfo, nextSkill, loop)
};

// The order in which a card uses its skills in battle: one chain at the start, then one over and over.
class UISkillFlow : public engine::Component {
  public:
    using Request = SkillRow::Request;

    engine::Ref<BaseUITable> startTable, loopTable;
    std::vector<engine::Ref<engine::Object>> startUIList;  // shown only with a chain at the start
    engine::Ref<BaseUITable> rootTable;                    // holds both
    engine::Ref<engine::Tween> tweenAlpha;

    // The sequences hold places in `skills`.
    void Setup(std::shared_ptr<Card> card, Row<CardInformation> info, const std::vector<int>& skills,
               const std::vector<int>& startSkillSequence, const std::vector<int>& loopSkillSequence,
               bool isUseMyCards, Request refineCB = {}, Request awakenCB = {});
    void Setup(std::shared_ptr<Card> card, Row<CardInformation> info, bool isUseMyCards,
               Request refineCB = {}, Request awakenCB = {});
    void SetStartUIState(bool active);

    void enabled() override { RefreshTable(); }

  private:
    void RefreshTable();

    FIELDS(UISkillFlow, engine::Component, startTable, startUIList, loopTable, tweenAlpha, rootTable)
};
