#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Routine.h"
#include "game/shell/platform/TrackLogStrategies.h"

// Reports milestones to the attribution and the analytics service. The first use starts both; events wait
// until they have started.
class TrackLogController {
  public:
    TrackLogController();
    static TrackLogController& GetInstance();

    bool IsInitialComplete() const { return m_isInitialComplete; }
    void LogEvent(const TrackLogEvent& data);

  private:
    engine::Routine<> Initialize();
    engine::Routine<> Deliver(TrackLogEvent data);

    std::vector<std::unique_ptr<ITrackLogStrategy>> strategyList;
    bool m_isInitialComplete = false;
};
