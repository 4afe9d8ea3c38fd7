/*
 * Joins the manager's list while enabled and, when chosen, runs its back action or else clicks its
 * object's button.
 */
#include "game/shell/AndroidBackComponent.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "game/shell/AndroidBackManager.h"

void AndroidBackComponent::enabled() {
    if (!receiver.empty()) backAction = receiver;
    AndroidBackManager::GetInstance().Push(this);
}

void AndroidBackComponent::disabled() {
    // Uses ins directly, since GetInstance would create a manager just to leave it.
    if (AndroidBackManager::ins) AndroidBackManager::ins->Pop(this);
}

void AndroidBackComponent::ExcuteBack() {
    // With IgnoreButtonOnClick set, the button is not clicked even if backAction is empty.
    if (!backAction.empty() || IgnoreButtonOnClick) return backAction();
    const auto* button = object()->get<engine::Button>();
    if (button && button->isUsable()) button->clicked();
}
