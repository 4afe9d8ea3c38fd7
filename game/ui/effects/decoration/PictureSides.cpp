#include "game/ui/effects/decoration/PictureSides.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/SvgTexture.h"
#include "engine/scene/Object.h"
#include "engine/widgets/UIRoot.h"

namespace {

constexpr float DRAWN_WIDTH = 1.6f;  // of the picture's
constexpr float LAST_ROW = 0.003f;   // of the picture's height: the edge itself mixes with what is beyond

// How far the screen goes on at each side of a picture in its middle.
float RoomBeside(const engine::Picture& picture) {
    const engine::UIRoot* root = engine::UIRoot::of(picture.object());
    if (!root || !picture.isEnabled()) return 0;
    return std::max((root->visibleSize().x - static_cast<float>(picture.width())) / 2, 0.f);
}

// How far the screen goes on below (0) or above (1) a picture that ends with the design.
float RoomBeyond(const engine::Picture& picture, int end) {
    const engine::UIRoot* root = engine::UIRoot::of(picture.object());
    if (!root || !picture.isEnabled()) return 0;
    constexpr float slack = 3;
    const glm::vec3 edge(picture.localRect().at({0.5, end}), 0);
    const float y = root->object()->toLocal(picture.object()->toWorld(edge)).y * (end == 0 ? -1.f : 1.f);
    const bool endsWithDesign = y > static_cast<float>(root->manualHeight) / 2 - slack;
    return endsWithDesign ? std::max(root->visibleSize().y / 2 - y, 0.f) : 0;
}

// The next part of the texture, or its outermost row where there is too little left of it.
engine::Rect UvBeyond(const engine::Picture& picture, int end, float height) {
    engine::Rect uv = picture.uv();
    const float outwards = end == 0 ? -1.f : 1.f;
    const float edge = uv.at({0, end}).y, beyond = edge + outwards * uv.height() * height / picture.height();
    const float row = edge - outwards * LAST_ROW;
    const bool isThere = beyond >= 0 && beyond <= 1;
    uv.min.y = isThere ? std::min(edge, beyond) : row;
    uv.max.y = isThere ? std::max(edge, beyond) : row;
    return uv;
}

void Match(engine::Picture& shown, const engine::Picture& picture,
           const engine::AssetPtr<engine::Texture>& texture) {
    shown.setDepth(picture.depth());
    shown.setTexture(texture);
    const glm::vec4 colour = picture.colour();
    shown.setColour({colour.r, colour.g, colour.b, 1});  // it fades along anyway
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
    const float room = RoomBeside(*picture);
    if (room > 0 && picture->texture() != continued) LookBeyond(picture->texture());
    for (const Side& side : sides) {
        side.picture->object()->setActive(room > 0);
        if (room > 0) Place(side, *picture, room);
    }
    for (const int end : {0, 1}) GoOn(*picture, end);
}

void PictureSides::LookBeyond(const engine::AssetPtr<engine::Texture>& texture) {
    continued = texture;
    const auto* drawing = dynamic_cast<const engine::SvgTexture*>(texture.get());
    for (Side& side : sides) {
        const float from = side.direction < 0 ? -DRAWN_WIDTH : 1;
        side.drawn = drawing ? drawing->stretch(from, from + DRAWN_WIDTH) : nullptr;
    }
}

// What is there keeps its shape, and is stretched only in a window that is wider still.
void PictureSides::Place(const Side& side, const engine::Picture& picture, float room) {
    const float width = static_cast<float>(picture.width());
    const float beyond = std::ceil(std::max(width * (side.drawn ? DRAWN_WIDTH : 1), room));
    engine::Picture& shown = *side.picture;
    shown.object()->setLocalPosition({side.direction * (width + beyond) / 2, 0, 0});
    shown.object()->setLocalScale({side.drawn ? 1 : -1, 1, 1});
    shown.setSize({beyond, picture.height()});
    shown.setUv(picture.uv());
    Match(shown, picture, side.drawn ? side.drawn : picture.texture());
}

void PictureSides::GoOn(const engine::Picture& picture, int end) {
    const float height = RoomBeyond(picture, end);
    if (!ends[end] && height > 0) ends[end] = engine::createObject("End", object())->add<engine::Picture>();
    if (!ends[end]) return;
    engine::Picture& shown = *ends[end];
    shown.object()->setActive(height > 0);
    if (height == 0) return;
    const glm::vec2 edge = picture.localRect().at({0.5, end});
    shown.setPivot(end == 0 ? engine::Pivot::Top : engine::Pivot::Bottom);
    shown.object()->setLocalPosition({edge.x, edge.y, 0});
    shown.setSize({picture.width(), std::ceil(height)});
    shown.setUv(UvBeyond(picture, end, height));
    Match(shown, picture, picture.texture());
}
