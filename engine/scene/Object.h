#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Siblings.h"

namespace engine {

class Scene;

// What happens to an object's place when it gets a new parent.
enum class Placement { KeepWorld, KeepLocal, Reset };

// A node of the scene: a name, a place, components and children. It belongs to the runtime; code elsewhere
// keeps a Ref<Object>. Objects are made by createObject, createTemplate and copyObject.
class Object final : public Referable {
  public:
    const int id;  // never given twice in a run
    std::string name;
    std::string tag;
    int layer = 0;

    // -- Tree --

    Object* parent() const { return parentObject; }
    void setParent(Object* parent, Placement placement = Placement::KeepWorld);
    std::vector<Object*> children() const { return childList(); }
    const std::vector<Object*>& childList() const { return below.all(); }  // for walks that change no object
    int siblingIndex() const;
    void setSiblingIndex(int index);                          // beyond the end: the last one
    static uint32_t siblingChanges() { return reorderings; }  // how often anything got another index that way
    bool isBelow(const Object* other) const;                  // or the same
    Object* root();
    Scene& scene() const;
    std::string path() const;  // "/Canvas/title/Label"

    // -- Activity --

    // The object's own flag, and whether it and all its parents are active and stand in a scene. When
    // setActive returns, the hooks of the whole tree have run.
    bool isActive() const { return activeFlag; }
    bool isActiveInScene() const { return shown; }
    void setActive(bool active);

    // Hides the tree and runs its `destroyed` hooks; then all references to it read as none. Memory is freed
    // after the frame, so an object may destroy itself.
    void destroy();
    void destroyAfter(double seconds);  // of game time; hidden objects too
    void cancelDestroy();               // takes back every destroyAfter
    void surviveLoads();                // lets a top-level object and its tree outlive its scene

    // -- Components and look-ups: a class, a base class or an interface; the first hit wins --

    template <std::derived_from<Component> T>
    T* add();
    Component* add(const ComponentClass& kind);
    Component* add(std::string_view className);  // nullptr for an unknown class, which is logged
    std::vector<Component*> components() const;

    template <class T>
    T* get() const;
    template <class T>
    std::vector<T*> getAll() const;
    template <class T>
    T* getOrAdd();
    // Itself first, then depth first; hidden objects only on request.
    template <class T>
    T* getBelow(bool includeHidden = false);
    template <class T>
    std::vector<T*> getAllBelow(bool includeHidden = false);
    template <class T>
    T* getAbove(bool includeHidden = false) const;  // itself first
    Object* child(std::string_view path) const;     // "title/Label", hidden or not

    // Calls visit(object) for this and all below, parents first, until one call gives true.
    template <class Visit>
    bool visitBelow(bool includeHidden, const Visit& visit);

    // -- Place --

    const glm::vec3& localPosition() const { return place; }
    const glm::quat& localRotation() const { return turn; }
    const glm::vec3& localScale() const { return size; }
    glm::vec3 localAngles() const;  // Euler angles in degrees, 0 to 360
    void setLocalPosition(const glm::vec3& position);
    void setLocalRotation(const glm::quat& rotation);
    void setLocalScale(const glm::vec3& scale);
    void setLocalAngles(const glm::vec3& degrees);

    glm::vec3 position() const;
    glm::quat rotation() const;
    glm::vec3 scale() const;
    glm::vec3 angles() const;
    void setPosition(const glm::vec3& position);
    void setRotation(const glm::quat& rotation);
    void setScale(const glm::vec3& scale);
    void setAngles(const glm::vec3& degrees);

    const glm::mat4& matrix() const;  // from local to world
    // Changes whenever the object may have moved in the world or got another parent.
    uint32_t placeVersion() const { return matrix(), worldVersion; }
    glm::vec3 toWorld(const glm::vec3& point) const;
    glm::vec3 toLocal(const glm::vec3& point) const;

    ~Object() override;

  private:
    friend class Activation;
    friend class Component;
    friend class Runtime;
    friend class Siblings;
    friend Object* createObject(std::string name, Object* parent);
    friend Object* createTemplate(std::string name);
    friend class TreeCopy;

    Object(int id, std::string name) : id(id), name(std::move(name)) {}

    static Object* make(std::string name, Object* parent, Scene& scene, bool active = true);
    std::unique_ptr<Component> takeOff(Component& component);
    void attach(Object* newParent, Scene& scene);
    void detach();
    Siblings& siblings() const;
    bool mayBeShown() const;
    void placeChanged();
    void expireTree();

    inline static uint32_t reorderings = 0;

    Object* parentObject = nullptr;
    Scene* home = nullptr;  // of a top-level object
    Siblings below;
    size_t placeAmongSiblings = 0;
    std::vector<std::unique_ptr<Component>> parts;

    glm::vec3 place{0};
    glm::quat turn{1, 0, 0, 0};
    glm::vec3 size{1};
    mutable glm::mat4 world{1};
    mutable uint32_t worldVersion = 0;
    mutable bool worldIsOld = false;

    bool activeFlag = true;
    bool shown = false;
    bool dying = false;
};

// A new object below `parent`, or at the top of the active scene. It is active at once.
Object* createObject(std::string name, Object* parent = nullptr);
// One that stands in no scene: its hooks never run. It serves to be copied.
Object* createTemplate(std::string name);
// Copies the whole tree with the declared fields of its components; references inside the tree point into the
// copy. The copy comes hidden, with the original's local placement, at the top of the active scene or below
// `parent`.
Object* copyObject(Object* original, Object* parent = nullptr);

// The first object of the whole scene with a name, a path from the top ("/Canvas/title") or a tag.
Object* findObject(std::string_view nameOrPath, bool includeHidden = false);
Object* findTagged(std::string_view tag, bool includeHidden = false);
std::vector<Object*> topObjects();  // of all loaded scenes

// -- Implementation of the templates --

template <std::derived_from<Component> T>
T* Object::add() {
    return static_cast<T*>(add(ComponentClass::of<T>()));
}

template <class T>
T* Object::get() const {
    for (const auto& part : parts)
        if (T* found = part->as<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Object::getAll() const {
    std::vector<T*> all;
    for (const auto& part : parts)
        if (T* found = part->as<T>()) all.push_back(found);
    return all;
}

template <class T>
T* Object::getOrAdd() {
    T* found = get<T>();
    return found ? found : add<T>();
}

template <class Visit>
bool Object::visitBelow(bool includeHidden, const Visit& visit) {
    if (!includeHidden && !shown) return false;
    if (visit(*this)) return true;
    for (Object* child : childList())
        if (child->visitBelow(includeHidden, visit)) return true;
    return false;
}

template <class T>
T* Object::getBelow(bool includeHidden) {
    T* found = nullptr;
    visitBelow(includeHidden, [&](Object& object) { return (found = object.get<T>()) != nullptr; });
    return found;
}

template <class T>
std::vector<T*> Object::getAllBelow(bool includeHidden) {
    std::vector<T*> all;
    visitBelow(includeHidden, [&](Object& object) {
        for (T* found : object.getAll<T>()) all.push_back(found);
        return false;
    });
    return all;
}

template <class T>
T* Object::getAbove(bool includeHidden) const {
    for (const Object* object = this; object; object = object->parentObject)
        if (includeHidden || object->shown)
            if (T* found = object->get<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> findAll(bool includeHidden = false) {
    std::vector<T*> all;
    for (Object* object : topObjects())
        for (T* found : object->getAllBelow<T>(includeHidden)) all.push_back(found);
    return all;
}

template <class T>
T* findFirst(bool includeHidden = false) {
    for (Object* object : topObjects())
        if (T* found = object->getBelow<T>(includeHidden)) return found;
    return nullptr;
}

}  // namespace engine
