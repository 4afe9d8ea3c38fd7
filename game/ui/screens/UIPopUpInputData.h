#pragma once

#include <string>

#include "engine/widgets/Input.h"

// What a dialog's text field starts with and accepts. Lengths count 16-bit units.
struct UIPopUpInputData {
    enum ChangeHint { CannotChange = 0, CanChange = 1, NoHint = 2 };

    std::string defaultText = {};  // stands in the empty field
    std::string value = {};
    int limit = -1;  // the greatest length, if above 0
    int least = -1;  // the smallest one, if above 0
    engine::InputFilter validation = engine::InputFilter::None;
    bool stopsAtLimit = false;  // the field takes no more; else the dialog refuses too long a text
    // Tells whether the text can be changed later; not in the dialog with two fields.
    int changeHint = NoHint;

    // Of the dialog with two fields only
    std::string InputTitle = {};
    bool reachLeast = false;  // too short a text is an error from the first key on
};
using UIPopUpDoubleInputData = UIPopUpInputData;
