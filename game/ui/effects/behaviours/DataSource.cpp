/*
 * Parses a JSON text and hands out its members by key. Each SetSource stamps `updateTicks`, from
 * which a reader can tell whether there has been a source yet.
 */
#include "game/ui/effects/behaviours/DataSource.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void DataSource::SetSource(const std::string& json) {
    // The old members go first, so that they do not outlast a text that fails to parse.
    JsonData = {};
    const engine::JsonResult result = engine::readJson(json, JsonData);
    if (result.failed()) engine::logWarning(description() + ": " + result.message);
    // Stamped after a failure too, so readers then go on to ask for values.
    updateTicks = engine::time().now();
}

void DataSource::SetSource(engine::Object* go, const std::string& json) {
    if (go) go->getOrAdd<DataSource>()->SetSource(json);
}

std::string DataSource::GetValue(const std::string& key) const {
    const engine::JsonValue* member = JsonData.member(key);
    if (!member) engine::logWarning("Cannot find " + key);
    return member && !member->text().empty() ? member->text() : "0";
}
