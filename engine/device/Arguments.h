#pragma once

#include <string>
#include <vector>

namespace engine {

// Reads what a program was started with, before anything else happens: `--settings FILE` lays the values of a
// file over the default ones. Returns the arguments that are left. Throws if the file can't be read.
std::vector<std::string> readArguments(int count, char** arguments);

}  // namespace engine
