/*
 * Opens a developers' scene in a window, sized for the scene and filled with the sample world.
 * Names other than "gallery" also get the workbench's data.
 */
#include "tests/stage/SceneWindow.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "game/debug/resources/ResourceListData.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr glm::ivec2 upright{540, 958}, wide{1280, 720};

engine::Window openWindow(const std::string& name, engine::Window::Kind kind) {
    // Set before the window is made; `window` is declared before `stage`, so the stage too starts
    // with this size.
    engine::device().screenSize = name == "pawns" ? wide : upright;
    return engine::Window("The Lantern Isles: " + name, kind);
}

}  // namespace

void loadWorkbench(GameStage& stage) {
    stage.loadWorld();
    ClientData::instance().myProfile = std::make_shared<UserInfo>("Lumi", 1, 1, Gender::FEMALE, 1, 1);
    ResourceListData::SetDataInfo(
        engine::readText(SampleWorldFolder() / "workbench" / ResourceListData::fileName));
}

SceneWindow::SceneWindow(const std::string& name, engine::Window::Kind kind)
    : window(openWindow(name, kind)),
      stage({.dataFolder = {}, .isLive = true}) {
    if (name == "gallery") {
        stage.loadWorld();
        stage.openScene(name);
    } else {
        loadWorkbench(stage);
        // Any name but "gallery" and "pawns" ends up at the resource browser.
        stage.openScene(name == "pawns" ? "91_Pawns" : "90_ResourceCheck");
    }
}
