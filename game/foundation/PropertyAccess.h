#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/EnumNames.h"
#include "engine/base/Property.h"
#include "engine/base/Text.h"

// Fields reached by name, as numbered reward fields and lists from the configuration need it.
namespace MiscUtilities {

// The value of an object's field as text, flag or number. An object without such a field is itself read as a
// whole number or flag, if it is a plain value; else the result is "", false or 0.
template <class T, class Object>
    requires std::same_as<T, std::string> || std::is_arithmetic_v<T>
T GetPropertyValue(const Object& obj, std::string_view propertyName) {
    engine::Value value;
    if constexpr (std::constructible_from<engine::Value, const Object&>) {
        const std::string text = engine::plainText(engine::Value(obj));
        if constexpr (std::same_as<T, std::string> || std::same_as<T, bool>)
            value = text;
        else
            value = engine::parseInt(text);
    } else if (auto field = engine::readField(obj, propertyName)) {
        value = *std::move(field);
    }

    if constexpr (std::same_as<T, std::string>)
        return engine::plainText(value);
    else if constexpr (std::same_as<T, bool>)
        return value.flag().value_or(false);
    else
        return static_cast<T>(value.number().value_or(0));
}

// False if the object has no such field or if the field can't hold the value.
template <class Object>
bool SetPropertyValue(Object& obj, std::string_view propertyName, const engine::Value& value) {
    return engine::writeField(obj, propertyName, value);
}

// "High,Low" as members of an enumeration; unknown names are left out.
template <class T>
std::vector<T> AnalysisDeviceConfigr(std::string_view config) {
    std::vector<T> members;
    for (const std::string& name : engine::split(config, ","))
        if (const auto member = engine::enumFromName<T>(name)) members.push_back(*member);
    return members;
}

}  // namespace MiscUtilities
