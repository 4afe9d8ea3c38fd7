#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Routine.h"

namespace engine {

class Object;

// A part of an object that does something. Classes override the hooks that they need; the others cost
// nothing. Hooks may create, hide and destroy anything, the component itself included. Objects are filled
// before `created` runs: defaults belong in the constructor.
class Component : public Referable {
  public:
    using RegisteredAs = Component;  // each class with FIELDS can be made by name

    Component() = default;
    Component(const Component&) = delete;

    virtual void created() {}    // once, when the object is first active in the scene
    virtual void enabled() {}    // each time that component and object are both on
    virtual void disabled() {}   // each time that they are no longer both on
    virtual void started() {}    // once, before the first frame
    virtual void fixedStep() {}  // every 0.02 s of game time
    virtual void frame() {}      // once a frame, before motion and routines
    virtual void lateFrame() {}  // once a frame, after them
    virtual void focusLost() {}  // the program's window
    virtual void focusGained() {}
    virtual void destroyed() {}  // once, if `created` ran; not when the program quits

    // Stays valid for the rest of the frame in which the component is destroyed.
    Object* object() const { return owner; }

    // The component's own switch, and whether it is on and its object active in the scene.
    bool isEnabled() const { return switchedOn; }
    void setEnabled(bool enabled);
    bool isActive() const { return on; }

    // Runs the routine's first step now. It ends when the object is no longer active in the scene; switching
    // off only the component ends none.
    RoutineHandle start(Routine<> routine);
    template <class T>
    RoutineHandle start(Routine<T> routine) {
        return start(withoutResult(std::move(routine)));
    }
    void stop(const RoutineHandle& routine) { routine.stop(); }
    void stopAll();

    void destroy();  // takes it off its object

    const std::string& className() const { return kind->name; }
    const ClassInfo& classInfo() const { return kind->info; }
    std::string description() const;  // for the log: the object's path and the class

    // The component as one of its classes or interfaces; nullptr if it is no T.
    template <class T>
    T* as();

    template <class T>
    static const void* kindOf() {
        return &ComponentClass::of<T>();
    }

  private:
    friend class Activation;
    friend class Execution;
    friend class FrameHooks;
    friend class HookList;
    friend class Object;
    friend class Runtime;
    friend class TreeCopy;

    void create();   // runs `created` if it is time
    void refresh();  // runs `enabled` or `disabled` if it is time
    void runDestroyed();
    void forget(const Execution& routine);
    template <class Work>
    void guard(const Work& work) {
        guarded([this] { return description(); }, work);
    }

    Object* owner = nullptr;
    const ComponentClass* kind = nullptr;
    std::vector<std::shared_ptr<Execution>> routines;
    uint32_t order = 0;  // of creation
    uint8_t listed = 0;  // the hook lists that it stands in
    bool switchedOn = true;
    bool on = false;
    bool wasCreated = false;
    bool wasDestroyed = false;
    bool awaitsStart = true;

    FIELDS(Component, void, (enabled, isEnabled, setEnabled))
    INTERFACE(Component)
};

// All components of a class have their T in the same place, so the slow look at its bases happens once.
template <class T>
T* Component::as() {
    constexpr ptrdiff_t unknown = PTRDIFF_MIN, none = PTRDIFF_MAX;
    static std::vector<ptrdiff_t> places;
    if (places.size() <= kind->number) places.resize(kind->number + 1, unknown);
    ptrdiff_t& place = places[kind->number];
    char* const begin = reinterpret_cast<char*>(this);
    if (place == unknown) {
        T* const found = dynamic_cast<T*>(this);
        place = found ? reinterpret_cast<char*>(found) - begin : none;
    }
    return place == none ? nullptr : reinterpret_cast<T*>(begin + place);
}

// An action that is a routine is started on its component.
template <class T>
struct ActionResult<Routine<T>> {
    static void take(Component& component, Routine<T>&& routine) { component.start(std::move(routine)); }
};

}  // namespace engine
