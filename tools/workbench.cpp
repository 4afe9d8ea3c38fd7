// Opens a developers' scene on the sample world in a window:
//     workbench resources | pawns
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/device/Arguments.h"
#include "engine/device/Window.h"
#include "game/debug/resources/ResourceListData.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, [](const std::vector<std::string>& words) {
        const bool showsPawns = words == std::vector<std::string>{"pawns"};
        if (!showsPawns && words != std::vector<std::string>{"resources"})
            throw std::runtime_error("usage: workbench resources | pawns");
        const glm::ivec2 screen = engine::device().screenSize =
            showsPawns ? glm::ivec2(1280, 720) : glm::ivec2(540, 958);
        engine::Window window("Workbench");
        GameStage stage({.screen = screen, .dataFolder = {}});
        stage.loadWorld();
        ClientData::instance().myProfile =
            std::make_shared<UserInfo>("Lumi", 1, 1, Gender::FEMALE, 1, 1);  // for stories
        ResourceListData::SetDataInfo(
            engine::readText(SampleWorldFolder() / "workbench" / ResourceListData::fileName));
        stage.openScene(showsPawns ? "91_Pawns" : "90_ResourceCheck");
        window.run();
        return 0;
    });
}
