// Opens the gallery of widgets in a window.
#include "engine/device/Arguments.h"
#include "tests/stage/SceneWindow.h"

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, [](const std::vector<std::string>& words) {
        engine::expectArguments(words, 0, 0, "gallery");
        SceneWindow("gallery").run();
        return 0;
    });
}
