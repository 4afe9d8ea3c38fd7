#pragma once

#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

// Shows where a recycled grid stands; the engine's bars can't measure a list whose cells do not all exist.
// The bar's pivot is at its start.
class UIRecycleScrollBar : public engine::Component {
  public:
    enum class Movement { Horizontal = 0, Vertical = 1 };
    enum class ShowCondition { Always = 0, OnlyIfNeeded = 1, WhenDragging = 2 };

    Movement movement = Movement::Horizontal;
    ShowCondition showScrollBars = ShowCondition::OnlyIfNeeded;
    engine::Ref<engine::Sprite> barBG, bar;
    glm::vec3 defaultPos{0, 0, 0};  // of the bar at the list's start
    glm::vec2 defaultSize{0, 0};    // of the track; zero: it lies along the list's view

    void Setup(engine::ScrollView* scrollView);
    void Refresh(int dataArrangeNum, int fillCount, int dataIndex, int floorFillCount);

    void lateFrame() override;

  private:
    void LayTrackAlongView();
    void SetScrollBarStatus(bool isNeeded);

    engine::Ref<engine::ScrollView> scrollView;

    FIELDS(UIRecycleScrollBar, engine::Component, movement, showScrollBars, barBG, bar, defaultPos,
           defaultSize)
};
ENUM_NAMES(UIRecycleScrollBar::Movement, Horizontal, Vertical)
ENUM_NAMES(UIRecycleScrollBar::ShowCondition, Always, OnlyIfNeeded, WhenDragging)
