/*
 * Scrolls a picture by moving the lower corner of its uv rectangle. Each setter goes through
 * SetCorner; those for a single coordinate read the other one back first, so that it stays as it
 * is.
 */
#include "game/ui/effects/tweens/TextureTweens.h"

#include "engine/widgets/Picture.h"

using namespace engine;

namespace {

glm::vec2 CornerOf(const Object* object) {
    const Picture* picture = object->get<Picture>();
    return picture ? picture->uv().min : glm::vec2(0);
}

void SetCorner(const Object* object, glm::vec2 corner) {
    // The size is taken from the old rectangle: a corner at 0.25 with a size of 0.5 ends at 0.75.
    if (Picture* picture = object->get<Picture>()) picture->setUv({corner, corner + picture->uv().size()});
}

}  // namespace

float TweenU::value() const {
    return CornerOf(object()).x;
}

void TweenU::setValue(const float& point) {
    SetCorner(object(), {point, CornerOf(object()).y});
}

float TweenV::value() const {
    return CornerOf(object()).y;
}

void TweenV::setValue(const float& point) {
    SetCorner(object(), {CornerOf(object()).x, point});
}

glm::vec2 TweenUV::value() const {
    return CornerOf(object());
}

void TweenUV::setValue(const glm::vec2& point) {
    SetCorner(object(), point);
}
