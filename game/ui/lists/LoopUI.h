#pragma once

#include <vector>

#include "game/ui/lists/UIRecycleGrid.h"

// A screen to try the recycled grid with: the numbers from 1 to 500.
class LoopUI : public engine::Component {
  public:
    std::vector<int> TestList;

    void created() override;
    void started() override;

  private:
    engine::Ref<UIRecycleGrid> grid;

    FIELDS(LoopUI, engine::Component, TestList)
};
