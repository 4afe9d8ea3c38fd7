#pragma once

#include <string>

inline constexpr auto TUTORIAL_BUNDLE = "tutorialforce";

// The forced tutorial that the player must go through next; "" for none.
std::string DueTutorial();

// One that the player could not finish gives way to those after it until the next login.
void PutOffTutorial(const std::string& name);
void ForgetPutOffTutorials();
