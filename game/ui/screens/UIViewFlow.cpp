// The life of one screen.
#include "game/ui/screens/UIViewFlow.h"

#include "game/ui/UIHooks.h"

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
    closeCB();
    PopUI(this);
    if (isForceDestroy) return object()->destroy();
    if (isRootUI) uiHooks.lobby.handBackControls();
    object()->setActive(false);
}

void UIViewFlow::TemperateClose() {
    object()->setActive(false);
}

void UIViewFlow::ReOpen() {
    needReOpen = false;
    isReOpen = true;
    object()->setActive(true);
}
