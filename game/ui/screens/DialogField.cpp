/*
 * Keeps a dialog's text field to its length rules. Open stores the rules and fills the widget;
 * after that the two checks measure the text in UTF-16 units and answer with the bound that it
 * breaks, or with nothing.
 */
#include "game/ui/screens/DialogField.h"

#include "engine/base/Text.h"

void DialogField::Open(engine::Input* input, UIPopUpInputData wanted) {
    InputUI = input;
    data = std::move(wanted);
    if (!input) return;
    input->characterLimit = data.stopsAtLimit ? data.limit : 0;
    input->filter = data.validation;
    input->setPlaceholder(data.defaultText);
    input->setText(data.value);
    CheckTyped();
}

std::optional<DialogField::Fault> DialogField::CheckTyped() {
    return InputUI ? Check(true) : std::nullopt;
}

std::optional<DialogField::Fault> DialogField::CheckFinal() {
    // Takes out a backslash followed by "n" as two typed characters; the real line breaks go in
    // the next step.
    std::string cleaned = engine::replaceAll(text(), "\\n", "");
    std::erase_if(cleaned, [](char c) { return c == '\n' || c == '\r'; });
    InputUI->setText(cleaned);
    return Check(false);
}

std::optional<DialogField::Fault> DialogField::Check(bool isTyping) {
    const auto length = static_cast<int>(engine::utf16Length(text()));
    if (length >= data.least) data.reachLeast = true;
    if (data.limit > 0 && length > data.limit) return Fault{true, data.limit};
    // With `least` 3 and reachLeast still false, typing "ab" passes. Once "abc" was there, going
    // back to "ab" is a fault, as the flag stays set.
    if (length < data.least && (data.reachLeast || !isTyping)) return Fault{false, data.least};
    return std::nullopt;
}
