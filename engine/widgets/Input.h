#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/scene/PlayerInput.h"
#include "engine/widgets/TouchHandler.h"

namespace engine {

class Label;

enum class InputFilter { None, LettersAndDigits };
ENUM_NAMES(InputFilter, None, LettersAndDigits)

// A line of text that the player writes. It takes the keys while its object is the selected one. A line that
// is too long scrolls with the cursor.
class Input : public Component, public TouchHandler {
  public:
    Event<std::string> onChange;  // whenever the text really changes, by hand or by code
    Event<std::string> onSubmit;  // with the enter key

    const std::string& text() const { return ownText; }
    void setText(const std::string& text);  // goes through filter and limit
    const std::string& placeholder() const { return ownPlaceholder; }
    void setPlaceholder(std::string text);

    InputFilter filter = InputFilter::None;
    int characterLimit = 0;  // in 16-bit units; 0 or less: none
    Ref<Label> label;        // shows the text

    bool isSelected() const { return hasFocus; }
    void select();

    void onSelect(bool isSelected) override;

    void created() override;
    void disabled() override;
    void frame() override;

  private:
    void take(const KeyPress& press);
    void type(std::string_view text);
    void removeLetter(bool before);
    void setCursor(size_t place) { cursor = place; }
    void selectNext();
    void submit();
    std::string allowed(std::string_view text) const;
    void show();
    std::string_view scroll(std::string_view line, size_t cursorEnd);

    std::string ownText;
    std::string ownPlaceholder;
    size_t cursor = 0;      // in bytes
    size_t firstShown = 0;  // also
    bool hasFocus = false;

    FIELDS(Input, Component, filter, characterLimit, label, (text, text, setText),
           (placeholder, placeholder, setPlaceholder), onChange, onSubmit)
};

}  // namespace engine
