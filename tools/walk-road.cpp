// Tries a server: goes the client's whole road without a screen and prints what it learns.
//     walk-road [SETTINGS.json [FOLDER]]
//
// The settings are laid over the default ones. Without a folder for the device's data each run is a new
// guest. No battle is fought, so the one that is entered is reported as a retreat.
#include <fmt/format.h>

#include "engine/base/Settings.h"
#include "engine/device/Arguments.h"
#include "tests/stage/Road.h"

namespace {

int walk(std::vector<std::string> words) {
    engine::expectArguments(words, 0, 2, "walk-road [SETTINGS.json [FOLDER]]");
    if (!words.empty()) engine::settings().load(words[0]);

    GameStage stage({.dataFolder = words.size() == 2 ? words[1] : ""});
    Road road(stage);
    road.keepsRealTime = true;
    road.patience = 60;
    road.tell = [](const std::string& line) { fmt::print("{}\n", line); };
    try {
        road.walkToLobby();
        road.editTeam();
        road.enterBattle();
        road.reportBattle(BATTLE_RESULT::RETREAT);
    } catch (const Road::Failure&) {
        for (const std::string& error : stage.errors) fmt::print(stderr, "{}\n", error);
        throw;
    }
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, walk);
}
