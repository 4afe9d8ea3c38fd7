#pragma once

#include <string>

#include "engine/base/Fields.h"

// A red dot that shows the hint counter of a key. Tabs and rows point theirs to what they stand for.
class HintBadge {
  public:
    virtual ~HintBadge() = default;

    virtual void SetKey(const std::string& key) = 0;
    virtual void RefreshUI() = 0;

  private:
    INTERFACE(HintBadge)
};
