#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Routine.h"

// Runs several routines side by side as one, which ends when all have. It must outlive the routine that Run
// returns.
class CoRoutinePipeline {
  public:
    void Reset();
    void AddCoroutine(engine::Routine<> e);
    engine::Routine<> Run();

  private:
    std::vector<std::unique_ptr<engine::Steps>> coroutines;  // none once finished
    int activeCoroutineCount = 0;
};
