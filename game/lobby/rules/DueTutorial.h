#pragma once

#include <string>

inline constexpr auto TUTORIAL_BUNDLE = "tutorialforce";

// The forced tutorial that the player must go through next; "" for none.
std::string DueTutorial();
