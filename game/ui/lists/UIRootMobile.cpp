/*
 * Picks one of four designs by the screen's height to width and sets the root's manual size and
 * fit from it. The choice is made when the component is created; after a change of screen or flags
 * ApplyChange has to be called again. The panel's clip is set last, from the size the root was
 * given.
 */
#include "game/ui/lists/UIRootMobile.h"

#include "engine/base/Device.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"

namespace {

struct Design {
    float aspect;  // height to width
    int height;
};

constexpr Design TALL{16.0f / 9, 1136}, SIXTEEN_TO_TEN{1.6f, 1024}, THREE_TO_TWO{1.5f, 960},
    TABLET{4.0f / 3, 854};

// Goes from tall to wide, so the first match wins. When both flags are set, 16:9 has precedence.
const Design& DesignFor(float aspect, const UIRootMobile& root) {
    if (aspect >= TALL.aspect || root.fixedTo16_9) return TALL;
    if (aspect >= SIXTEEN_TO_TEN.aspect || root.fixedTo16_10) return SIXTEEN_TO_TEN;
    return aspect >= THREE_TO_TWO.aspect ? THREE_TO_TWO : TABLET;
}

}  // namespace

void UIRootMobile::ApplyChange() {
    const glm::vec2 screen = engine::device().screenSize;
    const float aspect = screen.y / screen.x;
    const Design& design = DesignFor(aspect, *this);
    height = static_cast<float>(design.height);
    uiRoot = object()->get<engine::UIRoot>();
    if (!uiRoot) return;

    // A screen between two designs gets more height: an aspect of 1.75 takes the 1.6 design and
    // 1.75 / 1.6 * 1024 = 1120. The tallest design keeps its height. The comparison by address
    // works because DesignFor returns the constants themselves.
    const bool isStretched = aspect > design.aspect && &design != &TALL;
    uiRoot->manualWidth = static_cast<int>(width);
    uiRoot->manualHeight = isStretched ? static_cast<int>(aspect / design.aspect * height) : design.height;
    if (aspect != design.aspect) {
        uiRoot->fitWidth = aspect > design.aspect;
        uiRoot->fitHeight = !uiRoot->fitWidth;
    }
    uiRoot->applyScale();

    if (auto* panel = object()->get<engine::Panel>()) {
        panel->clipCentre = {0, 0};
        panel->clipSize = {uiRoot->manualWidth, uiRoot->manualHeight};
    }
}
