// The life of one screen.
#include "game/ui/screens/UIViewFlow.h"

#include <algorithm>
#include <ranges>

#include "game/ui/UIHooks.h"

namespace {

UIViewFlow* InFront() {
    const auto& entries = UIViewFlow::openingViewFlowList();
    const int place = UIViewFlow::openingIndex();
    return place >= 0 && place < std::ssize(entries) ? entries[place].viewFlow.get() : nullptr;
}

bool IsStacked(const UIViewFlow* screen, int below) {
    // Searches only places under `below`: with 2, entries 0 and 1. The clamp turns the -1 of an
    // empty stack into 0, as a negative count isn't allowed.
    const auto entries = std::views::take(UIViewFlow::openingViewFlowList(), std::max(below, 0));
    return std::ranges::any_of(entries, [=](const auto& entry) { return entry.viewFlow == screen; });
}

}  // namespace

void UIViewFlow::enabled() {
    UIViewAnimate::enabled();
    PushUI(this);
}

void UIViewFlow::FirstSetting(bool active) {
    activeWhenFinished = active;
    flag_fadeOutFinished = false;
}

engine::Routine<> UIViewFlow::PrepareState() {
    if (activeWhenFinished) object()->setActive(true);
    co_return;
}

void UIViewFlow::Close() {
    const engine::Ref<UIViewFlow> before = InFront();
    closeCB();
    // What the callback has opened stands above this one, and would lose its place along with it.
    const bool isCovered = InFront() != before && IsStacked(this, openingIndex());
    // Say B closes on [A, B] and its callback opens C. PopUI then puts the index on A, so C is
    // remembered here and pushed again, which gives [A, C].
    const engine::Ref<UIViewFlow> successor = isCovered ? InFront() : nullptr;
    PopUI(this);
    // PopUI runs OnFocus of another screen, which may have hidden or destroyed the successor
    // meanwhile.
    if (successor && successor->isActive()) PushUI(successor);
    if (isForceDestroy) return object()->destroy();
    if (isRootUI) uiHooks.lobby.handBackControls();
    // PopUI has done this for a stacked screen, but it returns early for one with
    // isIgnoreManagement.
    object()->setActive(false);
}

bool UIViewFlow::isInFront() const {
    const UIViewFlow* front = InFront();
    return front && object()->isBelow(front->object());
}

// Unlike Close, this leaves the entry and the index as they are, and closeCB doesn't run.
void UIViewFlow::TemperateClose() {
    object()->setActive(false);
}

void UIViewFlow::ReOpen() {
    needReOpen = false;
    isReOpen = true;
    object()->setActive(true);
}
