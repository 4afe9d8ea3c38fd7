/*
 * Keeps the tree of objects, their components and the look-ups by name, path and tag. An object
 * stands either below a parent or at the top of a scene, and attach and detach change these links
 * together with the sibling list. A change of parent or active flag first sets the links and
 * flags, then leaves showing or hiding the tree to Activation, with mayBeShown as the test in
 * setParent.
 */
#include "engine/scene/Object.h"

#include <algorithm>
#include <cxxabi.h>

#include "engine/base/Log.h"
#include "engine/scene/Activation.h"
#include "engine/scene/Runtime.h"

namespace engine {

// What INTERFACE would do in the header. That one is precompiled, also for programs without this folder.
const detail::Castable<Object> objectsAreReferredTo;

std::string ComponentClass::plainName(const std::type_info& type) {
    int status = 0;
    std::unique_ptr<char, decltype(&std::free)> text(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    std::string name = status == 0 ? text.get() : type.name();
    // The search for the last colon starts at the first '<' and goes back, so colons in template
    // arguments don't count: `engine::Slot<game::Item>` gives `Slot<game::Item>`.
    size_t colon = name.rfind(':', name.find('<'));
    return colon == std::string::npos ? name : name.substr(colon + 1);
}

Object::~Object() {
    // Children go before this object's own components, which are freed with `parts` after this
    // body.
    for (Object* child : childList()) delete child;
}

// -- Tree --

Siblings& Object::siblings() const {
    return parentObject ? parentObject->below : home->tops;
}

Object* Object::root() {
    Object* top = this;
    while (top->parentObject) top = top->parentObject;
    return top;
}

void Object::attach(Object* newParent, Scene& scene) {
    parentObject = newParent;
    home = newParent ? nullptr : &scene;
    siblings().add(*this);
    placeChanged();
}

void Object::detach() {
    if (!parentObject && !home) return;
    // Must come before the links are cleared, as siblings() reads them to find the list.
    siblings().remove(*this);
    parentObject = nullptr;
    home = nullptr;
}

void Object::setParent(Object* newParent, Placement placement) {
    if (isExpired()) return;
    // isBelow counts the object itself, so this also refuses an object as its own parent.
    if (newParent && newParent->isBelow(this)) {
        logWarning(path() + ": an object can't stand below itself");
        return;
    }
    if (newParent == parentObject && placement != Placement::Reset) return;
    glm::vec3 oldPosition = position(), oldScale = scale();
    glm::quat oldRotation = rotation();
    if (newParent != parentObject) {
        // Read before detach clears `home`: an object taken out of a tree to the top stays in the
        // scene of its old root.
        Scene& scene = *root()->home;
        detach();
        attach(newParent, scene);
        if (shown && mayBeShown()) ++reorderings;  // no hook tells of such a move
    }
    if (placement == Placement::KeepWorld) {
        setScale(oldScale);
        setRotation(oldRotation);
        setPosition(oldPosition);
    } else if (placement == Placement::Reset) {
        setLocalScale(glm::vec3(1));
        setLocalRotation({1, 0, 0, 0});
        setLocalPosition(glm::vec3(0));
    }
    if (mayBeShown())
        Activation::show({this});
    else
        Activation::hide({this});
}

int Object::siblingIndex() const {
    return isExpired() ? 0 : siblings().indexOf(*this);
}

void Object::setSiblingIndex(int index) {
    if (isExpired()) return;
    siblings().move(*this, index);
    ++reorderings;
}

bool Object::isBelow(const Object* other) const {
    const Object* object = this;
    while (object && object != other) object = object->parentObject;
    return object != nullptr;
}

std::string Object::path() const {
    return (parentObject ? parentObject->path() : std::string()) + "/" + name;
}

Object* Object::child(std::string_view path) const {
    size_t slash = path.find('/');
    for (Object* child : childList()) {
        // With `title/Label`, a child named `title` is searched for `Label`. If it has none, the
        // next child named `title` gets its turn.
        if (child->name != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return child;
        if (Object* found = child->child(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

// -- Activity --

bool Object::mayBeShown() const {
    if (!activeFlag || dying || isExpired()) return false;
    // The parent's `shown` already covers the objects above it, so one step up is enough. It must
    // be up to date before its children are asked.
    return parentObject ? parentObject->shown : home && home->live;
}

void Object::setActive(bool active) {
    if (activeFlag == active) return;
    activeFlag = active;
    if (active)
        Activation::show({this});
    else
        Activation::hide({this});
}

void Object::destroy() {
    Activation::destroy({this});
}

void Object::expireTree() {
    for (Object* child : childList()) child->expireTree();
    for (const auto& part : parts) part->expire();
    expire();
}

namespace {

// Shared key, by which cancelDestroy finds the calls that destroyAfter added for the object.
const std::string DESTROY = "destroy";

}  // namespace

void Object::destroyAfter(double seconds) {
    Runtime::current().delayedCalls().add(*this, DESTROY, seconds, [this] { destroy(); });
}

void Object::cancelDestroy() {
    Runtime::current().delayedCalls().cancel(*this, DESTROY);
}

void Object::surviveLoads() {
    if (parentObject || !home) {
        logWarning(path() + ": only a top-level object can outlive its scene");
        return;
    }
    detach();
    attach(nullptr, Runtime::current().scenes().ofSurvivors());
}

// -- Components --

Component* Object::add(const ComponentClass& kind) {
    if (!kind.make) throw std::logic_error(kind.name + " can't be made");
    Component* component = parts.emplace_back(kind.make()).get();
    component->owner = this;
    // Kept by address, so the class description must outlive the component; those from
    // ComponentClass::of are static.
    component->kind = &kind;
    component->order = Runtime::current().nextOrder();
    // Without a `started` hook there is nothing to wait for, and HookList may call the component
    // from its next run on.
    component->awaitsStart = kind.has(Hook::started);
    component->create();
    component->refresh();
    return component;
}

Component* Object::add(std::string_view className) {
    const RegisteredClass* known = findClass(className);
    if (known && known->kind) return add(*static_cast<const ComponentClass*>(known->kind()));
    logError(path() + ": there is no component class " + std::string(className));
    return nullptr;
}

std::vector<Component*> Object::components() const {
    return getAll<Component>();
}

std::unique_ptr<Component> Object::takeOff(Component& component) {
    // The component must be one of this object's parts. Its ownership passes to the caller.
    auto found =
        std::find_if(parts.begin(), parts.end(), [&](const auto& part) { return part.get() == &component; });
    auto taken = std::move(*found);
    parts.erase(found);
    return taken;
}

// -- Creating and finding --

Object* Object::make(std::string name, Object* parent, Scene& scene, bool active) {
    auto* object = new Object(Runtime::current().nextId(), std::move(name));
    object->activeFlag = active;
    object->attach(parent, scene);
    // Set directly, without Activation: a new object has no components yet, so no hook has to run.
    object->shown = object->mayBeShown();
    return object;
}

Object* createObject(std::string name, Object* parent) {
    return Object::make(std::move(name), parent, Runtime::current().scenes().homeOfNewObjects());
}

Object* createTemplate(std::string name) {
    return Object::make(std::move(name), nullptr, Runtime::current().scenes().ofTemplates());
}

std::vector<Object*> topObjects() {
    return Runtime::current().scenes().topObjects();
}

namespace {

template <class Matches>
Object* findWhere(bool includeHidden, const Matches& matches) {
    Object* found = nullptr;
    for (Object* top : topObjects()) {
        bool done = top->visitBelow(includeHidden, [&](Object& object) {
            if (matches(object)) found = &object;
            return found != nullptr;
        });
        if (done) break;
    }
    return found;
}

}  // namespace

Object* findObject(std::string_view nameOrPath, bool includeHidden) {
    bool isPath = nameOrPath.starts_with('/');
    return findWhere(includeHidden, [&](const Object& object) {
        if (!isPath) return object.name == nameOrPath;
        // The name is compared first, since building a path walks up to the root. For
        // `/Canvas/title` only objects whose name ends the path, such as `title`, get that far.
        return nameOrPath.ends_with(object.name) && object.path() == nameOrPath;
    });
}

Object* findTagged(std::string_view tag, bool includeHidden) {
    return findWhere(includeHidden, [&](const Object& object) { return object.tag == tag; });
}

}  // namespace engine
