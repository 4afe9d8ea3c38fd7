/*
 * Does the work at run time behind named fields, actions and classes. ClassInfo merges a class's
 * own entries with the inherited ones; convert() carries values between described types, and
 * takeArgument() uses it to match the arguments of a call with parameters. Registered classes and
 * casts are objects that chain themselves into two lists as they are constructed. Lookups by name,
 * type or key copy a list into a hash map at their first use, so what registers later is not found
 * by them.
 */
#include "engine/base/Fields.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <typeindex>
#include <unordered_map>

namespace engine {

// -- Enumerations --

const EnumName* EnumNames::find(int64_t value) const {
    // If two names share a value, the one listed first is given.
    for (const EnumName& entry : entries)
        if (entry.value == value) return &entry;
    return nullptr;
}

const EnumName* EnumNames::find(std::string_view name) const {
    for (const EnumName& entry : entries)
        if (entry.name == name) return &entry;
    return nullptr;
}

std::string enumName(const EnumNames* names, int64_t value) {
    const EnumName* entry = names ? names->find(value) : nullptr;
    return entry ? std::string(entry->name) : std::to_string(value);
}

// -- Classes --

ClassInfo::ClassInfo(std::string_view name, const ClassInfo* base, size_t baseOffset,
                     std::span<const Field> ownFields, std::span<const Action> ownActions)
    : name(name),
      base(base) {
    // What is listed again takes the place of the inherited entry.
    auto add = [](auto& entries, const auto& entry) {
        // Replacing in place keeps the inherited position: a base with a, b and a class with b, c
        // give a, b, c, where b is the class's own.
        auto same = std::ranges::find(entries, entry.name, [](const auto& other) { return other.name; });
        if (same != entries.end())
            *same = entry;
        else
            entries.push_back(entry);
    };
    if (base) {
        fields = base->fields;
        actions = base->actions;
        // Inherited offsets count from the base part. A member at 8 in a base part that starts at
        // 16 lies at 24 here. This comes before the own entries are added, as theirs already count
        // from this class.
        for (Field& field : fields) field.offset += baseOffset;
        for (Action& action : actions) action.offset += baseOffset;
    }
    for (const Field& field : ownFields) add(fields, field);
    for (const Action& action : ownActions) add(actions, action);
}

const Field* ClassInfo::field(std::string_view name) const {
    for (const Field& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

const Action* ClassInfo::action(std::string_view name) const {
    for (const Action& action : actions)
        if (action.name == name) return &action;
    return nullptr;
}

// Descriptions are compared by address, so each class must have just one. A class is also its own
// kind.
bool ClassInfo::isA(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
        if (info == &other) return true;
    return false;
}

// -- Arguments --

namespace {

// Holds 64-bit integers and doubles exactly.
using Number = long double;

std::optional<Number> numberOf(const Argument& argument) {
    const void* value = argument.value;
    switch (argument.type->kind) {
        case Kind::int8:
            return *static_cast<const int8_t*>(value);
        case Kind::int16:
            return *static_cast<const int16_t*>(value);
        case Kind::int32:
            return *static_cast<const int32_t*>(value);
        case Kind::int64:
            return *static_cast<const int64_t*>(value);
        case Kind::uint8:
            return *static_cast<const uint8_t*>(value);
        case Kind::uint16:
            return *static_cast<const uint16_t*>(value);
        case Kind::uint32:
            return *static_cast<const uint32_t*>(value);
        case Kind::uint64:
            return *static_cast<const uint64_t*>(value);
        case Kind::float32:
            return *static_cast<const float*>(value);
        case Kind::float64:
            return *static_cast<const double*>(value);
        case Kind::enumeration:
            // The same memory is read again as the enumeration's underlying number.
            return numberOf({&argument.type->element(), value});
        default:
            return {};
    }
}

template <class T>
bool store(Number number, void* into) {
    if constexpr (std::is_integral_v<T>) {
        // The upper bound is a power of two, which is exact in floating point: int8_t has 7
        // digits, so 127 passes and 128 does not. NaN fails the first comparison and infinity a
        // bound, so the cast below never meets a whole-number type that cannot hold the value.
        if (number != std::trunc(number) || number < static_cast<Number>(std::numeric_limits<T>::min()) ||
            number >= std::ldexp(Number(1), std::numeric_limits<T>::digits))
            return false;
    }
    *static_cast<T*>(into) = static_cast<T>(number);
    return true;
}

bool storeNumber(Number number, const Type& type, void* into) {
    switch (type.kind) {
        case Kind::int8:
            return store<int8_t>(number, into);
        case Kind::int16:
            return store<int16_t>(number, into);
        case Kind::int32:
            return store<int32_t>(number, into);
        case Kind::int64:
            return store<int64_t>(number, into);
        case Kind::uint8:
            return store<uint8_t>(number, into);
        case Kind::uint16:
            return store<uint16_t>(number, into);
        case Kind::uint32:
            return store<uint32_t>(number, into);
        case Kind::uint64:
            return store<uint64_t>(number, into);
        case Kind::float32:
            return store<float>(number, into);
        case Kind::float64:
            return store<double>(number, into);
        case Kind::enumeration:
            // Only the range of the underlying number counts, not whether the value has a name.
            return storeNumber(number, type.element(), into);
        default:
            return false;
    }
}

}  // namespace

bool convert(const Argument& from, const Type& type, void* into) {
    // Equal types are copied whatever their kind. A type without a copy function goes on to the
    // other ways.
    if (from.type->key == type.key && type.copy) {
        type.copy(into, from.value);
        return true;
    }
    if (type.kind == Kind::reference && from.type->kind == Kind::reference) {
        Referable* target = static_cast<const AnyRef*>(from.value)->target();
        void* seenAs = castTo(type.target, target);
        // An empty reference fits every reference type. Only an object that is not of the wanted
        // class is refused, and then `into` is left as it was.
        if (target && !seenAs) return false;
        static_cast<AnyRef*>(into)->assign(target, seenAs);
        return true;
    }
    std::optional<Number> number = numberOf(from);
    return number && storeNumber(*number, type, into);
}

bool detail::takeArgument(std::span<const Argument> arguments, uint64_t& taken, const Type& type,
                          void* into) {
    auto takeOne = [&](bool constant, bool exactly) {
        // `taken` has one bit for each argument, so those from the 65th on are not looked at.
        for (size_t i = 0; i < arguments.size() && i < 64; ++i) {
            uint64_t mark = uint64_t(1) << i;
            if ((taken & mark) || arguments[i].isConstant != constant) continue;
            if (exactly && arguments[i].type->key != type.key) continue;
            if (!convert(arguments[i], type, into)) continue;
            // Marked only after it converted, so an argument that does not fit here is left for
            // later parameters.
            taken |= mark;
            return true;
        }
        return false;
    };
    // Being constant counts more than the exact type. For an int32 parameter, a constant int64 of
    // 7 is taken before a plain int32 of 5, which is left for the next parameter.
    return takeOne(true, true) || takeOne(true, false) || takeOne(false, true) || takeOne(false, false);
}

// -- Registered classes --

namespace {

// Set before any constructor runs, so links from other sources can be added in whatever order
// these are initialized.
constinit const detail::RegisteredLink* registeredClassLinks = nullptr;
constinit const detail::Cast* casts = nullptr;

template <class Key>
using Registry = std::unordered_map<Key, const RegisteredClass*>;

template <class Key, class Function>
Registry<Key> listClasses(Function key) {
    Registry<Key> registry;
    for (auto* link = registeredClassLinks; link; link = link->next)
        registry.emplace(key(link->entry), &link->entry);
    return registry;
}

template <class Key>
const RegisteredClass* search(const Registry<Key>& registry, const Key& key) {
    auto entry = registry.find(key);
    return entry == registry.end() ? nullptr : entry->second;
}

}  // namespace

detail::RegisteredLink::RegisteredLink(const RegisteredClass& entry)
    : entry(entry),
      next(std::exchange(registeredClassLinks, this)) {}

detail::Cast::Cast(TypeKey key, void* (*cast)(Referable*))
    : key(key),
      cast(cast),
      next(std::exchange(casts, this)) {}

const RegisteredClass* findClass(std::string_view name) {
    static const auto registry =
        listClasses<std::string_view>([](const RegisteredClass& entry) { return entry.name; });
    return search(registry, name);
}

const RegisteredClass* findClass(const std::type_info& type) {
    static const auto registry = listClasses<std::type_index>(
        [](const RegisteredClass& entry) { return std::type_index(entry.type); });
    return search(registry, std::type_index(type));
}

const RegisteredClass* findClassOf(TypeKey key) {
    static const auto registry = listClasses<TypeKey>([](const RegisteredClass& entry) { return entry.key; });
    return search(registry, key);
}

std::vector<const RegisteredClass*> registeredClasses() {
    std::vector<const RegisteredClass*> all;
    for (auto* link = registeredClassLinks; link; link = link->next) all.push_back(&link->entry);
    // The order of the list depends on how the program started; sorting makes the result
    // independent of it.
    std::ranges::sort(all, {}, &RegisteredClass::name);
    return all;
}

void* castTo(TypeKey key, Referable* object) {
    static const auto registry = [] {
        std::unordered_map<TypeKey, void* (*)(Referable*)> registry;
        for (auto* link = casts; link; link = link->next) registry.emplace(link->key, link->cast);
        return registry;
    }();
    // An empty reference stays empty, and as Referable an object keeps its address without a
    // lookup.
    if (!object || key == typeKey<Referable>) return object;
    auto entry = registry.find(key);
    // The address can differ from `object` where the class has several bases, so callers must use
    // the result. nullptr means either an unknown key or an object of another class.
    return entry == registry.end() ? nullptr : entry->second(object);
}

}  // namespace engine
