/*
 * Puts a click gate, a sound, a list of buttons with ids and a locked look on top of the engine's
 * button. Both enabled() and a usable click note the frame number, and onClick turns away further
 * clicks in that frame before it plays a sound or reaches the base class.
 */
#include "game/ui/screens/UIButton.h"

#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/ClickGate.h"

using namespace engine;

void UIButton::created() {
    if (interactionWithPanel && !rootPanel) rootPanel = object()->getAbove<Panel>(true);
    Button::created();
}

void UIButton::enabled() {
    mIgnoreFrame = time().frameNumber;
    Button::enabled();
    RegisterID();
}

void UIButton::destroyed() {
    std::erase(eventButtons, this);
}

void UIButton::RegisterID() {
    RegisterWidget(eventButtons, this, buttonID);
}

bool UIButton::isUsable() const {
    // With interactionWithPanel set and no panel found, the button stays unusable.
    if (interactionWithPanel && !(rootPanel && rootPanel->interactable)) return false;
    return Button::isUsable();
}

void UIButton::onClick() {
    if (mIgnoreFrame == time().frameNumber || !PassesClickGate(*this, buttonID)) return;
    PlayClickSound();
    // Noted before the base class handles the click, so another click on this button from within
    // that is refused. An unusable button has sounded by now but doesn't use up the frame.
    if (!current() && isUsable()) mIgnoreFrame = time().frameNumber;
    Button::onClick();
}

void UIButton::PlayClickSound() const {
    if (!playAudioSFX) return;
    if (clickSFX) return uiHooks.PlayClip(clickSFX);
    uiHooks.PlaySound(clickSFX_loadFromFile.empty() ? DEFAULT_CLICK_SFX_NAME : clickSFX_loadFromFile);
}

void UIButton::SetStateCustom(bool active, Object* locker, const std::vector<Ref<Object>>& recoloured) {
    const ButtonState look = active ? ButtonState::Normal : ButtonState::Disabled;
    setUsable(active);
    setState(look, true);
    MiscUtilities::SwitchState(locker, !active);
    MiscUtilities::SwitchState(lockerHint, !active);
    // as_const gives both pointers the same type, which the braced list needs. Entries that are
    // gone or have no Tinted are passed over.
    for (const auto* objects : {&recoloured, &std::as_const(sameColorWeight)})
        for (const Ref<Object>& other : *objects)
            if (auto* tinted = other ? other->get<Tinted>() : nullptr) tinted->setColour(colourOf(look));
}
