/*
 * Walks a JSON value and a type side by side and gathers the object members that no field would
 * read. collect goes down by the kind of the type and collectFromFields matches the names; they
 * call each other for nested objects and share one list, which fills in the order of the walk.
 */
#include "engine/base/UnknownMembers.h"

namespace engine {

namespace {

using Names = std::vector<std::string>;

void collect(const JsonValue& value, const Type& type, Names& unknown);

void collectFromFields(const JsonValue::Members& members, const ClassInfo& info, Names& unknown) {
    for (const auto& [name, value] : members) {
        const Field* field = info.field(name);
        // A field with an accessor counts as known only if its put is set.
        const Type* read = !field ? nullptr : field->accessor ? field->accessor->put : field->type;
        if (read)
            collect(value, *read, unknown);
        else
            unknown.push_back(name + " in " + std::string(info.name));
    }
}

void collect(const JsonValue& value, const Type& type, Names& unknown) {
    if (type.kind == Kind::holder) return collect(value, type.element(), unknown);
    // A value whose shape doesn't fit the type is passed over without a report.
    if (type.kind == Kind::list && value.list())
        for (const JsonValue& element : *value.list()) collect(element, type.element(), unknown);
    if (type.kind == Kind::map && value.members())
        for (const auto& [key, entry] : *value.members()) collect(entry, type.element(), unknown);
    if (type.kind == Kind::object && value.members())
        collectFromFields(*value.members(), type.describe(), unknown);
}

}  // namespace

std::vector<std::string> unknownMembers(const JsonValue& value, const Type& type) {
    Names unknown;
    collect(value, type, unknown);
    return unknown;
}

}  // namespace engine
