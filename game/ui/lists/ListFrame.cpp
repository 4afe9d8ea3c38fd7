#include "game/ui/lists/ListFrame.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"

namespace {

constexpr float PICTURE_ROOM = 136;  // from the frame's top to the hint
constexpr float MARGIN = 32;         // below the hint

}  // namespace

void ListFrame::RefitAround(engine::Object& list) {
    if (auto* frame = list.getAbove<ListFrame>()) frame->isOld = true;
}

void ListFrame::lateFrame() {
    auto* frame = object()->get<engine::Widget>();
    if (!isOld || !frame || !list) return;
    const engine::Rect whole = frame->localRect();
    PlaceEmptyHint(whole);
    const float needed = NeededHeight(whole);
    isOld = needed == 0;  // some lists get their rows a few frames later
    const float part = isOld ? 1 : std::min(needed / whole.height(), 1.0f);
    frame->setShownPart({{0, 1 - part}, {1, 1}});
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
    const float rows = list->contentBounds().height();
    return rows == 0 ? 0 : rows + whole.height() - list->panel()->view().height();
}
