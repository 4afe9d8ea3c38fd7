#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Object.h"

namespace engine {

// A field that motion writes to, by name: "Sprite.alpha", "Widget.colour.x", or the object's own "at.y",
// "turn.z", "scale" and "active". A vector without a part is moved in all its parts.
class MovedField {
  public:
    // None, with an error in the log, if the object has no such field.
    static std::optional<MovedField> find(Object& object, std::string_view name);

    // Remembers the present numbers, for a movement that starts from them.
    void remember();
    // A weight below 1 stays that much nearer to what was remembered.
    void write(double number, double weight = 1);
    // A value as templates write it.
    void write(const JsonValue& value) const;

  private:
    class ObjectFields;

    void* owner() const;
    const Type& type() const;

    std::string name;
    Ref<Component> component;
    std::shared_ptr<ObjectFields> ofObject;  // instead of a component
    const Field* field = nullptr;
    std::vector<Field> numbers;  // in the field's value: itself, or its parts
    std::vector<double> remembered;
};

}  // namespace engine
