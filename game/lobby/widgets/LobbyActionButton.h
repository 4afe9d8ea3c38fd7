#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// A button that runs an action of the lobby by its name, such as "ReturnToLobby".
class LobbyActionButton : public engine::Component {
  public:
    static void Register(const std::string& functionName, engine::Handler<> action);  // the first one stays
    static void Clear();

    void Trigger();

  private:
    std::string functionName;

    FIELDS(LobbyActionButton, engine::Component, functionName)
    ACTIONS(Trigger)
};
