// Opens a developers' scene on the sample world in a window:
//     workbench resources | pawns
#include <stdexcept>

#include "engine/device/Arguments.h"
#include "tests/stage/SceneWindow.h"

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, [](const std::vector<std::string>& words) {
        if (words.size() != 1 || (words[0] != "resources" && words[0] != "pawns"))
            throw std::runtime_error("usage: workbench resources | pawns");
        SceneWindow(words[0]).run();
        return 0;
    });
}
