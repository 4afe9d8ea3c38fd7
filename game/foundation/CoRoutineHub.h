#pragma once

#include "engine/scene/Component.h"

// The host of all routines that outlive screens and scenes: requests, downloads, delayed actions.
class CoRoutineHub : public engine::Component {
  public:
    // The one host, made when there is none.
    static CoRoutineHub* GetInstance();

    bool IsRunning() const;
};
