// The stack of screens. Whatever a screen is told may open and close others, so nothing here holds on to an
// entry across such a call.
#include "game/ui/screens/UIViewFlow.h"

#include <ranges>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/Hold.h"
#include "game/ui/UIHooks.h"

using namespace engine;

namespace {

// `index` marks the screen with the focus and may lie below the last entry: popping C from [A, B,
// C] sets it to 1 and leaves C in the list. The dictionary keeps one DesignedOrders for each
// lifted object, stacked or not.
struct ScreenStack {
    std::vector<UIViewFlow::UIViewFlowInfo> entries;
    int index = -1;
    std::unordered_map<Ref<Object>, DesignedOrders> viewFlowInfoDictionary;
    bool isClosingAll = false;

    int size() const { return static_cast<int>(entries.size()); }
    // Gives null for a place outside the list, -1 included, and for a screen that is gone, so
    // callers may pass any index but must test the result.
    UIViewFlow* at(int place) const {
        return place >= 0 && place < size() ? entries[place].viewFlow.get() : nullptr;
    }

    // A screen that lifts itself again must not climb above its own numbers.
    OrderRange TopBeside(Object* object) const {
        // From the top down, the first entry of another object counts. If there is none, the
        // default range is the floor.
        for (const auto& entry : entries | std::views::reverse)
            if (entry.object != object) return entry.opening;
        return {};
    }
};

ScreenStack& stack() {
    return Runtime::current().part<ScreenStack>();
}

}  // namespace

std::optional<UIViewFlow::UIViewFlowInfo> UIViewFlow::PutUIToTheTop(Object* sceneObject,
                                                                    UIViewFlow* viewFlow) {
    if (!sceneObject) return std::nullopt;
    if (!viewFlow && sceneObject->get<UIViewFlow>()) {
        logWarning("Don't use PutUIToTheTop when object is UIViewFlow");
        return std::nullopt;
    }
    ScreenStack& screens = stack();
    // Drops the records of objects that have been destroyed, which would otherwise pile up.
    std::erase_if(screens.viewFlowInfoDictionary, [](const auto& entry) { return !entry.first; });
    const OrderRange opening =
        screens.viewFlowInfoDictionary[sceneObject].LiftAbove(*sceneObject, screens.TopBeside(sceneObject));
    // An object that is stacked already has new numbers now. Its entry must follow, because
    // TopBeside reads them for the next lift.
    for (UIViewFlowInfo& entry : screens.entries)
        if (entry.object == sceneObject) entry.opening = opening;
    return UIViewFlowInfo{viewFlow, sceneObject, opening};
}

void UIViewFlow::PushUI(UIViewFlow* viewFlow) {
    if (!viewFlow || viewFlow->isIgnoreManagement) return;
    ScreenStack& screens = stack();
    if (screens.at(screens.index) == viewFlow) return;
    // The index moves up one place before the comparison. If B was popped from [A, B] and opens
    // again, the index goes from 0 to 1 and finds B there, so its entry and numbers stay.
    if (screens.at(++screens.index) == viewFlow) return;  // back at the place that it had
    // Cuts off the popped entries. With [A, B, C] and the focus on A, opening D makes the index 1,
    // leaves [A] and then gives [A, D].
    screens.entries.resize(screens.index);
    // A screen from below leaves its old place, which would get the focus back while it is hidden.
    std::erase_if(screens.entries, [=](const UIViewFlowInfo& entry) { return entry.viewFlow == viewFlow; });
    // Taken anew, since the erase may have shortened the list: pushing A on [A, B] leaves [B], so
    // A goes to place 1 and not 2.
    screens.index = screens.size();
    // The screen is passed along with its object, so the refusal of unstacked screens in
    // PutUIToTheTop doesn't apply.
    const UIViewFlowInfo info = PutUIToTheTop(viewFlow->object(), viewFlow).value();
    screens.entries.push_back(info);
}

void UIViewFlow::BringToFront(const engine::Handler<>& refresh) {
    if (object()->isActiveInScene() && stack().at(stack().index) == this) return refresh();
    // Switching it off and on makes `enabled` run again, and that pushes the screen to the top.
    object()->setActive(false);
    object()->setActive(true);
}

void UIViewFlow::PopUI(UIViewFlow* viewFlow) {
    if (!viewFlow || viewFlow->isIgnoreManagement) return;
    ScreenStack& screens = stack();
    for (int place = screens.size() - 1; place >= 0; --place) {
        if (screens.at(place) != viewFlow) continue;
        // Screens above the popped one lose the focus with it: popping B from [A, B, C] leaves the
        // focus on A. The index is set before the deactivation, so code that runs then sees the
        // new focus.
        screens.index = place - 1;
        viewFlow->object()->setActive(false);
        break;
    }
    // Looked up only now, because the deactivation may have changed the stack.
    if (UIViewFlow* focused = screens.at(screens.index)) focused->OnFocus();
}

void UIViewFlow::CloseAllUI() {
    ScreenStack& screens = stack();
    // The lobby returns to its hub by closing all screens: only the outermost call may ask it to.
    const bool isNested = std::exchange(screens.isClosingAll, true);
    const Hold closing = MakeHold([&screens, isNested] { screens.isClosingAll = isNested; });

    // Goes by place and not by iterator, because closing a screen may shorten the list. Popped
    // entries are still in it, hence the test for active ones.
    for (int place = screens.size() - 1; place >= 0; --place)
        if (UIViewFlow* screen = screens.at(place); screen && screen->object()->isActive())
            screen->CloseWithOpener();
    // The entries stay in the list, but none has the focus.
    screens.index = -1;
    if (!isNested && uiHooks.lobby.isGachaOpen()) uiHooks.lobby.ReturnToLobby();
}

// With onlyClearList the screens are forgotten without being closed or hidden.
void UIViewFlow::ClearViewFlow(bool onlyClearList) {
    if (!onlyClearList) CloseAllUI();
    stack().entries.clear();
    stack().index = -1;
}

const std::vector<UIViewFlow::UIViewFlowInfo>& UIViewFlow::openingViewFlowList() {
    return stack().entries;
}

int UIViewFlow::openingIndex() {
    return stack().index;
}

bool UIViewFlow::isAnyOpen() {
    // Starts at the focus, so popped entries above it aren't looked at.
    for (int place = openingIndex(); place >= 0; --place)
        if (const UIViewFlow* screen = stack().at(place); screen && screen->isOpen()) return true;
    return false;
}

std::optional<UIViewFlow::UIViewFlowInfo> UIViewFlow::GetOpeningViewFlowInfo() {
    if (stack().entries.empty()) return std::nullopt;
    return stack().entries.back();
}

std::string UIViewFlow::ShowInfoList() {
    const ScreenStack& screens = stack();
    std::string text;
    for (int place = 0; place < screens.size(); ++place) {
        const std::string name = screens.at(place) ? screens.at(place)->object()->name : "(gone)";
        text += (place > 0 ? " > " : "") + (place == screens.index ? "[" + name + "]" : name);
    }
    return text;
}
