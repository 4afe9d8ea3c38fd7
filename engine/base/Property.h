// Fields reached by name: for templates that name a field of some component, and for rows with numbered
// fields ("reward1", "reward2", …).
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/base/Value.h"

namespace engine {

// None for an unknown name or a field that has no plain value. Enumerations give their name.
std::optional<Value> readField(ObjectView object, std::string_view name);

// False for an unknown name and for a value that the field can't hold.
bool writeField(ObjectView object, std::string_view name, const Value& value);

template <class T>
std::optional<Value> readField(const T& object, std::string_view name) {
    return readField(viewOf(object), name);
}
template <class T>
bool writeField(T& object, std::string_view name, const Value& value) {
    return writeField(viewOf(object), name, value);
}

// Names a field of a component. Templates fill it in.
struct Property {
    Ref<Referable> target;
    std::string name;

    std::optional<Value> read() const;
    bool write(const Value& value) const;

    FIELDS(Property, void, target, name)
};

}  // namespace engine
