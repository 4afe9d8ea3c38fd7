/*
 * Resolves a dotted name to a field of an object or of one of its components, then reads and
 * writes the numbers in it. `find` settles the owner, the field and the list of numbers;
 * `remember` copies these as doubles, and `write` mixes them with a new number. The object's own
 * values go through `ObjectFields`, which describes them as fields like those of a component.
 * Reads and writes ask `owner` first and do nothing when it gives null.
 */
#include "engine/motion/MovedField.h"

#include <cmath>

#include "engine/assets/FieldText.h"
#include "engine/base/Log.h"

namespace engine {

// What belongs to the object itself, under the names that templates use.
class MovedField::ObjectFields {
  public:
    explicit ObjectFields(Object& object) : object(&object) {}

    Ref<Object> object;

  private:
    glm::vec3 at() const { return object->localPosition(); }
    void setAt(const glm::vec3& position) { object->setLocalPosition(position); }
    // A rotation may read back as other angles than those that made it: they count until another turns it.
    glm::vec3 turn() const { return object->localRotation() == made ? angles : object->localAngles(); }
    void setTurn(const glm::vec3& degrees) {
        object->setLocalAngles(angles = degrees);
        // Read back from the object, so that `turn` compares with exactly what the object stores.
        made = object->localRotation();
    }
    glm::vec3 scale() const { return object->localScale(); }
    void setScale(const glm::vec3& scale) { object->setLocalScale(scale); }
    bool active() const { return object->isActive(); }
    void setActive(bool active) { object->setActive(active); }

    glm::vec3 angles{0};
    glm::quat made{1, 0, 0, 0};

    FIELDS(ObjectFields, void, (at, at, setAt), (turn, turn, setTurn), (scale, scale, setScale),
           (active, active, setActive))
};

namespace {

bool isNumber(const Type& type) {
    return type.kind >= Kind::int8 && type.kind <= Kind::float64;
}

// Cuts off the first of the names that are joined by ".".
std::string_view takeName(std::string_view& names) {
    // "colour.x" gives "colour" and leaves "x". Without a dot the whole text is taken, and the
    // minimum below keeps the cut within its length.
    const std::string_view first = names.substr(0, names.find('.'));
    names.remove_prefix(std::min(first.size() + 1, names.size()));
    return first;
}

}  // namespace

std::optional<MovedField> MovedField::find(Object& object, std::string_view name) {
    MovedField found;
    found.name = name;
    std::string_view rest = name;
    std::string_view first = takeName(rest);
    // The object's own fields come first; a component is looked for only if none has this name.
    found.field = classOf<ObjectFields>().field(first);
    if (found.field) {
        found.ofObject = std::make_shared<ObjectFields>(object);
    } else if ((found.component = findComponent(object, first))) {
        found.field = found.component->classInfo().field(takeName(rest));
    }
    if (!found.field || (found.field->accessor && !found.field->accessor->put)) {
        logError(object.path() + " has no field " + std::string(name) + " that can be moved");
        return {};
    }

    const Type& type = found.type();
    // A plain number is its own single entry, at offset 0. Of a vector, "at" lists all the number
    // parts and "at.y" only y, as `rest` is then "y".
    if (isNumber(type)) found.numbers.push_back({"", 0, &type});
    if (type.kind == Kind::object)
        for (const Field& part : type.describe().fields)
            if (!part.accessor && isNumber(*part.type) && (rest.empty() || rest == part.name))
                found.numbers.push_back(part);
    return found;
}

void* MovedField::owner() const {
    if (ofObject) return ofObject->object ? ofObject.get() : nullptr;
    // Casting to void* gives the address of the complete object, whichever base the reference
    // points to.
    return component ? dynamic_cast<void*>(component.get()) : nullptr;
}

const Type& MovedField::type() const {
    return field->accessor ? *field->accessor->put : *field->type;
}

void MovedField::remember() {
    void* object = owner();
    if (!object) return;
    auto read = [this](const void* value) {
        remembered.assign(numbers.size(), 0);
        for (size_t i = 0; i < numbers.size(); ++i)
            convert({numbers[i].type, numbers[i].in(value)}, typeOf<double>, &remembered[i]);
    };
    // Behind an accessor, numbers are read only if the getter gives the type that the setter
    // takes, because the entries in `numbers` describe places in that type.
    if (!field->accessor)
        read(field->in(object));
    else if (field->accessor->get && field->accessor->got->key == type().key)
        field->accessor->get(field->in(object), read);
}

void MovedField::write(double number, double weight) {
    void* object = owner();
    if (!object) return;
    const bool isAngle = ofObject && field->name == "turn";
    auto fill = [&](void* value) {
        for (size_t i = 0; i < numbers.size(); ++i) {
            const Type& type = *numbers[i].type;
            // Without a remembered number, `number` is mixed with itself and the weight has no
            // effect.
            double before = i < remembered.size() ? remembered[i] : number;
            // From 350 to 10, the remainder of 340 is -20, so `before` becomes -10 and the turn is
            // 20 degrees instead of 340.
            if (isAngle) before = number + std::remainder(before - number, 360);  // the shorter way round
            const double mixed = before * (1 - weight) + number * weight;
            const bool isWhole = type.kind < Kind::float32;
            convert(Argument::of(isWhole ? std::nearbyint(mixed) : mixed), type, numbers[i].in(value));
        }
        return true;
    };
    if (!field->accessor) {
        fill(field->in(object));
        return;
    }
    const Accessor& accessor = *field->accessor;
    // The setter takes the whole value, so to move "at.y" the present x and z are copied in before
    // `fill` overwrites y.
    accessor.set(field->in(object), [&](void* value) {
        // The parts that stay.
        if (accessor.get && type().kind == Kind::object)
            accessor.get(field->in(object),
                         [&](const void* now) { convert({accessor.got, now}, type(), value); });
        return fill(value);
    });
}

void MovedField::write(const JsonValue& value) const {
    void* object = owner();
    if (!object) return;
    const auto noObjects = [](std::string_view) { return std::vector<Object*>(); };
    const auto report = [this](const std::string& message) { logError(name + ": " + message); };
    FieldText(noObjects, report).read(value, *field, object);
}

}  // namespace engine
