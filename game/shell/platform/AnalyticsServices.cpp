/*
 * Looks up the instance that the current engine runtime holds.
 */
#include "game/shell/platform/AnalyticsServices.h"

#include "engine/scene/Runtime.h"

AnalyticsServices& AnalyticsServices::current() {
    return engine::Runtime::current().part<AnalyticsServices>();
}
