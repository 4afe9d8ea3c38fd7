/*
 * Shows or hides the overlay through its camera's object; without a camera nothing happens.
 */
#include "game/shell/UISceneLoading.h"

#include "engine/scene/Object.h"

void UISceneLoading::created() {
    if (ins) return object()->destroy();
    ins = this;
    object()->surviveLoads();
}

void UISceneLoading::Show(bool isShown) {
    if (ins && ins->camera) ins->camera->object()->setActive(isShown);
}
