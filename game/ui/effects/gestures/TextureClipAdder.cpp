/*
 * Hooks into the panel's geometry updates, and through them into each widget's rendering, where
 * the mask is handed to the material. An object without a panel is switched off.
 */
#include "game/ui/effects/gestures/TextureClipAdder.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"

using namespace engine;

void TextureClipAdder::started() {
    targetPanel = object()->get<Panel>();
    if (!targetPanel) return object()->setActive(false);
    targetPanel->rebuild();
    targetPanel->geometryUpdated = {this, &TextureClipAdder::OnTargetPanelUpdateMesh};
}

void TextureClipAdder::OnTargetPanelUpdateMesh(Panel* panel) {
    // Set again at every update, so widgets that joined the panel since then get the mask too.
    for (Widget* widget : panel->widgets()) widget->onRender = {this, &TextureClipAdder::OnDrawCallRender};
}

void TextureClipAdder::OnDrawCallRender(Material& material) {
    material.setTexture("_SubClipTex", clipMask);
}
