#include "game/ui/effects/decoration/PictureSides.h"

#include "engine/draw/SvgTexture.h"
#include "engine/scene/Object.h"
#include "engine/widgets/UIRoot.h"

namespace {

constexpr float SIDE_WIDTH = 1.6f;      // of the picture's: enough for the widest windows
constexpr float MIRRORED_PART = 0.32f;  // stretched over a whole side, so that no landmark is seen again

engine::Rect Outermost(engine::Rect uv, float direction) {
    const float width = uv.width() * MIRRORED_PART;
    (direction < 0 ? uv.max.x : uv.min.x) = direction < 0 ? uv.min.x + width : uv.max.x - width;
    return uv;
}

bool IsWiderThan(const engine::Picture& picture) {
    const engine::UIRoot* root = engine::UIRoot::of(picture.object());
    return !root || root->visibleSize().x > static_cast<float>(picture.width());
}

}  // namespace

void PictureSides::created() {
    sides[0].direction = -1;
    for (Side& side : sides) side.picture = engine::createObject("Side", object())->add<engine::Picture>();
    lateFrame();
}

void PictureSides::lateFrame() {
    const auto* picture = object()->get<engine::Picture>();
    if (!picture) return;
    const bool areSeen = IsWiderThan(*picture);
    if (areSeen && picture->texture() != continued) LookBeyond(picture->texture());
    for (const Side& side : sides) {
        side.picture->object()->setActive(areSeen);
        if (areSeen) Place(side, *picture);
    }
}

void PictureSides::LookBeyond(const engine::AssetPtr<engine::Texture>& texture) {
    continued = texture;
    const auto* drawing = dynamic_cast<const engine::SvgTexture*>(texture.get());
    for (Side& side : sides) {
        const float from = side.direction < 0 ? -SIDE_WIDTH : 1;
        side.drawn = drawing ? drawing->stretch(from, from + SIDE_WIDTH) : nullptr;
    }
}

void PictureSides::Place(const Side& side, const engine::Picture& picture) {
    const float width = static_cast<float>(picture.width());
    engine::Picture& shown = *side.picture;
    shown.object()->setLocalPosition({side.direction * width * (1 + SIDE_WIDTH) / 2, 0, 0});
    shown.object()->setLocalScale({side.drawn ? 1 : -1, 1, 1});
    shown.setSize({width * SIDE_WIDTH, picture.height()});
    shown.setDepth(picture.depth());
    shown.setTexture(side.drawn ? side.drawn : picture.texture());
    shown.setUv(side.drawn ? picture.uv() : Outermost(picture.uv(), side.direction));
    const glm::vec4 colour = picture.colour();
    shown.setColour({colour.r, colour.g, colour.b, 1});  // it fades along anyway
}
