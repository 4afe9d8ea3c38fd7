#pragma once

#include <string>

// What the amount label of a card widget says.
struct ShownAmount {
    bool isShown = false;
    std::string text;

    // The two switches are named against what they do: each shows more amounts than the usual 2 and up.
    static bool IsWorthShowing(int amount, bool invisibleAmountOne, bool invisibleAmountAll);

    static ShownAmount OfThings(int amount, bool isShown, const std::string& prefix);
    // A qualification is counted in minutes. Less than none means that it lasts so long, and is always shown.
    static ShownAmount OfQualification(int minutes, bool isShown);
};
