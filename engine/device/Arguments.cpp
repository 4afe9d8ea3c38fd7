/*
 * Reads the command line of a program and turns its exceptions into an exit code. runProgram
 * passes what readArguments leaves to the program, which can pull out named options with
 * takeOption and then check the rest with expectArguments. That order matters, since
 * expectArguments rejects words that start with "-".
 */
#include "engine/device/Arguments.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

namespace engine {

std::vector<std::string> readArguments(int count, char** arguments) {
    std::vector<std::string> others;
    for (int i = 1; i < count; ++i) {
        if (arguments[i] != std::string("--settings")) {
            others.push_back(arguments[i]);
            continue;
        }
        // Steps on to the file name, so that it isn't taken for an argument of its own.
        if (++i == count) throw std::runtime_error("--settings needs the name of a file");
        settings().load(arguments[i]);
    }
    // After the loop, so that the device is built from the settings of all the files.
    device() = Device(settings());
    return others;
}

std::string takeOption(std::vector<std::string>& words, const std::string& name, std::string otherwise) {
    const auto option = std::ranges::find(words, name);
    // A name without a value behind it stays among the words, where expectArguments can still
    // object to it.
    if (option == words.end() || option + 1 == words.end()) return otherwise;
    std::string value = option[1];
    words.erase(option, option + 2);
    return value;
}

void expectArguments(const std::vector<std::string>& words, size_t least, size_t most,
                     const std::string& usage) {
    const bool hasOption = std::ranges::any_of(words, [](const auto& word) { return word.starts_with("-"); });
    if (hasOption || words.size() < least || words.size() > most) throw std::runtime_error("usage: " + usage);
}

void logOnlyTrouble() {
    setLogHandler([](LogKind kind, std::string_view text) {
        if (kind != LogKind::Information) fmt::print(stderr, "{}\n", text);
    });
}

int runProgram(int count, char** arguments, const std::function<int(std::vector<std::string>)>& program) {
    try {
        return program(readArguments(count, arguments));
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}

}  // namespace engine
