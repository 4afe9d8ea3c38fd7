/*
 * Answers questions about touches by asking which object lies at a point of the screen and then
 * looking up through its parents. Includes does this for the middle of a widget, IsWaitedFor for
 * the middle of the screen.
 */
#include "game/lobby/tutorial/TouchReach.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Picking.h"
#include "engine/widgets/TouchState.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/OutsideTutorial.h"
#include "game/net/ServerAPI.h"
#include "game/net/UICaptcha.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// The outermost one; none for the hub's own widgets.
const UIViewFlow* ScreenOf(const engine::Object& part) {
    const UIViewFlow* screen = nullptr;
    // The walk goes on to the root, so a screen nested in another one yields the outer one.
    for (const engine::Object* object = &part; object; object = object->parent())
        if (const auto* found = object->get<UIViewFlow>()) screen = found;
    return screen;
}

// Tests one point, the middle of the area, through the first camera that sees its layer. Null
// means that no camera sees it or nothing was hit.
const engine::Object* InFrontOf(const engine::BoxCollider& area) {
    const std::vector<engine::Camera*> cameras = engine::widgetCameras();
    const auto camera = std::ranges::find_if(
        cameras, [&](const engine::Camera* each) { return each->sees(area.object()->layer); });
    if (camera == cameras.end()) return nullptr;
    const glm::vec3 middle = area.object()->toWorld({area.area().centre(), 0});
    return engine::touches().objectAt((*camera)->worldToScreen(middle));
}

}  // namespace

bool TouchReach::IsBeyondTutorial(const engine::Object& widget) {
    return widget.getAbove<UIPopUp_>() || widget.getAbove<UICaptcha>() || widget.getAbove<OutsideTutorial>();
}

bool TouchReach::Includes(engine::Object& widget) {
    const auto* button = widget.get<engine::Button>();
    const auto* area = widget.getBelow<engine::BoxCollider>();
    if (!area || !area->isActive() || (button && !button->isUsable())) return false;
    const engine::Object* front = InFrontOf(*area);
    // Nothing at that point is accepted, as is a part of the widget itself or anything on the same
    // outermost screen. Two widgets outside any screen also match, since both give null.
    return !front || front->isBelow(&widget) || ScreenOf(*front) == ScreenOf(widget);
}

bool TouchReach::IsWaitedFor() {
    if (ServerAPI::IsDoingAPI() || ServerAPI::IsChangingPlayer()) return true;
    if (UILoading::Counter(0) + UILoading::Counter(1) > 0) return true;
    const LobbyMode* lobby = LobbyMode::instance();
    if (lobby && lobby->blocker.IsShown()) return true;
    // Whatever covers the middle stands for what has the screen: at 1920 x 1080 the point is (960,
    // 540).
    const engine::Object* middle = engine::touches().objectAt(glm::vec2(engine::device().screenSize) / 2.f);
    return middle && IsBeyondTutorial(*middle);
}
