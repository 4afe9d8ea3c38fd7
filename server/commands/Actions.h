#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "server/game/Call.h"

namespace server {

// Makes known what "DoAction" can do with a type of asset, as a constant at the end of their file:
//     const Actions actions("card", {{"awaken", awaken}});
struct Actions {
    using Work = void (*)(Call&);
    Actions(const std::string& assetType, std::initializer_list<std::pair<std::string, Work>> works);
};

// A member of the action's "json", read like a parameter.
template <class T>
T detailOf(const Call& call, const std::string& key) {
    T value{};
    const auto details = call.get<JsonObject>("json");
    if (const engine::JsonValue* json = details.get(key)) requireValid(fromJson(*json, value));
    return value;
}

}  // namespace server
