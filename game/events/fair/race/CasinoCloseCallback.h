#pragma once

#include "engine/scene/Component.h"

// Plays the race's music while its screen is open.
class CasinoCloseCallback : public engine::Component {
  public:
    void started() override;
    void CloseHandle();  // for the screen's close button

  private:
    FIELDS(CasinoCloseCallback, engine::Component)
    ACTIONS(CloseHandle)
};
