#include "game/ui/lists/ListFrame.h"

#include <algorithm>
#include <utility>

#include "engine/base/Rounding.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Anchor.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/ui/lists/UIRecycleGrid.h"

namespace {

constexpr float PICTURE_ROOM = 136;  // from the frame's top to the hint
constexpr float MARGIN = 32;         // below the hint

// The cells of a recycled grid take a while to get their pictures; how many there will be is known at once.
float RowsHeight(const engine::ScrollView& list) {
    const auto* grid = list.object()->getBelow<UIRecycleGrid>();
    return grid ? grid->dataLength() : list.contentBounds().height();
}

float FirstRowHeight(const engine::ScrollView& list) {
    const auto* grid = list.object()->getBelow<engine::Grid>();
    return grid ? grid->cellHeight : 0;
}

// A short list leaves what stands below it to be touched.
void CutBelow(engine::BoxCollider& touched, const engine::ScrollView& list) {
    engine::Rect area = list.panel()->view();
    const bool isShort = RowsHeight(list) < area.height();
    area.min.y = area.max.y - RowsHeight(list);
    touched.centre = isShort ? glm::vec3(area.centre(), 0) : glm::vec3(0);
    touched.size = isShort ? glm::vec3(area.size(), 0) : glm::vec3(0);
}

}  // namespace

void ListFrame::RefitAround(engine::Object& list) {
    if (auto* frame = list.getAbove<ListFrame>(true)) frame->isOld = true;
}

void ListFrame::ShowAround(engine::Object& list, bool isShown) {
    if (auto* frame = list.getAbove<ListFrame>(true)) frame->object()->setActive(isShown);
}

// A window doesn't open at its full height only to shrink.
void ListFrame::enabled() {
    isOld |= window || below;
}

void ListFrame::lateFrame() {
    auto* frame = object()->get<engine::Widget>();
    if (!isOld || !frame || !list) return;
    const engine::Rect whole = frame->localRect();
    PlaceEmptyHint(whole);
    float needed = NeededHeight(whole);
    isOld = needed == 0;  // some lists get their rows a few frames later
    if (isOld) needed = window || below ? HeightAround(FirstRowHeight(*list), whole) : whole.height();
    const float part = std::min(needed / whole.height(), 1.0f);
    frame->setShownPart({{0, 1 - part}, {1, 1}});
    GiveAway(engine::toInt(whole.height() * (1 - part) * object()->localScale().y));
}

void ListFrame::GiveAway(int spareHeight) {
    const int lost = spareHeight - std::exchange(givenAway, spareHeight);
    if (lost == 0) return;
    if (below) below->setLocalPosition(below->localPosition() + glm::vec3(0, lost, 0));
    if (window) ShrinkWindow(lost);
}

// The window keeps its middle; what hangs from its edges follows.
void ListFrame::ShrinkWindow(int lost) {
    window->setSize({window->width(), window->height() - lost});
    const glm::vec3 half{0, lost / 2.0f, 0};
    engine::Object* frame = window->object();
    frame->setLocalPosition(frame->localPosition() + half);
    frame->parent()->setLocalPosition(frame->parent()->localPosition() - half);
    for (auto* anchor : frame->parent()->getAllBelow<engine::Anchor>())
        anchor->lateFrame();  // have had theirs
    if (auto* touched = list->object()->get<engine::BoxCollider>()) CutBelow(*touched, *list);
}

void ListFrame::PlaceEmptyHint(const engine::Rect& whole) const {
    if (!emptyHint || !emptyHint->isActive()) return;
    const float height = emptyHint->localRect().height();
    const bool hasRoom = whole.height() >= PICTURE_ROOM + height + MARGIN;
    if (emptyPicture) emptyPicture->setActive(hasRoom);
    const float y = hasRoom ? whole.max.y - PICTURE_ROOM : whole.centre().y + height / 2;
    emptyHint->object()->setLocalPosition({0, y, 0});
}

// Nothing while there are neither rows nor a hint.
float ListFrame::NeededHeight(const engine::Rect& whole) const {
    if (emptyHint && emptyHint->isActive()) return PICTURE_ROOM + emptyHint->localRect().height() + MARGIN;
    const bool startsAtTop = engine::partOf(list->contentPivot).y == 1;
    if (!startsAtTop) return whole.height();
    const float rows = RowsHeight(*list);
    return rows == 0 ? 0 : HeightAround(rows, whole);
}

float ListFrame::HeightAround(float rows, const engine::Rect& whole) const {
    return rows + whole.height() - list->panel()->view().height();
}
