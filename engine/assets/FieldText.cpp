/*
 * Writes JSON values into the fields of objects, guided by the described types. read picks a
 * reader by the type's kind, and those for lists, maps, holders and records call read again for
 * their parts. References, properties and events name objects by path, which findObject,
 * findMember and refer turn into an object or one of its components. What doesn't fit goes to
 * report, and reading goes on with the next part where it can, so a value may end up filled in
 * partly.
 */
#include "engine/assets/FieldText.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/base/Colour.h"
#include "engine/base/Handler.h"
#include "engine/base/Number.h"
#include "engine/base/Property.h"
#include "engine/scene/Object.h"

namespace engine {

// Walks from the component's class up through its bases, so the name of a base class finds a
// derived component too. The first match in component order wins; null if there is none.
Component* findComponent(const Object& object, std::string_view className) {
    for (Component* component : object.components()) {
        if (component->className() == className) return component;
        for (const ClassInfo* info = &component->classInfo(); info; info = info->base)
            if (info->name == className) return component;
    }
    return nullptr;
}

namespace {

const std::string* textOf(const JsonValue& value) {
    return std::get_if<std::string>(&value.content);
}

// The object itself or its first component of the class that a field names.
bool refer(Object& object, TypeKey target, AnyRef& into) {
    // The object is tried before its components, so a field whose class fits the object itself
    // never gets a component.
    if (void* seenAs = castTo(target, &object)) {
        into.assign(&object, seenAs);
        return true;
    }
    for (Component* component : object.components()) {
        void* seenAs = castTo(target, component);
        if (!seenAs) continue;
        into.assign(component, seenAs);
        return true;
    }
    return false;
}

}  // namespace

// A field with an accessor isn't written in place: set supplies a value of the type put, and the
// text is read into that. The callback returns true even if a part of the text was reported.
void FieldText::read(const JsonValue& text, const Field& field, void* object) const {
    void* place = field.in(object);
    if (!field.accessor) return read(text, *field.type, place);
    if (!field.accessor->set) return report("can't be written");
    field.accessor->set(place, [&](void* value) {
        read(text, *field.accessor->put, value);
        return true;
    });
}

void FieldText::read(const JsonValue& text, const Type& type, void* into) const {
    switch (type.kind) {
        case Kind::enumeration:
            return readEnumeration(text, type, into);
        case Kind::list:
            return readList(text, type, into);
        case Kind::map:
            return readMap(text, type, into);
        case Kind::holder:
            // None clears the holder; anything else is read into the place that fill gives for the
            // element.
            if (text.isNone()) return type.reset(into);
            return read(text, type.element(), type.holder->fill(into));
        case Kind::object:
            return readRecord(text, type, into);
        case Kind::reference:
            return readReference(text, type, into);
        case Kind::event:
            return readEvent(text, into);
        case Kind::asset:
            return readAsset(text, type, into);
        default:
            return readPlain(text, type, into);
    }
}

void FieldText::readPlain(const JsonValue& text, const Type& type, void* into) const {
    // The value is written out as JSON again so that readJson does the conversion and the checks
    // for these kinds.
    JsonResult result = readJson(writeJson(text), type, into);
    if (result.failed()) report(result.message);
}

void FieldText::readEnumeration(const JsonValue& text, const Type& type, void* into) const {
    const std::string* name = textOf(text);
    if (!name) return readPlain(text, type, into);
    const EnumNames* names = type.names();
    const EnumName* entry = names ? names->find(*name) : nullptr;
    if (!entry) return report("there is no value " + *name);
    convert(Argument::of(entry->value), type, into);
}

void FieldText::readList(const JsonValue& text, const Type& type, void* into) const {
    if (!text.list()) return report("a list expected, not " + writeJson(text));
    // Reset only once the text is known to be a list, so a wrong text leaves the old value.
    type.reset(into);
    size_t count = 0;
    for (const JsonValue& element : *text.list()) {
        void* slot = type.list->slot(into, count++);
        // The elements read so far stay, and the rest are dropped.
        if (!slot) return report("too many elements");
        read(element, type.element(), slot);
    }
}

void FieldText::readMap(const JsonValue& text, const Type& type, void* into) const {
    if (!text.members()) return report("a map expected, not " + writeJson(text));
    type.reset(into);
    for (const auto& [key, value] : *text.members()) {
        void* slot = type.map->slot(into, key);
        if (!slot)
            report("no such key: " + key);
        else
            read(value, type.element(), slot);
    }
}

// A list gives the members in their order; a record with a single member may be written as that member.
void FieldText::readRecord(const JsonValue& text, const Type& type, void* into) const {
    // A Property is written as path and member rather than by its fields, so it must be caught
    // before the record cases.
    if (type.key == typeKey<Property>) return readProperty(text, into);
    const ClassInfo& info = type.describe();
    if (const std::string* colour = textOf(text); colour && type.key == typeKey<glm::vec4>) {
        auto parsed =
            colour->starts_with('#') ? parseColour(std::string_view(*colour).substr(1)) : std::nullopt;
        if (!parsed) return report("no colour: " + *colour);
        *static_cast<glm::vec4*>(into) = *parsed;
    } else if (text.members()) {
        for (const auto& [key, value] : *text.members()) {
            if (const Field* field = info.field(key))
                read(value, *field, into);
            else
                report("there is no field " + key);
        }
    } else if (info.fields.size() == 1) {
        // This stands before the list case, so a list goes whole to a single field: [1, 2] is read
        // as that field's value, not as two members.
        read(text, info.fields.front(), into);
    } else if (text.list() && text.list()->size() <= info.fields.size()) {
        // A shorter list leaves the later fields as they are: with three fields, two elements set
        // the first two.
        for (size_t i = 0; i < text.list()->size(); ++i) read((*text.list())[i], info.fields[i], into);
    } else {
        report("a record expected, not " + writeJson(text));
    }
}

// -- What names objects --

Object* FieldText::findObject(std::string_view path) const {
    // A path must name exactly one object; none and several are both reported and give null.
    std::vector<Object*> found = objectsAt(path);
    if (found.size() == 1) return found.front();
    report((found.empty() ? "there is no object \"" : "there are several objects \"") + std::string(path) +
           "\"");
    return nullptr;
}

void FieldText::readReference(const JsonValue& text, const Type& type, void* into) const {
    if (text.isNone()) return type.reset(into);
    const std::string* path = textOf(text);
    if (!path) return report("a path expected, not " + writeJson(text));
    Object* object = findObject(*path);
    // findObject has already reported a missing object, so only a missing component is left to
    // report. In both cases the field keeps its old value.
    if (object && !refer(*object, type.target, *static_cast<AnyRef*>(into)))
        report("\"" + *path + "\" has no component of the field's class");
}

// A null component means that the cause has been reported, so callers just skip the entry.
FieldText::Member FieldText::findMember(const JsonValue::List& parts) const {
    const std::string* path = parts.size() >= 2 ? textOf(parts[0]) : nullptr;
    const std::string* member = path ? textOf(parts[1]) : nullptr;
    // The first dot parts class and member: "Button.onClick" gives "Button" and "onClick".
    size_t dot = member ? member->find('.') : std::string::npos;
    if (dot == std::string::npos) {
        report("[path, \"Class.member\"] expected");
        return {};
    }
    Object* object = findObject(*path);
    if (!object) return {};
    std::string className = member->substr(0, dot);
    Component* component = findComponent(*object, className);
    if (!component) report("\"" + *path + "\" has no component " + className);
    return {component, member->substr(dot + 1)};
}

void FieldText::readProperty(const JsonValue& text, void* into) const {
    if (!text.list()) return report("[path, \"Class.member\"] expected");
    auto [component, name] = findMember(*text.list());
    if (!component) return;
    // Looked up in the component's own class, even if the text named it by a base class.
    if (!component->classInfo().field(name)) return report(component->className() + " has no field " + name);
    *static_cast<Property*>(into) = {component, name};
}

void FieldText::readEvent(const JsonValue& text, void* into) const {
    if (!text.list()) return report("a list of calls expected, not " + writeJson(text));
    // Each call stands for itself: one without a component or operation is reported and skipped,
    // and the others are still bound.
    for (const JsonValue& call : *text.list()) {
        if (!call.list()) {
            report("[path, \"Class.Operation\", arguments …] expected");
            continue;
        }
        auto [component, name] = findMember(*call.list());
        if (!component) continue;
        const Action* action = component->classInfo().action(name);
        if (!action) {
            report(component->className() + " has no operation " + name);
            continue;
        }
        BoundAction bound{component, name};
        std::vector<const Type*> free;
        // The parameters that no constant has taken yet; a null ends the walk.
        for (size_t i = 0; const Type* parameter = action->parameter(i); ++i) free.push_back(parameter);
        // Arguments start after path and member. One that fits no parameter is reported, and the
        // call is bound without it.
        for (size_t i = 2; i < call.list()->size(); ++i) addConstant((*call.list())[i], free, bound);
        static_cast<AnyEvent*>(into)->bind(std::move(bound));
    }
}

// A constant takes the first free parameter that accepts it, so order matters only where several
// would. With an integer and a text parameter, the arguments "a", 5 give "a" to the text and 5 to
// the integer. The constants are stored in the order of the arguments, not of the parameters.
void FieldText::addConstant(const JsonValue& text, std::vector<const Type*>& free, BoundAction& call) const {
    BoundAction::Constant constant;
    auto takes = [&](const Type* parameter) { return convertConstant(text, *parameter, constant); };
    auto parameter = std::ranges::find_if(free, takes);
    if (parameter == free.end()) return report(call.action + " has no parameter for " + writeJson(text));
    free.erase(parameter);
    call.constants.push_back(std::move(constant));
}

// A false answer may still have changed into, as a number is stored before the kind is checked. A
// true answer has always set it, so trying one parameter after another with the same constant
// works.
bool FieldText::convertConstant(const JsonValue& text, const Type& type, BoundAction::Constant& into) const {
    if (const bool* flag = std::get_if<bool>(&text.content)) {
        into = *flag;
        return type.kind == Kind::flag;
    }
    if (const auto* number = std::get_if<JsonValue::Number>(&text.content)) {
        // 3 is kept as an integer, which integer, enumeration and decimal parameters take; 3.5
        // becomes a double for decimal parameters only.
        std::optional<int64_t> integer = parseLong(number->digits);
        if (integer)
            into = *integer;
        else
            into = parseDouble(number->digits).value_or(0);
        // This relies on the integer kinds standing together in Kind, from int8 to uint64.
        bool takesIntegers = type.kind >= Kind::int8 && type.kind <= Kind::uint64;
        bool takesDecimals = type.kind == Kind::float32 || type.kind == Kind::float64;
        return takesDecimals || (integer && (takesIntegers || type.kind == Kind::enumeration));
    }
    const std::string* word = textOf(text);
    if (!word) return false;
    if (type.kind == Kind::text) {
        into = *word;
        return true;
    }
    if (type.kind == Kind::enumeration) {
        const EnumName* entry = type.names() ? type.names()->find(*word) : nullptr;
        if (entry) into = entry->value;
        return entry != nullptr;
    }
    if (type.kind != Kind::reference) return false;
    // Not findObject, which would report: a failed try here only moves on to the next parameter,
    // and addConstant reports if none fits.
    std::vector<Object*> objects = objectsAt(*word);
    AnyRef reference;
    if (objects.size() != 1 || !refer(*objects.front(), type.target, reference)) return false;
    into = Ref<Referable>(reference.target());
    return true;
}

void FieldText::readAsset(const JsonValue& text, const Type& type, void* into) const {
    // None clears the asset, while a value that is no text is reported and leaves the field as it
    // was.
    if (text.isNone()) return type.reset(into);
    const std::string* address = textOf(text);
    if (!address) return report("\"bundle/asset\" expected, not " + writeJson(text));
    *static_cast<AnyAsset*>(into) = findAsset(*address, type.target);
}

}  // namespace engine
