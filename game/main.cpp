// The game, in a window of the size that the settings give:
//     game [--settings FILE]
#include <stdexcept>

#include "engine/device/Arguments.h"
#include "engine/device/Window.h"
#include "engine/scene/Runtime.h"
#include "game/start/StartGame.h"

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, [](const std::vector<std::string>& words) {
        if (!words.empty()) throw std::runtime_error("unknown argument " + words.front());
        engine::Window window("The Lantern Isles");
        engine::Runtime runtime;
        StartGame();
        engine::loadScene(ENTRY_SCENE);
        window.run();
        return 0;
    });
}
