/*
 * Subtracts the logged uses from the row's limit and writes both numbers. It listens from creation
 * to destruction, not just while enabled, so merged user data still reaches it when it has hidden
 * itself.
 */
#include "game/lobby/points/UIPlayLog.h"

#include "engine/scene/Object.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void UIPlayLog::created() {
    afterMerge = {this, [this](const EventNote::IEventData*) { Refresh(); }};
    EventNote::RegisterEvent(EventNote::EventName::ProcessUpdateUserDataFinish, afterMerge);
}

void UIPlayLog::destroyed() {
    EventNote::RemoveEvent(EventNote::EventName::ProcessUpdateUserDataFinish, afterMerge);
}

void UIPlayLog::Refresh() {
    const auto pointInfo = DefPointData::GetDataInfo(type);
    // A type without a row hides the whole object.
    if (!pointInfo) return object()->setActive(false);
    // With a limit of 5 and 2 logged uses this shows 3.
    OptionalWidgets::Write(
        playLog_now,
        std::to_string(pointInfo->max_limit - ClientData::instance().GetPlayLogCount(pointInfo->playLogKey)));
    OptionalWidgets::Write(playLog_max, std::to_string(pointInfo->max_limit));
}
