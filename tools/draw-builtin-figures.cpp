// Draws the figures in world/builtin/Figures anew, after a change to world/characters.
#include <exception>
#include <fmt/format.h>

#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "tools/characters/Cast.h"

int main() {
    try {
        const auto world = engine::programFolder() / "world";
        for (const auto& [path, bytes] : characters::makeBuiltinFiles(world / "characters"))
            engine::writeFile(world / "builtin" / path, bytes);
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
