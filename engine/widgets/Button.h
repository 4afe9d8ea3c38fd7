#pragma once

#include <optional>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/TouchHandler.h"
#include "engine/widgets/Widget.h"

namespace engine {

class BoxCollider;

enum class ButtonState { Normal, Hover, Pressed, Disabled };
ENUM_NAMES(ButtonState, Normal, Hover, Pressed, Disabled)

// Runs its calls when it is clicked, and colours a widget by its state.
class Button : public Component, public TouchHandler {
  public:
    Button();

    Event<> clicked;           // "onClick" in templates
    static Button* current();  // the one whose calls are running

    // Usable means that the component and its collider are on. A subclass may ask for more.
    virtual bool isUsable() const;
    void setUsable(bool usable);

    Ref<Widget> target;  // the widget that is coloured; none: the object's own
    glm::vec4 defaultColour() const;
    glm::vec4 hoverColour, pressedColour, disabledColour;  // multiply the default one
    float fadeSeconds = 0.1f;                              // of real time
    glm::vec4 colourOf(ButtonState state) const;

    ButtonState state() const { return ownState; }
    void setState(ButtonState state, bool atOnce);
    void setLooksOff(bool looks);  // as if it couldn't be used: a touch tells why

    void onPress(bool isDown) override;
    void onHover(bool isOver) override;
    void onClick() override;

    void created() override;
    void enabled() override;
    void disabled() override;

  private:
    bool isSwitchedOn() const { return Button::isUsable(); }  // what a copy takes over
    ButtonState restingState() const;
    Routine<> Fade(glm::vec4 from, glm::vec4 to);

    std::optional<glm::vec4> ownColour;  // none until the widget's own is taken
    ButtonState ownState = ButtonState::Normal;
    bool looksOff = false;
    Ref<BoxCollider> collider;
    RoutineHandle fading;

    FIELDS(Button, Component, (onClick, clicked), target, (defaultColour, ownColour), hoverColour,
           pressedColour, disabledColour, fadeSeconds, (isEnabled, isSwitchedOn, setUsable))
};

}  // namespace engine
