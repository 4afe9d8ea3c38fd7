#pragma once

#include "engine/widgets/ScrollView.h"

class UIRecycleGrid;

// The bar by which the player drags a recycled list. In its template the bar's sprite has the length of the
// whole track and stands at the origin of its parent.
class UIBar : public engine::Component {
  public:
    // The last two are turned with the bar's parent: a sprite laid out upright for a horizontal list, and one
    // laid out flat for a vertical list.
    enum class Movement { Horizontal = 0, Vertical = 1, VHorizontal = 2, HVertical = 3 };

    Movement movement = Movement::Horizontal;
    engine::Ref<engine::Object> bar;
    int barSize = 50;  // its least length

    void Setup(engine::ScrollView* scrollView);  // while the list is at its start
    void ResetBar();                             // before each further Setup

    // To keep the list's place over a refill: the clip offset along the list, or -1 before the first Setup.
    float GetLastPosition() const;
    void GoPosition(float LP);

    void OnPressed(engine::Object* go, bool isPressed);
    void OnDrag(engine::Object* go, glm::vec2 delta);

    void frame() override;
    void disabled() override { Pressed = false; }

  private:
    int BarAxis() const {
        return movement == Movement::Horizontal || movement == Movement::HVertical ? 0 : 1;
    }
    int ListAxis() const {
        return movement == Movement::Horizontal || movement == Movement::VHorizontal ? 0 : 1;
    }
    float Forward() const { return ListAxis() == 0 ? 1 : -1; }  // the way that the clip offset takes
    float DistanceAt(float clip) const { return (clip - topScrollViewPanelClipOffset) * Forward(); }
    void SetBarLength(int length);
    void PlaceBar(float coordinate);
    void ScrollTo(float distance);

    engine::Ref<engine::ScrollView> ScrollView;
    engine::Ref<UIRecycleGrid> grid;
    float top = 0, bottom = 0;  // where the bar stands at the list's start and end
    float topScrollViewObjectPosition = 0;
    float topScrollViewPanelClipOffset = 0;
    bool Pressed = false;
    int OriginBarSize = 0;

    FIELDS(UIBar, engine::Component, movement, bar, barSize)
};
ENUM_NAMES(UIBar::Movement, Horizontal, Vertical, VHorizontal, HVertical)
