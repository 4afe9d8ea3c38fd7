#pragma once

#include <array>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <memory>

#include "engine/base/Handler.h"
#include "engine/draw/Material.h"
#include "engine/motion/Tinted.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Pivot.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMesh.h"

namespace engine {

class Panel;

// A rectangle on the screen, drawn by the nearest panel above it. By itself it shows nothing: it fades what
// stands below it, gives anchors a place and touches an area. Its panel draws anew only what says changed().
class Widget : public Component, public Tinted {
  public:
    static constexpr int SMALLEST = 2;

    // Some widgets size themselves; then these measure what is there now.
    virtual glm::ivec2 size() const { return ownSize; }
    int width() const { return size().x; }
    int height() const { return size().y; }
    void setWidth(int width) { setSize({width, ownSize.y}); }
    void setHeight(int height) { setSize({ownSize.x, height}); }
    virtual void setSize(glm::ivec2 size);  // never below SMALLEST

    // Greater is in front; within one depth what stands later in the tree is.
    int depth() const { return ownDepth; }
    void setDepth(int depth);
    Pivot pivot() const { return ownPivot; }
    void setPivot(Pivot pivot);

    // Everything below fades along with alpha, but does not take on the colour.
    float alpha() const override { return ownColour.a; }
    void setAlpha(float alpha) override;
    glm::vec4 colour() const override { return ownColour; }
    void setColour(const glm::vec4& colour) override;
    float visibleAlpha() const;  // together with all widgets and panels above

    Rect localRect() const;                         // in the object's space
    std::array<glm::vec3, 4> worldCorners() const;  // bottom left, top left, top right, bottom right
    // Bars draw only a part of their foreground: (0, 0) to (1, 1) is all of it.
    void setShownPart(const Rect& part);
    Panel* panel() const;  // that draws it; nullptr while it is hidden

    // Painted with this instead of the common material; its texture is replaced by the widget's own.
    std::shared_ptr<Material> material() const { return ownMaterial; }
    void setMaterial(std::shared_ptr<Material> material);
    // One slot: gets the material whenever the widget is about to be drawn.
    Handler<Material&> onRender;

    const Anchors& anchors() const { return ownAnchors; }
    void setAnchors(Anchors anchors);
    void setAnchorUpdate(AnchorUpdate update);
    void updateAnchors() { ownAnchors.apply(*this); }

    void changed();  // it looks different from now on

    void enabled() override;
    void disabled() override;

  protected:
    virtual void fill(WidgetMesh&) {}
    const Rect& shownPart() const { return ownShownPart; }
    Rect shownRect() const;

    glm::vec4 ownColour{1, 1, 1, 1};
    glm::ivec2 ownSize{100, 100};

  private:
    friend class Panel;

    void anchor();

    int ownDepth = 0;
    Pivot ownPivot = Pivot::Centre;
    std::shared_ptr<Material> ownMaterial;
    Anchors ownAnchors;
    Rect ownShownPart{{0, 0}, {1, 1}};
    bool wasAnchored = false;

    // What its panel remembers of it.
    WidgetMesh mesh;
    Rect meshBounds;
    glm::mat4 toPanel{1};
    Ref<Panel> drawnBy;
    Widget* above = nullptr;  // the nearest one in the same panel
    uint32_t placeSeen = 0;
    float alphaSeen = 1;  // together with those above in the panel
    int place = 0;        // in the drawing order
    bool isChanged = true;
    bool meshIsOld = true;

    FIELDS(Widget, Component, (width, width, setWidth), (height, height, setHeight), (depth, depth, setDepth),
           (pivot, pivot, setPivot), (colour, colour, setColour), (alpha, alpha, setAlpha),
           (material, material, setMaterial), (anchors, anchors, setAnchors))
};

}  // namespace engine
