/*
 * Places copies of templates on a story's stage and changes how figures look there, passing over a
 * template, parent or figure that is missing.
 */
#include "game/story/stage/StageProps.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/story/script/EventNode.h"

namespace StageProps {

engine::Object* Place(const engine::AssetPtr<engine::Template>& original, engine::Object* parent) {
    if (!original || !original->root() || !parent) return nullptr;
    engine::Object* copy = original->copy(parent);
    copy->setLocalPosition({0, 0, 0});
    copy->setLocalScale({1, 1, 1});
    copy->setActive(true);
    return copy;
}

// Switching it off and on again starts anew whatever begins with activation.
void Replay(engine::Object& effect) {
    effect.setActive(false);
    effect.setActive(true);
}

// The grey halves the colours but leaves their alpha at 1; fading goes by the separate alpha
// values, so a listener stays opaque unless the caller fades them.
void Light(MyUnitSprite* figure, bool isHighlight, float fromAlpha, float toAlpha, float seconds) {
    const float grey = isHighlight ? 1 : 0.5f;
    if (figure) figure->SetColor({grey, grey, grey, 1}, fromAlpha, toAlpha, seconds);
}

void ChangeLook(MyUnitSprite* figure, const EventNode& node) {
    if (figure && node.ChangesLook()) figure->ChangeSkinAndAnimate(node.skin, node.skinAnimate);
}

}  // namespace StageProps
