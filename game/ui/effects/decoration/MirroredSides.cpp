#include "game/ui/effects/decoration/MirroredSides.h"

#include "engine/scene/Object.h"

namespace {

// Of the picture's width, stretched over a whole one: its landmark stands in the middle and is not seen again.
constexpr float MIRRORED_PART = 0.2f;

engine::Rect Outermost(engine::Rect uv, bool isLeft) {
    const float width = uv.width() * MIRRORED_PART;
    (isLeft ? uv.max.x : uv.min.x) = isLeft ? uv.min.x + width : uv.max.x - width;
    return uv;
}

}  // namespace

void MirroredSides::created() {
    for (auto& side : sides) {
        side = engine::createObject("Side", object())->add<engine::Picture>();
        side->object()->setLocalScale({-1, 1, 1});
    }
    lateFrame();
}

void MirroredSides::lateFrame() {
    const auto* picture = object()->get<engine::Picture>();
    if (!picture) return;
    float place = -static_cast<float>(picture->width());
    for (engine::Picture* side : sides) {
        side->object()->setLocalPosition({place, 0, 0});
        side->setSize(picture->size());
        side->setDepth(picture->depth());
        side->setTexture(picture->texture());
        side->setUv(Outermost(picture->uv(), place < 0));
        const glm::vec4 colour = picture->colour();
        side->setColour({colour.r, colour.g, colour.b, 1});  // it fades along anyway
        place = -place;
    }
}
