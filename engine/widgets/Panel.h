#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/Tinted.h"
#include "engine/scene/Component.h"
#include "engine/widgets/PanelBatches.h"
#include "engine/widgets/Rect.h"

namespace engine {

class Widget;

// Draws the widgets below it, down to the next panel, and may cut them off at the edges of its view. What has
// not changed since the last frame is not built again.
class Panel : public Component, public Tinted, public Drawable {
  public:
    // Where it stands among all panels. Without `useSortingOrder` the order counts as 0.
    int depth = 0;
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool useSortingOrder = false;

    bool interactable = true;  // for buttons that ask for it

    float alpha() const override { return ownAlpha; }
    void setAlpha(float alpha) override;
    float visibleAlpha() const;  // together with all widgets and panels above

    // -- View: a rectangle in the panel's own space. A list scrolls by moving the panel one way and the
    // offset the other --

    bool clips = false;            // cuts off what lies outside, for touches too
    glm::vec2 clipCentre{0, 0};    // before the offset
    glm::vec2 clipSize{0, 0};      // (0, 0): all of the screen
    glm::vec2 clipSoftness{0, 0};  // width of the border over which widgets fade out
    glm::vec2 clipOffset() const { return ownOffset; }
    void setClipOffset(glm::vec2 offset);
    Rect view() const;  // as it stands now
    int width() const;
    int height() const;
    std::array<glm::vec3, 4> worldCorners() const;  // bottom left, top left, top right, bottom right

    // One slot each.
    Handler<Panel*> clipMoved;        // inside every change of the offset
    Handler<Panel*> geometryUpdated;  // when widgets have changed, before they are drawn

    void rebuild();  // everything, at the next drawing

    // In the order in which they are drawn.
    const std::vector<Widget*>& widgets();

    // The nearest active one, starting with the object itself.
    static Panel* above(const Object* object);
    // Whether a point of the world lies inside the view of this panel and of all above it.
    bool isVisible(const glm::vec3& point) const;

    // For what is drawn beside the panels, but belongs to this one: cuts it off like the panel's widgets.
    void clip(Painter& painter) const;

    DrawOrder drawOrder() const override;
    int layer() const override;
    void draw(Painter& painter) override;

    void enabled() override;
    void disabled() override;

  private:
    friend class Widget;
    friend class PanelList;

    void widgetsChanged() { listIsOld = true; }
    void collect();
    void collectBelow(Object& object, Widget* above);
    void update();  // once a frame, before anything is drawn
    bool refresh(Widget& widget);
    bool hasMoved(Widget& widget);
    void build();
    void add(Widget& widget, const Rect& shown);

    float ownAlpha = 1;
    glm::vec2 ownOffset{0, 0};

    std::vector<Widget*> inTree;   // parents first
    std::vector<Widget*> inOrder;  // as they are drawn
    bool listIsOld = true;
    uint32_t siblingsSeen = 0;
    float pixelsPerUnit = 1;

    PanelBatches batches;
    bool batchesAreOld = true;
    Rect builtFor;  // the view

    FIELDS(Panel, Component, depth, sortingLayer, sortingOrder, useSortingOrder, interactable,
           (alpha, alpha, setAlpha), clips, clipCentre, clipSize, clipSoftness,
           (clipOffset, clipOffset, setClipOffset))
};

}  // namespace engine
