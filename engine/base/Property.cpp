/*
 * Reads and writes fields by name with the help of their type descriptions. readField and
 * writeField look the field up and hand its address, or the one its accessor provides, to
 * readValue or writeValue, which choose by the kind of the type. Kinds without a case of their own
 * go through convert as numbers. Failure shows in the result: an empty optional or false.
 */
#include "engine/base/Property.h"

namespace engine {

namespace {

std::optional<Value> readValue(const Type& type, const void* value) {
    switch (type.kind) {
        case Kind::flag:
            return *static_cast<const bool*>(value);
        case Kind::float32:
            return *static_cast<const float*>(value);
        case Kind::text:
            return *static_cast<const std::string*>(value);
        case Kind::date:
            return *static_cast<const DateTime*>(value);
        case Kind::holder: {
            const void* held = type.holder->get(value);
            // An empty holder is a successful read of an empty Value, unlike the empty optional
            // for a type that can't be read.
            if (!held) return Value();
            return readValue(type.element(), held);
        }
        case Kind::enumeration: {
            int64_t number = 0;
            convert({&type, value}, typeOf<int64_t>, &number);
            return Value(enumName(type.names(), number));
        }
        default:
            break;
    }
    int64_t integer = 0;
    // Integers come before doubles, which hold whole numbers exactly only up to 2^53.
    if (convert({&type, value}, typeOf<int64_t>, &integer)) return integer;
    double number = 0;
    if (convert({&type, value}, typeOf<double>, &number)) return number;
    return {};
}

template <class T>
bool store(std::optional<T> value, const Type& type, void* into) {
    // Without a value convert isn't called, and `into` stays as it was.
    return value && convert(Argument::of(*value), type, into);
}

std::optional<int64_t> enumValue(const Type& type, const Value& value) {
    auto* name = std::get_if<std::string>(&value.content());
    const EnumNames* names = type.names();
    const EnumName* entry = name && names ? names->find(*name) : nullptr;
    // A text that is no known name, or a value that is no text, counts by its integer, if it has
    // one.
    return entry ? entry->value : value.integer();
}

bool writeValue(const Type& type, void* into, const Value& value) {
    switch (type.kind) {
        case Kind::flag:
            return store(value.flag(), type, into);
        case Kind::text:
            *static_cast<std::string*>(into) = plainText(value);
            return true;
        case Kind::date: {
            auto* date = std::get_if<DateTime>(&value.content());
            return store(date ? *date : parseDate(plainText(value)), type, into);
        }
        case Kind::enumeration:
            return store(enumValue(type, value), type, into);
        case Kind::float32:
        case Kind::float64:
            return store(value.number(), type, into);
        case Kind::holder:
            // A value goes into the place that fill returns, by the rules of the element's type;
            // none empties the holder instead.
            if (!value.isNone()) return writeValue(type.element(), type.holder->fill(into), value);
            type.reset(into);
            return true;
        default:
            return store(value.integer(), type, into);
    }
}

}  // namespace

std::optional<Value> readField(ObjectView object, std::string_view name) {
    const Field* field = object.info.field(name);
    if (!field) return {};
    if (!field->accessor) return readValue(*field->type, field->in(object.address));
    std::optional<Value> result;
    // A field whose accessor has no getter reads as an empty optional.
    if (field->accessor->get)
        field->accessor->get(field->in(object.address),
                             [&](const void* value) { result = readValue(*field->accessor->got, value); });
    return result;
}

bool writeField(ObjectView object, std::string_view name, const Value& value) {
    const Field* field = object.info.field(name);
    if (!field) return false;
    if (!field->accessor) return writeValue(*field->type, field->in(object.address), value);
    bool isGood = false;
    if (field->accessor->set)
        field->accessor->set(field->in(object.address), [&](void* into) {
            // The setter calls this to have the new value written to an address it chooses; the
            // result goes both to the setter and, through isGood, to the caller.
            return isGood = writeValue(*field->accessor->put, into, value);
        });
    return isGood;
}

std::optional<Value> Property::read() const {
    return target ? readField(*target, name) : std::nullopt;
}
bool Property::write(const Value& value) const {
    return target && writeField(*target, name, value);
}

}  // namespace engine
