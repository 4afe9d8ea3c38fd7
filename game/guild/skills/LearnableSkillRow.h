#pragma once

#include "engine/base/Handler.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
}

// What the rows of commander skills and of guild skills share. A panel's detail view is such a row too.
class LearnableSkillRow : public BaseScrollViewObject {
  public:
    using ClickCallback = engine::Handler<LearnableSkillRow*>;

    int skillID = 0;

    virtual void Setup(int skillID, int index, ClickCallback clickCB) = 0;
    void UpdateSelectState(bool active);
    void ClickThis();

  protected:
    void ShowStanding(int skillID, int index, int points, bool isLearned);

    ClickCallback clickCB;

  private:
    engine::Ref<engine::Label> learnPoint;
    engine::Ref<engine::Object> learnNotYetHint, selectingHint;

    FIELDS(LearnableSkillRow, BaseScrollViewObject, learnPoint, learnNotYetHint, selectingHint)
    ACTIONS(ClickThis)
};
