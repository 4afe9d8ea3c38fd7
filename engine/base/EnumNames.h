// Enumerations list their names: ENUM_NAMES(TimeType, NONE, DAY, WEEK) behind the enumeration, at namespace
// scope.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/ForEach.h"

namespace engine {

struct EnumName {
    std::string_view name;
    int64_t value;
};

struct EnumNames {
    std::span<const EnumName> entries;

    // nullptr for an unknown one; names match in exact case
    const EnumName* find(int64_t value) const;
    const EnumName* find(std::string_view name) const;
};

// The name of a value; one without a name gives its digits.
std::string enumName(const EnumNames* names, int64_t value);

#define ENUM_NAMES(Enumeration, ...)                                            \
    [[maybe_unused]] inline const ::engine::EnumNames* enumNames(Enumeration) { \
        static constexpr ::engine::EnumName entries[] = {                       \
            ENGINE_FOR_EACH(ENGINE_ENUM_NAME, Enumeration, __VA_ARGS__)};       \
        static constexpr ::engine::EnumNames names{entries};                    \
        return &names;                                                          \
    }
#define ENGINE_ENUM_NAME(Enumeration, value) {#value, static_cast<int64_t>(Enumeration::value)},

// nullptr for an enumeration without ENUM_NAMES
template <class E>
const EnumNames* enumNamesOf() {
    if constexpr (requires { enumNames(E()); })
        return enumNames(E());
    else
        return nullptr;
}

template <class E>
std::string enumName(E value) {
    return enumName(enumNamesOf<E>(), static_cast<int64_t>(value));
}

template <class E>
std::optional<E> enumFromName(std::string_view name) {
    const EnumName* entry = enumNames(E())->find(name);
    return entry ? std::optional(static_cast<E>(entry->value)) : std::nullopt;
}

}  // namespace engine
