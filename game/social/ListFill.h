#pragma once

#include <utility>

#include "engine/scene/Routine.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/lists/BaseScrollView.h"

// The routine that fills a list. It runs on the hub, so it also ends properly while its screen is hidden; a
// new one stops the one before.
class ListFill {
  public:
    void Start(engine::Routine<> routine) {
        running.stop();
        running = CoRoutineHub::GetInstance()->start(std::move(routine));
    }
    void Stop() { running.stop(); }
    bool IsRunning() const { return running.isRunning(); }

  private:
    engine::RoutineHandle running;
};

inline ScrollTarget ToStartIf(bool isFirstTime) {
    return isFirstTime ? ScrollTarget::Start : ScrollTarget::Stay;
}
