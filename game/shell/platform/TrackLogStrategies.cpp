/*
 * Sends game events to two services, which share Send but differ in name and currency: attribution
 * looks up a token for each event in the settings, analytics uses the event's own name.
 */
#include "game/shell/platform/TrackLogStrategies.h"

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/base/Text.h"
#include "game/shell/platform/AnalyticsServices.h"

namespace {

using Service = AnalyticsServices::Service;

constexpr float REVENUE_SHARE = 0.3f;

// A revenue event without a price above 0 is not sent.
void Send(Service service, const std::string& name, const TrackLogEvent& data, const char* currency) {
    std::optional<AnalyticsServices::Revenue> revenue;
    if (data.logType == TrackLogType::revenue) {
        // A price of 100 is reported as about 30. A missing price counts as -1, gives about -0.3
        // and is dropped by the next line.
        const float amount = (data.price ? data.price->GetPrice() : -1) * REVENUE_SHARE;
        if (!(amount > 0)) return;
        revenue = {amount, currency};
        engine::logInfo(engine::compose("revenue price : {0}", amount));
    }
    AnalyticsServices::current().Send({service, name, revenue});
}

}  // namespace

void AttributionStrategy::Initialize(const Callback& callback) {
    AnalyticsServices::current().StartAttribution(engine::settings().text("attribution.appToken"));
    engine::logInfo("[Attribution] started");
    callback("");
}

void AttributionStrategy::LogEvent(const TrackLogEvent& data) {
    const std::string name = engine::enumName(data.logType);
    if (data.logType == TrackLogType::none) return engine::logInfo("[Attribution] not match type: " + name);
    engine::logInfo("[Attribution] " + name);
    // For the event login the token is the setting "attribution.Zavozividu_Android.login".
    Send(Service::Attribution, engine::settings().text("attribution.Zavozividu_Android." + name), data,
         "NTD");
}

void AnalyticsStrategy::Initialize(const Callback& callback) {
    AnalyticsServices::current().CheckAndFixDependencies([callback](const std::string& status) {
        if (status == AnalyticsServices::Available)
            engine::logInfo("[Analytics] started");
        else
            engine::logError("[Analytics] dependencies are missing: " + status);
        // Answers with success even if dependencies are missing, so the controller's wait ends and
        // events are still passed on.
        callback("");
    });
}

void AnalyticsStrategy::LogEvent(const TrackLogEvent& data) {
    const std::string name = engine::enumName(data.logType);
    engine::logInfo("[Analytics] " + name);
    // An event of type none is logged but not sent.
    if (data.logType != TrackLogType::none) Send(Service::Analytics, name, data, "TWD");
}
