/*
 * Holds the look and place of a rectangle and tells its panel when something has to be done again.
 * Setters of shape, colour and material mark the widget through changed(), while depth and
 * visibility concern the panel's whole list and go to widgetsChanged(). enabled() enters the
 * widget in the PanelList and applies its anchors; disabled() cuts the tie to its panel.
 */
#include "engine/widgets/Widget.h"

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelList.h"

namespace engine {

void Widget::setSize(glm::ivec2 size) {
    size = glm::max(size, glm::ivec2(SMALLEST));
    if (size == ownSize) return;
    ownSize = size;
    changed();
}

void Widget::setDepth(int depth) {
    if (depth == ownDepth) return;
    ownDepth = depth;
    // No panel has to be told while none draws the widget.
    if (drawnBy) drawnBy->widgetsChanged();
}

void Widget::setPivot(Pivot pivot) {
    if (pivot == ownPivot) return;
    ownPivot = pivot;
    changed();
}

void Widget::setAlpha(float alpha) {
    ownColour.a = alpha;  // its panel looks at it in each frame
}

void Widget::setColour(const glm::vec4& colour) {
    // Alpha is left out of the comparison, because the mesh is kept at full alpha and need not be
    // filled again for a fade.
    const bool isSame = glm::vec3(colour) == glm::vec3(ownColour);
    ownColour = colour;
    if (!isSame) changed();
}

float Widget::visibleAlpha() const {
    return alpha() * PanelList::alphaAbove(*object());
}

void Widget::setMaterial(std::shared_ptr<Material> material) {
    ownMaterial = std::move(material);
    changed();
}

Rect Widget::localRect() const {
    const glm::vec2 full = size();
    // The pivot lies at the origin of the object's space. If its part is 0.5 both ways, a widget
    // of 100 by 50 reaches from (-50, -25) to (50, 25).
    const glm::vec2 min = -full * partOf(ownPivot);
    return {min, min + full};
}

void Widget::setShownPart(const Rect& part) {
    if (part == ownShownPart) return;
    ownShownPart = part;
    changed();
}

Rect Widget::shownRect() const {
    const Rect all = localRect();
    // The shown part is given in fractions of the full rectangle: (0, 0) to (0.5, 1) yields its
    // left half.
    return {all.at(ownShownPart.min), all.at(ownShownPart.max)};
}

std::array<glm::vec3, 4> Widget::worldCorners() const {
    return cornersInWorld(localRect(), *object());
}

Panel* Widget::panel() const {
    return isActive() ? Panel::above(object()) : nullptr;
}

void Widget::setAnchors(Anchors anchors) {
    ownAnchors = std::move(anchors);
    if (isActive()) anchor();
}

void Widget::setAnchorUpdate(AnchorUpdate update) {
    ownAnchors.update = update;
    if (isActive()) keepAnchored(*this);
}

void Widget::anchor() {
    wasAnchored = true;
    updateAnchors();
    keepAnchored(*this);
}

void Widget::changed() {
    isChanged = true;
}

void Widget::enabled() {
    Runtime::current().part<PanelList>().add(*this);
    // Anchors set to Once are applied at the first enabling and not again when the widget is
    // hidden and shown; the other kinds are applied each time.
    if (ownAnchors.areUsed() && (ownAnchors.update != AnchorUpdate::Once || !wasAnchored)) anchor();
}

void Widget::disabled() {
    // The panel must hear of it before the reference is dropped.
    if (drawnBy) drawnBy->widgetsChanged();
    drawnBy = nullptr;
}

}  // namespace engine
