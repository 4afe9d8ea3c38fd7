/*
 * Keeps the shown back components sorted by drawing height and, when the key is released, runs the
 * last one. Components push and pop themselves as they are enabled and disabled. If the list is
 * empty, the player is asked whether to quit; if the top component is covered by a screen, the key
 * does nothing.
 */
#include "game/shell/AndroidBackManager.h"

#include <algorithm>
#include <tuple>

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picking.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/shell/AndroidBackComponent.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// What stands in no panel lies above everything that does.
std::tuple<bool, int, int> HeightOf(const engine::Component* component) {
    // Tuples compare from the left, so sorting order outweighs depth: order 5 with depth 1 lies
    // above order 3 with depth 9.
    const auto* panel = component ? component->object()->getAbove<engine::Panel>(true) : nullptr;
    if (!panel) return {true, 0, 0};
    return {false, panel->drawOrder().sortingOrder, panel->depth};
}

// A screen that has nothing for the key yet, like a result before its first block, keeps it from those below.
bool IsBelowScreen(const AndroidBackComponent& component) {
    const engine::Object& button = *component.object();
    for (const engine::Camera* camera : engine::widgetCameras()) {
        // The first camera that sees the button's layer decides; further cameras are not asked.
        if (!camera->sees(button.layer)) continue;
        const glm::vec2 place = camera->worldToScreen(button.position());
        const auto* topmost = engine::colliderAt(*camera, place);
        // Equal heights do not count as covered, so a button that is itself the topmost collider
        // still gets the key.
        return topmost && topmost->object()->getAbove<UIViewFlow>() &&
               HeightOf(&component) < HeightOf(topmost);
    }
    return false;
}

void AskToQuit() {
    UIPopUp_::Open(
        Caption::Get("ui_androidBack_endAppAskTitle"), Caption::Get("ui_androidBack_endAppAskMsg"),
        [] { engine::Runtime::current().quit(); }, UIPopUp_::Action());
}

}  // namespace

AndroidBackManager& AndroidBackManager::GetInstance() {
    // Relies on created() to set ins while the component is being added.
    if (!ins) engine::createObject("AndroidBackManager_COPY")->add<AndroidBackManager>();
    return *ins;
}

void AndroidBackManager::created() {
    // A second manager removes itself and leaves ins to the first.
    if (ins) return object()->destroy();
    ins = this;
    object()->name += "_INS";
    object()->surviveLoads();
}

void AndroidBackManager::Push(AndroidBackComponent* component) {
    list.emplace_back(component);
    ResortList();
}

void AndroidBackManager::Pop(AndroidBackComponent* component) {
    if (component)
        std::erase(list, component);
    else if (HasList())
        list.pop_back();
}

void AndroidBackManager::ResortList() {
    // Stable, so among equal heights the one pushed last stays on top.
    std::ranges::stable_sort(list, {}, HeightOf);
}

void AndroidBackManager::ApplyAndroidBack() {
    ResortList();  // a screen may have been lifted since it was shown
    if (HasList() && list.back() && !IsBelowScreen(*list.back())) list.back()->ExcuteBack();
}

Hold AndroidBackManager::HoldLock() {
    GetInstance().LockBack();
    // The hold may outlive the manager, hence the test on release.
    return MakeHold([manager = ins] {
        if (manager) manager->unlockBack();
    });
}

bool AndroidBackManager::CanExcuateManager() const {
    // Locks are counted: after two, the key works again only when both are released.
    return islock < 1 && !netHooks.lobby.InTutorial();
}

void AndroidBackManager::frame() {
    if (!engine::input().backReleased || !CanExcuateManager()) return;
    // Dropped before the choice below, or a list of dead references would pass as filled and the
    // quit question would not come.
    std::erase_if(list, [](const auto& component) { return !component; });
    HasList() ? ApplyAndroidBack() : AskToQuit();
}
