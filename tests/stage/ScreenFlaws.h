#pragma once

#include <string>
#include <vector>

// Looks at the screen as a picky player would, without drawing: missing captions and sprites, texts that
// don't fit or are hard to read, tabs without a choice, buttons out of reach, and screens that shine through
// what covers them. One line for each, with the object's path.
std::vector<std::string> flawsOfScreen();
