#pragma once

#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
}

class KnightActionLog;

// A line of the guild's log.
class UIKnightLog : public BaseScrollViewObject {
  public:
    bool Setup(const KnightActionLog& log);  // false for an action that has no caption

  private:
    engine::Ref<engine::Label> logLabel, timeLabel;

    FIELDS(UIKnightLog, BaseScrollViewObject, logLabel, timeLabel)
};
