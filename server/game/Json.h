// Between typed values and JSON without a class, in which requests arrive and replies are put together.
#pragma once

#include "engine/base/Json.h"

namespace server {

using JsonObject = engine::JsonValue::Members;

template <class T>
engine::JsonValue toJson(const T& value) {
    engine::JsonValue json;
    engine::readJson(engine::writeJson(value), json);
    return json;
}

// False if the JSON doesn't fit the type. Null leaves `into` as it is.
template <class T>
bool fromJson(const engine::JsonValue& json, T& into) {
    return !engine::readJson(engine::writeJson(json), into).failed();
}

// Empty for a text that is no JSON object.
inline JsonObject readObject(std::string_view text) {
    JsonObject members;
    return engine::readJson(text, members).failed() ? JsonObject() : members;
}

}  // namespace server
