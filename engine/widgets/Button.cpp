/*
 * Turns touches and switching on or off into a state, and the state into the colour and frame of
 * the target widget. The hooks and touch calls all go through setState, which applies the look at
 * once or starts a fade. Colours are always worked out from the default colour, so tints don't
 * pile up. A click runs the calls only while the button is usable and no other button's calls are
 * running.
 */
#include "engine/widgets/Button.h"

#include <algorithm>
#include <string>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Theme.h"
#include "engine/widgets/TouchState.h"

namespace engine {

namespace {

Ref<Button> clickedNow;

constexpr glm::vec4 dimmed{1, 1, 1, 0.75f};  // with the label

// A frame of the theme may have a grey twin for buttons that can't be used: a gold one that is only darkened
// turns brown and reads as well as before. Gives whether the twin is shown.
bool showFrame(Widget& target, bool isOff) {
    constexpr std::string_view ending = "Off";
    auto* sprite = dynamic_cast<Sprite*>(&target);
    if (!sprite || sprite->atlas()) return false;
    std::string name = sprite->spriteName();
    // The ending is cut off first, so a frame that is already grey finds its way back and never
    // gets the ending twice.
    if (name.ends_with(ending)) name.resize(name.size() - ending.size());
    const std::string twin = name + std::string(ending);
    const AssetPtr<Atlas>& atlas = Theme::current().atlas;
    const bool isGrey = isOff && atlas && atlas->find(twin);
    sprite->setSpriteName(isGrey ? twin : name);
    return isGrey;
}

}  // namespace

Button::Button() {
    const Theme& theme = Theme::current();
    hoverColour = theme.hoverColour;
    pressedColour = theme.pressedColour;
    disabledColour = theme.disabledColour;
}

Button* Button::current() {
    return clickedNow;
}

void Button::created() {
    Widget& own = dress(*object(), "button", Theme::current().buttonSize);
    if (!target) target = &own;
    // Taken before the first tint, which would otherwise become the default colour.
    if (!ownColour) ownColour = target->colour();
    collider = object()->getOrAdd<BoxCollider>();
    if (ownState == ButtonState::Disabled)
        setState(ownState, true);  // switched off before it was first shown
}

// -- Whether it can be used --

bool Button::isUsable() const {
    const auto* area = collider ? collider.get() : object()->get<BoxCollider>();
    return isEnabled() && (!area || area->isEnabled());
}

void Button::setUsable(bool usable) {
    // The collider goes first, because restingState asks for both and may already be needed while
    // the component is switched on.
    if (auto* area = object()->getOrAdd<BoxCollider>()) area->setEnabled(usable);
    setEnabled(usable);
    setState(restingState(), false);
}

void Button::enabled() {
    setState(restingState(), true);
}

// Hidden together with its screen it comes back in its normal look.
void Button::disabled() {
    // If the object is still active, only the component was switched off, and that shows as
    // Disabled.
    setState(object()->isActiveInScene() ? ButtonState::Disabled : ButtonState::Normal, true);
}

// -- Look --

glm::vec4 Button::defaultColour() const {
    if (ownColour) return *ownColour;
    const Widget* widget = target ? target.get() : object()->get<Widget>();
    return widget ? widget->colour() : glm::vec4(1);
}

glm::vec4 Button::colourOf(ButtonState state) const {
    switch (state) {
        case ButtonState::Hover:
            return defaultColour() * hoverColour;
        case ButtonState::Pressed:
            return defaultColour() * pressedColour;
        case ButtonState::Disabled:
            return defaultColour() * disabledColour;
        default:
            return defaultColour();
    }
}

ButtonState Button::restingState() const {
    if (!isUsable()) return ButtonState::Disabled;
    return touches().hovered == object() ? ButtonState::Hover : ButtonState::Normal;
}

void Button::setState(ButtonState state, bool atOnce) {
    // Applying the same state again takes atOnce, which created and setLooksOff rely on.
    if (state == ownState && !atOnce) return;
    ownState = state;
    // A fade still running would paint over the new colour.
    fading.stop();
    if (!target) return;
    if (looksOff) state = ButtonState::Disabled;
    const bool isGrey = showFrame(*target, state == ButtonState::Disabled);
    // The grey twin already looks off, so it is only made a little transparent instead of taking
    // the disabled colour too.
    const glm::vec4 colour = isGrey ? defaultColour() * dimmed : colourOf(state);
    if (atOnce || fadeSeconds <= 0 || !object()->isActiveInScene())
        target->setColour(colour);
    else
        fading = start(Fade(target->colour(), colour));
}

// Changes the look alone: the state is kept and clicks still run.
void Button::setLooksOff(bool looks) {
    looksOff = looks;
    setState(ownState, true);
}

Routine<> Button::Fade(glm::vec4 from, glm::vec4 to) {
    // With 0.1 seconds and frames of 0.025 the part goes 0.25, 0.5, 0.75, 1. The target is checked
    // again after each wait, as it may have gone in between.
    for (float part = 0; part < 1 && target;) {
        co_await nextFrame();
        part = std::min(part + time().unscaledFrameTime / fadeSeconds, 1.0f);
        if (target) target->setColour(glm::mix(from, to, part));
    }
}

// -- Touches --

void Button::onPress(bool isDown) {
    if (isUsable()) setState(isDown ? ButtonState::Pressed : restingState(), false);
}

// The argument isn't needed, as restingState asks the touches themselves. A pressed button keeps
// its look until it is released.
void Button::onHover(bool) {
    if (isUsable() && ownState != ButtonState::Pressed) setState(restingState(), false);
}

void Button::onClick() {
    if (clickedNow || !isUsable()) return;
    clickedNow = this;
    struct Reset {
        // Also runs if a call throws; otherwise no button could be clicked any more.
        ~Reset() { clickedNow = nullptr; }
    } reset;
    clicked();
}

}  // namespace engine
