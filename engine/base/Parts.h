// A component that does a lot can be made of parts: members of classes that have FIELDS and ACTIONS of their
// own. PARTS stands below the component's and names them. Templates and messages then write what the parts
// list as if the component listed it.
//
//     class Profile : public UIViewFlow {
//         BondPage bond;
//         EquipmentPage equipment;
//
//         FIELDS(…)
//         ACTIONS(…)
//         PARTS(bond, equipment)
//     };
//
// Handlers can call a part that derives from Referable. For a widget or two FIELDS alone will do: it can name
// a member's member, (CGRoot, display.CGRoot).
#pragma once

#include <initializer_list>

#include "engine/base/Fields.h"

namespace engine::detail {

struct Part {
    size_t offset;  // in the component
    const ClassInfo& info;
};

inline ClassInfo withParts(ClassInfo whole, std::initializer_list<Part> parts) {
    const auto add = [](auto& entries, auto entry, size_t offset) {
        entry.offset += offset;
        entries.push_back(entry);
    };
    for (const Part& part : parts) {
        for (const Field& field : part.info.fields) add(whole.fields, field, part.offset);
        for (const Action& action : part.info.actions) add(whole.actions, action, part.offset);
    }
    return whole;
}

}  // namespace engine::detail

// FIELDS describes the class in a template, so this function of the same name goes before it.
#define PARTS(...)                                                                                         \
    static const ::engine::ClassInfo& describeClass() {                                                    \
        static const ::engine::ClassInfo info = ::engine::detail::withParts(                               \
            describeClass<DescribedClass>(), {ENGINE_FOR_EACH(ENGINE_PART, DescribedClass, __VA_ARGS__)}); \
        return info;                                                                                       \
    }
#define ENGINE_PART(Class, member) {offsetof(Class, member), ::engine::classOf<decltype(Class::member)>()},
