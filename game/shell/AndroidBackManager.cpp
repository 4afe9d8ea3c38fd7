#include "game/shell/AndroidBackManager.h"

#include <algorithm>
#include <tuple>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/shell/AndroidBackComponent.h"
#include "game/ui/screens/UIPopUp_.h"

namespace {

// What stands in no panel lies above everything that does.
std::tuple<bool, int, int> HeightOf(const engine::Ref<AndroidBackComponent>& component) {
    const auto* panel = component ? component->object()->getAbove<engine::Panel>(true) : nullptr;
    if (!panel) return {true, 0, 0};
    return {false, panel->drawOrder().sortingOrder, panel->depth};
}

void AskToQuit() {
    UIPopUp_::Open(
        Caption::Get("ui_androidBack_endAppAskTitle"), Caption::Get("ui_androidBack_endAppAskMsg"),
        [] { engine::Runtime::current().quit(); }, UIPopUp_::Action());
}

}  // namespace

AndroidBackManager& AndroidBackManager::GetInstance() {
    if (!ins) engine::createObject("AndroidBackManager_COPY")->add<AndroidBackManager>();
    return *ins;
}

void AndroidBackManager::created() {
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
    std::ranges::stable_sort(list, {}, HeightOf);
}

void AndroidBackManager::ApplyAndroidBack() {
    ResortList();  // a screen may have been lifted since it was shown
    if (HasList() && list.back()) list.back()->ExcuteBack();
}

Hold AndroidBackManager::HoldLock() {
    GetInstance().LockBack();
    return MakeHold([manager = ins] {
        if (manager) manager->unlockBack();
    });
}

bool AndroidBackManager::CanExcuateManager() const {
    return islock < 1 && !netHooks.lobby.InTutorial();
}

void AndroidBackManager::frame() {
    if (!engine::input().backReleased || !CanExcuateManager()) return;
    std::erase_if(list, [](const auto& component) { return !component; });
    HasList() ? ApplyAndroidBack() : AskToQuit();
}
