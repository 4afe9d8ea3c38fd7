#pragma once

#include <vector>

#include "engine/widgets/Label.h"
#include "game/net/apidata/KnightActionLog.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// A row of the guild's action log. Its set-up leaves the labels as they are.
class UIActionLog : public BaseScrollViewObject {
  public:
    std::vector<engine::Ref<engine::Label>> logLabel;
    engine::Ref<engine::Label> timeLabel;

    void Setup(const KnightActionLog& log);

  private:
    FIELDS(UIActionLog, BaseScrollViewObject, logLabel, timeLabel)
};
