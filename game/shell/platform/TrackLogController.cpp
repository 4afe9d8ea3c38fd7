/*
 * Starts the tracking services one after another and holds events back until all have answered. A
 * service that reports an error is logged and does not stop the others.
 */
#include "game/shell/platform/TrackLogController.h"

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"

TrackLogController::TrackLogController() {
    strategyList.push_back(std::make_unique<AttributionStrategy>());
    strategyList.push_back(std::make_unique<AnalyticsStrategy>());
    // The list must be complete by now, as the routine walks through it across several frames.
    CoRoutineHub::GetInstance()->start(Initialize());
}

TrackLogController& TrackLogController::GetInstance() {
    return engine::Runtime::current().part<TrackLogController>();
}

engine::Routine<> TrackLogController::Initialize() {
    for (const auto& strategy : strategyList) {
        // Empty means no answer yet, while "" is a success. It is shared because the callback may
        // outlive this loop step.
        const auto answer = std::make_shared<std::optional<std::string>>();
        strategy->Initialize([answer](const std::string& error) { *answer = error; });
        co_await engine::until([answer] { return answer->has_value(); });
        if (**answer != "") engine::logError("[TrackLogController] ERROR: " + **answer);
    }
    // As an error, so that every device log has it.
    engine::logError("[TrackLogController] isInitialComplete");
    m_isInitialComplete = true;
}

void TrackLogController::LogEvent(const TrackLogEvent& data) {
    CoRoutineHub::GetInstance()->start(Deliver(data));
}

// Takes the event by value, since the caller's reference may be gone when the wait ends.
engine::Routine<> TrackLogController::Deliver(TrackLogEvent data) {
    co_await engine::until([this] { return m_isInitialComplete; });
    for (const auto& strategy : strategyList) strategy->LogEvent(data);
}
