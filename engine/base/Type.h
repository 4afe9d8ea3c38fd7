// What the engine knows of a value's type, so that JSON, screen templates and access by name need no code of
// their own for each class: a kind and, for what holds other values, the few functions that reach them. There
// is one `Type` for each type of value, made of constants.
#pragma once

#include <array>
#include <charconv>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FunctionRef.h"

namespace engine {

class ClassInfo;
struct Field;
struct RegisteredClass;
class JsonValue;
struct DateTime;
struct Type;
template <class T>
class Ref;

// Tells types apart at run time, also those that are only declared.
using TypeKey = const void*;
template <class T>
inline char typeKeyStorage = 0;
template <class T>
constexpr TypeKey typeKey = &typeKeyStorage<std::remove_cv_t<T>>;

enum class Kind : uint8_t {
    flag,
    int8,
    int16,
    int32,
    int64,
    uint8,
    uint16,
    uint32,
    uint64,
    float32,
    float64,
    text,
    date,
    enumeration,  // element is its integer type
    json,         // JsonValue
    flags,        // std::vector<bool>, whose elements have no address
    list,
    map,
    holder,     // one value or none: std::optional and owning pointers
    object,     // a class with FIELDS
    reference,  // Ref<T>
    event,      // Event<…>; a template binds it to actions
    asset,      // AssetPtr<T>
    other,      // listed, but left to the code that knows the type's key
};

// A list never holds more than `slot` gives out: an array has a fixed number, others grow.
struct ListFunctions {
    size_t (*size)(const void* list);
    const void* (*at)(const void* list, size_t index);
    void* (*slot)(void* list, size_t index);  // the element at an index up to the size, or nullptr for none
};

struct MapFunctions {
    // An empty value under the key; nullptr for a text that can't be one.
    void* (*slot)(void* map, std::string_view key);
    void (*each)(const void* map, FunctionRef<void(std::string_view key, const void* value)> use);
};

struct HolderFunctions {
    const void* (*get)(const void* holder);  // or nullptr
    void* (*fill)(void* holder);             // a fresh value in it
};

struct Type {
    Kind kind = Kind::other;
    TypeKey key = nullptr;
    void (*reset)(void* value) = nullptr;                   // to what a new one is
    void (*copy)(void* into, const void* value) = nullptr;  // nullptr where there are no copies

    const Type& (*element)() = nullptr;  // of enumeration, list, map, holder
    const ListFunctions* list = nullptr;
    const MapFunctions* map = nullptr;
    const HolderFunctions* holder = nullptr;
    const ClassInfo& (*describe)() = nullptr;
    const EnumNames* (*names)() = nullptr;  // of an enumeration; nullptr if it lists none

    TypeKey target = nullptr;  // the class that a reference or an asset field names
};

// The one `Type` of T.
template <class T>
struct TypeOf;
template <class T>
inline constexpr const Type& typeOf = TypeOf<T>::type;

// For a field's type that only code which knows it can handle: JSON refuses it.
template <class T>
inline constexpr bool isListedAnyway = false;

// The way to what FIELDS and ACTIONS write into a class, private or not.
struct ClassAccess {
    template <class T>
    static constexpr bool isDescribed() {
        return requires { typename T::DescribedClass; };
    }
    template <class T>
    static const ClassInfo& describe();

    template <class Class, class Base>
    static size_t baseOffset();
    template <class Class, class Base>
    static ClassInfo makeInfo(std::string_view name, std::span<const Field> fields);
    template <class Class>
    static RegisteredClass registration(std::string_view name);
};
template <class T>
const ClassInfo& classOf() {
    return ClassAccess::describe<T>();
}

namespace detail {

template <class T>
void reset(void* value) {
    *static_cast<T*>(value) = T();
}

template <class T>
constexpr auto copyOf() -> void (*)(void*, const void*) {
    if constexpr (std::is_copy_assignable_v<T>)
        return [](void* into, const void* value) { *static_cast<T*>(into) = *static_cast<const T*>(value); };
    else
        return nullptr;
}

// T may still be incomplete where this is named.
template <class T>
const Type& typeLater() {
    return typeOf<T>;
}

template <class T>
struct ListType {
    using Element = typename T::value_type;
    static constexpr ListFunctions functions{
        .size = [](const void* list) { return static_cast<const T*>(list)->size(); },
        .at = [](const void* list, size_t index) -> const void* {
            return &(*static_cast<const T*>(list))[index];
        },
        .slot = [](void* list, size_t index) -> void* {
            T& elements = *static_cast<T*>(list);
            if constexpr (requires { elements.emplace_back(); }) {
                constexpr size_t smallestBlock = 24;  // what the first allocation gives anyway
                if (index == 0) elements.reserve(smallestBlock / sizeof(Element));
                if (index == elements.size()) elements.emplace_back();
            }
            return index < elements.size() ? &elements[index] : nullptr;
        },
    };
    static constexpr Type type{
        .kind = Kind::list,
        .key = typeKey<T>,
        .reset = &reset<T>,
        .copy = copyOf<T>(),
        .element = &typeLater<Element>,
        .list = &functions,
    };
};

template <class Key>
std::optional<Key> keyFromText(std::string_view text) {
    if constexpr (std::is_same_v<Key, std::string>) {
        return std::string(text);
    } else if constexpr (std::is_enum_v<Key>) {
        auto number = keyFromText<std::underlying_type_t<Key>>(text);
        return number ? std::optional(static_cast<Key>(*number)) : std::nullopt;
    } else {
        Key key;
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
        return error == std::errc() && end == text.data() + text.size() ? std::optional(key) : std::nullopt;
    }
}

template <class Key>
void useKeyText(const Key& key, FunctionRef<void(std::string_view)> use) {
    if constexpr (std::is_same_v<Key, std::string>) {
        use(key);
    } else if constexpr (std::is_enum_v<Key>) {
        useKeyText(static_cast<std::underlying_type_t<Key>>(key), use);
    } else {
        char text[24];
        use({text, std::to_chars(text, text + sizeof text, key).ptr});
    }
}

template <class T>
struct MapType {
    using Key = typename T::key_type;
    using Value = typename T::mapped_type;
    static constexpr MapFunctions functions{
        .slot = [](void* map, std::string_view text) -> void* {
            std::optional<Key> key = keyFromText<Key>(text);
            if (!key) return nullptr;
            auto [position, added] = static_cast<T*>(map)->try_emplace(*key);
            if (!added) position->second = Value();
            return &position->second;
        },
        .each =
            [](const void* map, FunctionRef<void(std::string_view, const void*)> use) {
                for (const auto& [key, value] : *static_cast<const T*>(map)) {
                    const void* address = &value;
                    useKeyText(key, [&](std::string_view text) { use(text, address); });
                }
            },
    };
    static constexpr Type type{
        .kind = Kind::map,
        .key = typeKey<T>,
        .reset = &reset<T>,
        .copy = copyOf<T>(),
        .element = &typeLater<Value>,
        .map = &functions,
    };
};

template <class T>
struct HolderType {
    using Value = std::remove_cvref_t<decltype(*std::declval<T&>())>;
    static constexpr HolderFunctions functions{
        .get = [](const void* holder) -> const void* {
            const T& value = *static_cast<const T*>(holder);
            return value ? &*value : nullptr;
        },
        .fill = [](void* holder) -> void* {
            T& value = *static_cast<T*>(holder);
            if constexpr (std::is_same_v<T, std::optional<Value>>) {
                return &value.emplace();
            } else if constexpr (std::is_copy_constructible_v<T>) {
                auto fresh = std::make_shared<Value>();
                value = fresh;
                return fresh.get();
            } else {
                auto fresh = std::make_unique<Value>();
                Value* address = fresh.get();
                value = std::move(fresh);
                return address;
            }
        },
    };
    static constexpr Type type{
        .kind = Kind::holder,
        .key = typeKey<T>,
        .reset = &reset<T>,
        .copy = copyOf<T>(),
        .element = &typeLater<Value>,
        .holder = &functions,
    };
};

template <class T>
constexpr Kind wholeNumber() {
    switch (sizeof(T)) {
        case 1:
            return std::is_signed_v<T> ? Kind::int8 : Kind::uint8;
        case 2:
            return std::is_signed_v<T> ? Kind::int16 : Kind::uint16;
        case 4:
            return std::is_signed_v<T> ? Kind::int32 : Kind::uint32;
        default:
            return std::is_signed_v<T> ? Kind::int64 : Kind::uint64;
    }
}

template <class T>
constexpr Type makeType() {
    Type type{.key = typeKey<T>};
    if constexpr (std::is_enum_v<T>) {
        type.kind = Kind::enumeration;
        type.element = &typeLater<std::underlying_type_t<T>>;
        type.names = &enumNamesOf<T>;
    } else if constexpr (std::is_integral_v<T>) {
        type.kind = wholeNumber<T>();
    } else if constexpr (ClassAccess::isDescribed<T>()) {
        type.kind = Kind::object;
        type.describe = &classOf<T>;
    }
    if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>) type.reset = &reset<T>;
    type.copy = copyOf<T>();
    return type;
}

template <class T, Kind kind>
struct KnownType {
    static constexpr Type type{.kind = kind, .key = typeKey<T>, .reset = &reset<T>, .copy = copyOf<T>()};
};

}  // namespace detail

template <class T>
struct TypeOf {
    static constexpr Type type = detail::makeType<T>();
};
template <>
struct TypeOf<bool> : detail::KnownType<bool, Kind::flag> {};
template <>
struct TypeOf<float> : detail::KnownType<float, Kind::float32> {};
template <>
struct TypeOf<double> : detail::KnownType<double, Kind::float64> {};
template <>
struct TypeOf<std::string> : detail::KnownType<std::string, Kind::text> {};
template <>
struct TypeOf<DateTime> : detail::KnownType<DateTime, Kind::date> {};
template <>
struct TypeOf<JsonValue> : detail::KnownType<JsonValue, Kind::json> {};
template <>
struct TypeOf<std::vector<bool>> : detail::KnownType<std::vector<bool>, Kind::flags> {};

template <class T>
struct TypeOf<std::vector<T>> : detail::ListType<std::vector<T>> {};
template <class T, size_t size>
struct TypeOf<std::array<T, size>> : detail::ListType<std::array<T, size>> {};
template <class T>
struct TypeOf<Ref<T>> {
    static constexpr Type type{.kind = Kind::reference,
                               .key = typeKey<Ref<T>>,
                               .reset = &detail::reset<Ref<T>>,
                               .copy = detail::copyOf<Ref<T>>(),
                               .target = typeKey<T>};
};
template <class K, class T>
struct TypeOf<Dictionary<K, T>> : detail::MapType<Dictionary<K, T>> {};
template <class K, class T>
struct TypeOf<std::map<K, T>> : detail::MapType<std::map<K, T>> {};
template <class T>
struct TypeOf<std::optional<T>> : detail::HolderType<std::optional<T>> {};
template <class T>
struct TypeOf<std::shared_ptr<T>> : detail::HolderType<std::shared_ptr<T>> {};
template <class T>
struct TypeOf<std::unique_ptr<T>> : detail::HolderType<std::unique_ptr<T>> {};

}  // namespace engine
