#pragma once

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/WrapContent.h"

// An endless list with several items in each line. Their indices run 0, 1, 2 … along the lines.
class UIWrapContentMultiRow : public engine::WrapContent {
  public:
    int RowNum = 3;                       // items in a line; a grid or table overrules it
    engine::Ref<engine::Container> Grid;  // none: that of its own object

    void gather() override;
    void wrap() override;
    static void CheckItemState(engine::Object* item, bool state) { item->setActive(state); }

    void created() override;

  protected:
    void place() override;
    void announce(engine::Object* item, int place) override;

  private:
    int PerLine() const { return std::max(RowNum, 1); }

    int objectSize = 0;

    FIELDS(UIWrapContentMultiRow, engine::WrapContent, RowNum, Grid)
};
