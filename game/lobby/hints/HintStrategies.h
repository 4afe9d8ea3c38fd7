#pragma once

#include <memory>
#include <vector>

#include "game/net/apidata/HintType.h"

// Counts the hints of one feature, if the list names its type. A locked feature keeps its counters.
class IHintStrategy {
  public:
    virtual ~IHintStrategy() = default;

    virtual void UpdateHint(const std::vector<HintType>& updateList) = 0;
};

std::vector<std::unique_ptr<IHintStrategy>> MakeHintStrategies();
