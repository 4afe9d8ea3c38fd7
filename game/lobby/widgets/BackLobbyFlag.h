#pragma once

#include "engine/scene/Component.h"

// For buttons that lead back to the hub.
class BackLobbyFlag : public engine::Component {
  public:
    void BackToLobby();  // after the screen has closed itself
    void CloseAllUI();

  private:
    FIELDS(BackLobbyFlag, engine::Component)
    ACTIONS(BackToLobby, CloseAllUI)
};
