#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// Reads what a program was started with, before anything else happens: `--settings FILE` lays the values of a
// file over the default ones. Returns the arguments that are left. Throws if the file can't be read.
std::vector<std::string> readArguments(int count, char** arguments);

// Takes "--name value" out of the arguments and gives the value.
std::string takeOption(std::vector<std::string>& words, const std::string& name, std::string otherwise = "");

// Throws the usage line unless so many arguments are left, none of which looks like an option.
void expectArguments(const std::vector<std::string>& words, size_t least, size_t most,
                     const std::string& usage);

// For programs whose output is their result: only warnings and worse are logged.
void logOnlyTrouble();

// The body of a `main`: hands the arguments that are left to the program. If that throws, the message is
// printed and the result is 1.
int runProgram(int count, char** arguments, const std::function<int(std::vector<std::string>)>& program);

}  // namespace engine
