// Copies whole trees. First all objects and components are made, then the fields are copied; by then every
// reference into the original has a place in the copy to point to.
#include "engine/scene/Object.h"

#include <unordered_map>

#include "engine/base/Handler.h"
#include "engine/scene/Runtime.h"

namespace engine {

// Serves one copied tree. make records each original with its copy in `twins`, and copyFields
// reads that table, so make has to finish first for the whole tree.
class TreeCopy {
  public:
    Object* make(Object& original, Object* parent, Scene& scene) {
        // Made inactive, so nothing in the copy is shown while its fields are still unset.
        Object* copy = Object::make(original.name, parent, scene, false);
        copy->tag = original.tag;
        copy->layer = original.layer;
        copy->place = original.place;
        copy->turn = original.turn;
        copy->size = original.size;
        twins[&original] = copy;
        for (const auto& part : original.parts) {
            Component* twin = copy->add(*part->kind);
            twins[part.get()] = twin;
            components.emplace_back(part.get(), twin);
        }
        // Children get their own flags back directly, without Activation. They stay hidden all the
        // same, because the top of the copy remains inactive.
        for (Object* child : original.childList()) make(*child, copy, scene)->activeFlag = child->activeFlag;
        return copy;
    }

    void copyFields() {
        for (auto [original, copy] : components)
            for (const Field& field : original->classInfo().fields)
                copyField(field, dynamic_cast<void*>(original), dynamic_cast<void*>(copy));
    }

  private:
    Referable* twinOf(Referable* original) const {
        auto found = twins.find(original);
        return found == twins.end() ? nullptr : found->second;
    }

    void copyField(const Field& field, void* original, void* copy) {
        if (field.accessor)
            copyThrough(*field.accessor, field.in(original), field.in(copy));
        else
            copyValue(*field.type, field.in(original), field.in(copy));
    }

    void copyThrough(const Accessor& accessor, void* original, void* copy) {
        // A value that can only be read or only be written is left as the copy's class made it.
        if (!accessor.get || !accessor.set) return;
        accessor.get(original, [&](const void* value) {
            accessor.set(copy, [&](void* into) {
                // Converts what the getter gave into the type the setter takes. References are
                // redirected in that converted value, so the original's value isn't touched.
                if (!convert({accessor.got, value}, *accessor.put, into)) return false;
                pointIntoCopy(*accessor.put, into);
                return true;
            });
        });
    }

    void copyValue(const Type& type, const void* original, void* copy) {
        // Events come first, since their targets need translation while the bindings are copied. A
        // type with no copy function is taken apart, as a holder or field by field; anything else
        // stays as it is in the copy.
        if (type.kind == Kind::event) {
            copyBindings(original, copy);
        } else if (type.copy) {
            type.copy(copy, original);
            // After the plain copy, references in the value still point into the original tree.
            pointIntoCopy(type, copy);
        } else if (type.kind == Kind::holder) {
            // An empty holder in the original leaves the copy's holder untouched.
            if (const void* held = type.holder->get(original))
                copyValue(type.element(), held, type.holder->fill(copy));
        } else if (type.kind == Kind::object) {
            for (const Field& field : type.describe().fields)
                copyField(field, const_cast<void*>(original), copy);
        }
    }

    void copyBindings(const void* original, void* copy) {
        auto twin = [this](Referable* target) { return twinOf(target); };
        static_cast<AnyEvent*>(copy)->copyBindings(*static_cast<const AnyEvent*>(original), twin);
    }

    void pointIntoCopy(const Type& type, void* value) {
        switch (type.kind) {
            case Kind::reference: {
                auto* reference = static_cast<AnyRef*>(value);
                // A target outside the copied tree has no twin, so the copy goes on sharing it
                // with the original. An empty reference finds no twin either and stays empty.
                if (Referable* twin = twinOf(reference->target())) reference->redirect(*twin);
                return;
            }
            case Kind::event:
                return copyBindings(value, value);  // of a record that was copied as a whole
            case Kind::list:
                for (size_t i = 0; i < type.list->size(value); ++i)
                    pointIntoCopy(type.element(), type.list->slot(value, i));
                return;
            case Kind::map:
                type.map->each(value, [&](std::string_view, const void* entry) {
                    // Entries are changed in place, and the keys stay as they are.
                    pointIntoCopy(type.element(), const_cast<void*>(entry));
                });
                return;
            case Kind::holder:
                if (const void* held = type.holder->get(value))
                    pointIntoCopy(type.element(), const_cast<void*>(held));
                return;
            case Kind::object:
                for (const Field& field : type.describe().fields)
                    if (!field.accessor) pointIntoCopy(*field.type, field.in(value));
                return;
            default:
                return;
        }
    }

    std::unordered_map<Referable*, Referable*> twins;
    std::vector<std::pair<Component*, Component*>> components;
};

Object* copyObject(Object* original, Object* parent) {
    if (!original) throw NoneError();
    TreeCopy tree;
    Object* copy = tree.make(*original, parent, Runtime::current().scenes().homeOfNewObjects());
    // Only the top object is renamed: `Enemy` becomes `Enemy(Clone)`, while its children keep
    // their names.
    copy->name += "(Clone)";
    tree.copyFields();
    return copy;
}

}  // namespace engine
