#include "game/lobby/points/UIPlayLog.h"

#include "engine/scene/Object.h"
#include "game/ui/effects/SetText.h"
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
    if (!pointInfo) return object()->setActive(false);
    SetText(playLog_now,
            pointInfo->max_limit - ClientData::instance().GetPlayLogCount(pointInfo->playLogKey));
    SetText(playLog_max, pointInfo->max_limit);
}
