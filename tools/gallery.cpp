// Opens the gallery of widgets in a window.
#include "engine/base/Device.h"
#include "engine/device/Arguments.h"
#include "engine/device/Window.h"
#include "tests/stage/GameStage.h"

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, [](const std::vector<std::string>&) {
        const glm::ivec2 screen{540, 958};
        engine::device().screenSize = screen;
        engine::Window window("Gallery");
        GameStage stage({.screen = screen, .draws = false, .dataFolder = {}});
        stage.loadWorld();
        stage.openScene("gallery");
        window.run();
        return 0;
    });
}
