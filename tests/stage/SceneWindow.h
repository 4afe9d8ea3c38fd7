#pragma once

#include "engine/device/Window.h"
#include "tests/stage/GameStage.h"

// The sample world with what the resource browser needs besides: its table, and a player's name for the
// stories.
void loadWorkbench(GameStage& stage);

// A developers' scene, live in a window of its own: "gallery", "resources" or "pawns". It goes by real time
// and prints what it logs.
class SceneWindow {
  public:
    explicit SceneWindow(const std::string& name, engine::Window::Kind kind = engine::Window::Kind::OnScreen);

    void run() { window.run(); }

  private:
    engine::Window window;
    GameStage stage;
};
