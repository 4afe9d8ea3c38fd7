#pragma once

#include <optional>
#include <string>

#include "game/ui/screens/UIPopUpInputData.h"

// A text field of a dialog while it is open, with the rules for its length.
class DialogField {
  public:
    struct Fault {
        bool isTooLong;
        int bound;
    };

    void Open(engine::Input* input, UIPopUpInputData data);

    // While the player types, a text is too short only once it has been long enough.
    std::optional<Fault> CheckTyped();
    // Takes the line breaks out first.
    std::optional<Fault> CheckFinal();

    const std::string& text() const { return InputUI->text(); }
    const std::string& title() const { return data.InputTitle; }

  private:
    std::optional<Fault> Check(bool isTyping);

    engine::Ref<engine::Input> InputUI;
    UIPopUpInputData data;
};
