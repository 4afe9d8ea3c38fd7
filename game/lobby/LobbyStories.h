#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"

class LobbyScreens;

// Stories that play over the lobby, and the player's choice of what to be warned about before them.
class LobbyStories : public engine::Referable {
  public:
    using Action = engine::Handler<>;

    explicit LobbyStories(LobbyScreens& lobby) : lobby(lobby) {}

    // `cb` runs once: when the story is over, was refused or could not be played.
    void TriggerEvent(const std::string& name, const std::string& outline, Action cb,
                      bool showSkipPoPUP = false, int startIndex = -1, int endIndex = -1,
                      const std::vector<int>& tagList = {});
    void SelectWarningTag(Action cb = {});

  private:
    struct Story;

    engine::Routine<> PlayStory(Story story);

    LobbyScreens& lobby;
};
