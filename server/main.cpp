// The stand-in game server:
//     server [--settings FILE] [--address A] [--port N] [--data FOLDER] [--site FOLDER]
//            [--now DATE] [--seed N] [--head-start Veteran.json] [--records FOLDER]
// It prints its address as soon as it listens. Port 0 is any free one.
#include <csignal>
#include <fmt/format.h>
#include <malloc.h>

#include "engine/base/Device.h"
#include "engine/base/Number.h"
#include "engine/device/Arguments.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "server/game/Game.h"
#include "server/game/WorldFiles.h"
#include "server/web/WebServer.h"

namespace {

int serve(std::vector<std::string> words) {
    using engine::takeOption;
    server::Deployment deployment;
    deployment.address = takeOption(words, "--address", deployment.address);
    deployment.port = std::stoi(takeOption(words, "--port", std::to_string(deployment.port)));
    deployment.dataFolder = takeOption(words, "--data", engine::device().dataFolder / "server");
    deployment.recordFolder = takeOption(words, "--records");
    const std::string site = takeOption(words, "--site", DefaultSite());
    const std::string headStart = takeOption(words, "--head-start");
    const server::Orders orders{.now = takeOption(words, "--now"),
                                .seed = engine::parseInt(takeOption(words, "--seed"))};
    if (!words.empty()) throw std::runtime_error("unknown argument " + words.front());

    engine::logOnlyTrouble();
    std::signal(SIGPIPE, SIG_IGN);
    mallopt(M_ARENA_MAX, 1);  // commands are worked one at a time: what one thread frees serves the next
    engine::device().dataFolder = deployment.dataFolder;  // the tables' rules read settings; not the player's
    server::loadWorld(SampleWorldFolder());
    if (!headStart.empty()) deployment.headStart = server::readWorldFile<server::HeadStart>(headStart);
    server::WebServer web(deployment, site);
    web.follow(orders);
    fmt::print("http://{}:{}\n", deployment.address, web.port());
    std::fflush(stdout);
    web.run();
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, serve);
}
