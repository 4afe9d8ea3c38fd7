/*
 * Keeps toggles registered from being enabled until they are destroyed, and lets a click sound and
 * take effect only after it passes the click gate.
 */
#include "game/ui/screens/UIToggle.h"

#include "engine/scene/Object.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/UIButton.h"

void UIToggle::enabled() {
    Toggle::enabled();
    RegisterID();
}

void UIToggle::destroyed() {
    // Without this the list would keep a pointer to a dead toggle.
    std::erase(eventToggle, this);
}

void UIToggle::RegisterID() {
    RegisterWidget(eventToggle, this, toggleID);
}

// A button on the same object makes the sound itself.
void UIToggle::onClick() {
    const auto* button = object()->get<UIButton>();
    if (!PassesClickGate(*this, toggleID)) return;
    if (playAudioSFX && !button) uiHooks.PlaySound(UIButton::DEFAULT_CLICK_SFX_NAME);
    Toggle::onClick();
}
