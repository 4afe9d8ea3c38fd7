#pragma once

#include "engine/widgets/Container.h"
#include "engine/widgets/Pivot.h"

namespace engine {

// Puts its children into cells of one size, left to right and then down.
class Grid : public Container {
  public:
    float cellWidth = 200;
    float cellHeight = 200;
    int maxPerLine = 0;            // 0: all in one line; 1 makes a column
    Pivot pivot = Pivot::TopLeft;  // which of the children's positions lies on the grid's own

  protected:
    void place(const std::vector<Object*>& children) override;

  private:
    FIELDS(Grid, Container, cellWidth, cellHeight, maxPerLine, pivot)
};

}  // namespace engine
