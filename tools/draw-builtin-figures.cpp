// Draws the figures in world/builtin/Figures anew, after a change to world/characters.
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/device/Arguments.h"
#include "tools/characters/Cast.h"

// Has the cast build the files from the characters folder, as pairs of relative path and bytes,
// and writes each one below world/builtin. Files that are no longer made stay where they are.
int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, [](const std::vector<std::string>& words) {
        engine::expectArguments(words, 0, 0, "draw-builtin-figures");
        const auto world = engine::programFolder() / "world";
        for (const auto& [path, bytes] : characters::makeBuiltinFiles(world / "characters"))
            engine::writeFile(world / "builtin" / path, bytes);
        return 0;
    });
}
