/*
 * Gathers the active widgets below an object, down to the next panel, and draws them as batches in
 * the panel's space. collect() lists them, update() finds out which have changed, moved or faded,
 * and build() fills the batches again; listIsOld and batchesAreOld tell what is due. draw() has
 * the panels updated first, then builds if it must, clips and paints. Of the two lists, inTree has
 * parents before children, which the fading relies on, and inOrder is sorted by depth for drawing.
 */
#include "engine/widgets/Panel.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/base/Device.h"
#include "engine/base/Rounding.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/PanelList.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

PanelList& panels() {
    return Runtime::current().part<PanelList>();
}

// So little that nobody sees it, but more than the rounding errors of a panel that moves with its widgets.
bool isSamePlace(const glm::mat4& a, const glm::mat4& b) {
    constexpr float SAME_TURN = 1e-5f, SAME_POINT = 2e-3f;
    for (int column = 0; column < 4; ++column) {
        // The last column is the shift. The others turn and scale, and an error in them grows with
        // the distance from the widget's origin, so they get the tighter limit.
        const float tolerance = column == 3 ? SAME_POINT : SAME_TURN;
        const glm::vec4 apart = glm::abs(a[column] - b[column]);
        if (std::max({apart.x, apart.y, apart.z}) > tolerance) return false;
    }
    return true;
}

// A mesh as it stands in the panel. One keeps its memory for all.
struct PlacedMesh {
    std::vector<Vertex> vertices;
    Rect bounds;

    void place(const Mesh& mesh, const glm::mat4& toPanel, float alpha) {
        const glm::vec3 right(toPanel[0]), up(toPanel[1]), ahead(toPanel[2]), start(toPanel[3]);
        constexpr float far = std::numeric_limits<float>::max();
        // Starts inside out, so that the first point sets all four sides.
        bounds = {glm::vec2(far), glm::vec2(-far)};
        vertices.resize(mesh.vertices.size());
        Vertex* out = vertices.data();
        for (const Vertex& vertex : mesh.vertices) {
            out->at = (right * vertex.at.x + up * vertex.at.y) + (ahead * vertex.at.z + start);
            out->uv = vertex.uv;
            // The alpha goes into the vertices, which is why a faded widget needs new batches.
            out->colour = {glm::vec3(vertex.colour), vertex.colour.a * alpha};
            bounds = bounds.joined(glm::vec2(out->at));
            ++out;
        }
    }
};

void append(const std::vector<Vertex>& vertices, const std::vector<uint32_t>& indices, Mesh& to) {
    const auto first = static_cast<uint32_t>(to.vertices.size());
    to.vertices.insert(to.vertices.end(), vertices.begin(), vertices.end());
    const size_t firstIndex = to.indices.size();
    to.indices.insert(to.indices.end(), indices.begin(), indices.end());
    // Indices count from the mesh's own first vertex: behind 8 vertices that are already there, 0
    // to 3 become 8 to 11.
    for (size_t i = firstIndex; i < to.indices.size(); ++i) to.indices[i] += first;
}

}  // namespace

// -- Look and place --

void Panel::setAlpha(float alpha) {
    // Nothing has to be rebuilt, as draw() asks for the visible alpha each time and applies it to
    // the batches as a whole.
    ownAlpha = alpha;
}

float Panel::visibleAlpha() const {
    return PanelList::alphaAbove(*object());
}

void Panel::setClipOffset(glm::vec2 offset) {
    if (offset == ownOffset) return;
    ownOffset = offset;
    clipMoved(this);
}

Rect Panel::view() const {
    glm::vec2 size = clipSize;
    // A clip size of zero stands for all that the root shows, or for the screen where there is no
    // root.
    if (size == glm::vec2(0)) {
        const UIRoot* root = UIRoot::of(object());
        size = root ? root->visibleSize() : glm::vec2(device().screenSize);
    }
    return Rect::of(clipCentre + ownOffset, size);
}

int Panel::width() const {
    return toInt(view().width());
}
int Panel::height() const {
    return toInt(view().height());
}

std::array<glm::vec3, 4> Panel::worldCorners() const {
    return cornersInWorld(view(), *object());
}

Panel* Panel::above(const Object* object) {
    return panels().above(object);
}

bool Panel::isVisible(const glm::vec3& point) const {
    // The point must lie in the view of every clipping panel from here up; those that do not clip
    // are passed over.
    if (clips && !view().contains(object()->toLocal(point))) return false;
    const Panel* outer = above(object()->parent());
    return !outer || outer->isVisible(point);
}

DrawOrder Panel::drawOrder() const {
    return {.sortingLayer = sortingLayer,
            .sortingOrder = useSortingOrder ? sortingOrder : 0,
            .panel = true,
            .depth = depth,
            .z = object()->position().z};
}

int Panel::layer() const {
    return object()->layer;
}

// -- Which widgets it draws --

void Panel::enabled() {
    panels().add(*this);
    // The outer panel may have listed the widgets that belong to this one from now on.
    if (Panel* outer = above(object()->parent())) outer->widgetsChanged();
    listIsOld = true;
}

void Panel::disabled() {
    panels().remove(*this);
    // If only the panel is switched off, its widgets remain active and are handed back to the
    // panel list one by one.
    if (!object()->isActiveInScene()) return;
    for (Widget* widget : widgets()) panels().add(*widget);
}

const std::vector<Widget*>& Panel::widgets() {
    if (listIsOld) collect();
    return inOrder;
}

void Panel::collect() {
    // A list that was marked old means new batches, too.
    batchesAreOld |= std::exchange(listIsOld, false);
    inTree.clear();
    if (object()->isActiveInScene()) collectBelow(*object(), nullptr);
    inOrder = inTree;
    // Stable, so that widgets of equal depth keep the order of the tree.
    std::ranges::stable_sort(inOrder, {}, &Widget::depth);
    for (size_t i = 0; i < inOrder.size(); ++i) inOrder[i]->place = static_cast<int>(i);
}

void Panel::collectBelow(Object& place, Widget* above) {
    Widget* first = nullptr;
    for (Widget* widget : place.getAll<Widget>()) {
        if (!widget->isActive()) continue;
        // The complement differs from the present version for certain, so hasMoved() works out the
        // matrix for the new panel.
        if (widget->drawnBy != this) widget->placeSeen = ~widget->object()->placeVersion();
        widget->drawnBy = this;
        widget->above = above;
        inTree.push_back(widget);
        if (!first) first = widget;
    }
    // A child with a panel of its own is left out with all below it. The others fade with the
    // first widget of this object or, if it has none, with the one further up.
    for (Object* child : place.childList())
        if (child->isActiveInScene() && !panels().on(child)) collectBelow(*child, first ? first : above);
}

// -- What has changed --

void Panel::rebuild() {
    listIsOld = true;
}

void Panel::update() {
    bool isDifferent = listIsOld;
    // The count is shared by all objects, so a change may concern another tree. The lists are
    // therefore compared, and the same order alone causes no new batches.
    if (std::exchange(siblingsSeen, Object::siblingChanges()) != Object::siblingChanges() || listIsOld) {
        const std::vector<Widget*> before = inOrder;
        collect();
        isDifferent |= inOrder != before;
    }

    const UIRoot* root = UIRoot::of(object());
    const float resolution = root ? root->pixelsPerUnit() : 1;
    // Meshes are filled for one resolution, and build() fills them again for another.
    isDifferent |= std::exchange(pixelsPerUnit, resolution) != resolution;

    // Each widget must be refreshed even after a difference was found, as refresh() also stores
    // what it saw; |= does not cut this short. In the order of inTree, the alpha of the widget
    // above is already the new one.
    for (Widget* widget : inTree) isDifferent |= refresh(*widget);
    if (!isDifferent) return;
    batchesAreOld = true;
    geometryUpdated(this);
}

bool Panel::refresh(Widget& widget) {
    const bool isChanged = std::exchange(widget.isChanged, false);
    widget.meshIsOld |= isChanged;
    // Alphas multiply down the tree: 0.5 below a widget seen at 0.5 gives 0.25.
    const float alpha = widget.alpha() * (widget.above ? widget.above->alphaSeen : 1);
    const bool hasFaded = std::exchange(widget.alphaSeen, alpha) != alpha;
    // hasMoved() stands first because it stores the new matrix; behind a true value it would be
    // skipped.
    return hasMoved(widget) || isChanged || hasFaded;
}

bool Panel::hasMoved(Widget& widget) {
    const uint32_t version = widget.object()->placeVersion();
    if (std::exchange(widget.placeSeen, version) == version) return false;
    const glm::mat4 toPanel = glm::inverse(object()->matrix()) * widget.object()->matrix();
    // The old matrix is kept, so that slow movement adds up against it and is noticed in the end.
    if (isSamePlace(toPanel, widget.toPanel)) return false;
    widget.toPanel = toPanel;
    return true;
}

// -- Drawing --

void Panel::build() {
    batchesAreOld = false;
    builtFor = view();
    batches.clear();
    for (Widget* widget : inOrder) {
        // An unseen widget keeps its meshIsOld, and its mesh is filled when it appears again.
        if (widget->alphaSeen <= 0) continue;
        if (std::exchange(widget->meshIsOld, false) || widget->mesh.pixelsPerUnit != pixelsPerUnit) {
            widget->mesh.clear();
            widget->mesh.pixelsPerUnit = pixelsPerUnit;
            widget->fill(widget->mesh);
        }
        add(*widget, builtFor);
    }
}

void Panel::add(Widget& widget, const Rect& shown) {
    static PlacedMesh placed;
    for (const WidgetMesh::Part& part : widget.mesh.parts()) {
        if (part.mesh.isEmpty()) continue;
        placed.place(part.mesh, widget.toPanel, widget.alphaSeen);
        // What lies wholly outside the view stays out of the batches.
        if (clips && !shown.overlaps(placed.bounds)) continue;
        append(placed.vertices, part.mesh.indices, batches.meshFor(widget, part.texture, placed.bounds));
    }
}

void Panel::draw(Painter& painter) {
    panels().update();
    if (listIsOld) collect();
    const float alpha = visibleAlpha();
    if (alpha <= 0 || glm::determinant(object()->matrix()) == 0) return;
    // The batches lack what was outside the view they were built for, so a clipping panel needs
    // new ones when its view moves.
    if (batchesAreOld || (clips && view() != builtFor)) build();
    clip(painter);
    batches.draw(painter, object()->matrix(), alpha);
}

// The painter cuts at two rectangles; further ones around them are left out.
void Panel::clip(Painter& painter) const {
    std::vector<ClipRegion> regions;
    for (const Panel* panel = this; panel; panel = above(panel->object()->parent()))
        if (panel->clips)
            regions.push_back(ClipRegion::of(panel->object()->matrix(), panel->view().centre(),
                                             panel->view().size(), panel->clipSoftness));
    // They run from the innermost outwards. This drops the third and later ones, or fills up with
    // default regions where fewer panels clip.
    regions.resize(2);
    painter.clip(regions[0], regions[1]);
}

}  // namespace engine
