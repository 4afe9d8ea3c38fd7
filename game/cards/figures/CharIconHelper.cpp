/*
 * Shows the icon layers that match the chosen hair and face, hides the others, and shifts the
 * visible ones to a common base depth.
 */
#include "game/cards/figures/CharIconHelper.h"

#include "engine/scene/Object.h"

void CharIconHelperTag::Initialize() {
    if (initialDone) return;
    if (!widget) widget = object()->get<engine::Widget>();
    if (!widget) return;
    // The template's depth is read only once: with 3 and a base of 10 the layer goes to 13, and
    // reading that again would lead to 23.
    origDepth = widget->depth();
    initialDone = true;
}

void CharIconHelperTag::SetDepth(int baseDepth) {
    Initialize();
    if (widget && widget->depth() != baseDepth + origDepth) widget->setDepth(baseDepth + origDepth);
}

void CharIconHelper::Setup(int hair, int face, int _baseDepth) {
    HairID = hair;
    FaceID = face;
    baseDepth = _baseDepth;
    Refresh();
}

void CharIconHelper::Refresh() {
    const std::string hair = "Hair" + std::to_string(HairID), face = "Face" + std::to_string(FaceID);
    for (CharIconHelperTag* part : Tags) {
        if (!part) continue;
        const bool isShown = part->Tag.empty() || part->Tag == hair || part->Tag == face;
        if (isShown && baseDepth != 0) part->SetDepth(baseDepth);
        part->object()->setActive(isShown);
    }
}
