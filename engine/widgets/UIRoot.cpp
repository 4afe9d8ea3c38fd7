/*
 * Keeps the current runtime's list of active roots and scales the object of each so that the
 * design's units fit the screen. The input stage renews the scale in each frame, which follows a
 * resized window. The order of the list decides which root of() falls back to.
 */
#include "engine/widgets/UIRoot.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"

namespace engine {

namespace {

struct ActiveRoots {
    std::vector<UIRoot*> all;
};

std::vector<UIRoot*>& roots() {
    return Runtime::current().part<ActiveRoots>().all;
}

// The window may have another size now.
const StageWork scaling(Stage::Input, [] {
    for (UIRoot* root : roots()) root->applyScale();
});

}  // namespace

const std::vector<UIRoot*>& UIRoot::all() {
    return roots();
}

UIRoot* UIRoot::of(const Object* object) {
    UIRoot* above = object ? object->getAbove<UIRoot>(true) : nullptr;
    if (above) return above;
    return roots().empty() ? nullptr : roots().front();
}

float UIRoot::pixelsPerUnit() const {
    // The lower limit of 2 keeps a size of zero or less out of the division.
    const glm::vec2 fit =
        glm::vec2(device().screenSize) / glm::vec2(std::max(manualWidth, 2), std::max(manualHeight, 2));
    // For a design of 640 by 1136 on a screen of 1280 by 1920 the fits are 2 and about 1.69. Width
    // alone takes 2, both together take 1.69.
    if (fitWidth && fitHeight) return std::min(fit.x, fit.y);
    return fitWidth ? fit.x : fit.y;
}

glm::vec2 UIRoot::visibleSize() const {
    return glm::vec2(device().screenSize) / pixelsPerUnit();
}

void UIRoot::applyScale() {
    // An orthographic size of 1 shows 2 world units from bottom to top. If 960 design units are
    // visible in height, each becomes 2 / 960.
    const glm::vec3 scale(2 / visibleSize().y);
    if (object()->localScale() != scale) object()->setLocalScale(scale);
}

void UIRoot::enabled() {
    roots().push_back(this);
}

void UIRoot::disabled() {
    std::erase(roots(), this);
}

UIRoot* createUIRoot(int manualWidth, int manualHeight) {
    Object* object = createObject("UIRoot");
    auto* root = object->add<UIRoot>();
    root->manualWidth = manualWidth;
    root->manualHeight = manualHeight;
    // The size was set after add(), so the scale has to be worked out from it now.
    root->applyScale();
    object->add<Panel>();

    auto* camera = createObject("Camera", object)->add<Camera>();
    camera->orthographicSize = 1;
    camera->showsWidgets = true;
    return root;
}

}  // namespace engine
