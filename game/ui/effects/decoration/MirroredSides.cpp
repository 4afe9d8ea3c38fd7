#include "game/ui/effects/decoration/MirroredSides.h"

#include "engine/scene/Object.h"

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
        side->setUv(picture->uv());
        const glm::vec4 colour = picture->colour();
        side->setColour({colour.r, colour.g, colour.b, 1});  // it fades along anyway
        place = -place;
    }
}
