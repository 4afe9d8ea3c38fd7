#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Siblings.h"

namespace engine {

enum class SceneMode { Single, Additive };

// A set of top-level objects that come and go together.
class Scene {
  public:
    explicit Scene(std::string name, bool live = false) : name(std::move(name)), live(live) {}

    const std::string name;
    bool live;  // its objects can be active
    Siblings tops;
};

// A scene as the one who asked for it knows it.
class SceneHandle {
  public:
    SceneHandle() = default;
    explicit SceneHandle(std::shared_ptr<Scene> scene) : scene(std::move(scene)) {}

    bool isValid() const { return scene != nullptr; }  // not for an unknown name
    bool isLoaded() const { return scene && scene->live; }
    std::string name() const { return scene ? scene->name : std::string(); }
    std::vector<Object*> roots() const { return scene ? scene->tops.all() : std::vector<Object*>(); }
    bool operator==(const SceneHandle&) const = default;

  private:
    friend class Scenes;
    std::shared_ptr<Scene> scene;
};

// The loaded scenes. Loading and unloading are asked for at any time and done when the next frame begins.
class Scenes {
  public:
    // Makes the top-level objects of a scene. What it creates belongs to the scene; no hook runs before all
    // are there.
    using Loader = std::function<void(const std::string& name)>;

    Scenes();

    void setList(std::vector<std::string> names, Loader loader);
    int count() const { return static_cast<int>(names.size()); }
    SceneHandle load(std::string_view name, SceneMode mode = SceneMode::Single);
    SceneHandle load(int index, SceneMode mode = SceneMode::Single);
    void unload(const SceneHandle& scene);
    SceneHandle active() const { return SceneHandle(activeScene); }

    Event<const std::string&, const std::string&> activeChanged;  // old name, new name
    Event<const SceneHandle&, SceneMode> loaded;

    void carryOut();
    Scene& homeOfNewObjects() { return incoming ? *incoming : *activeScene; }
    Scene& ofSurvivors() { return *survivors; }
    Scene& ofTemplates() { return *templates; }
    std::vector<Object*> topObjects() const;  // without templates
    std::vector<Object*> allObjects() const;  // with them

  private:
    struct Request {
        std::shared_ptr<Scene> scene;
        SceneMode mode;
        bool unloads;
    };

    void carryOutLoad(const Request& request);
    void carryOutUnload(const std::shared_ptr<Scene>& scene);
    void activate(const std::shared_ptr<Scene>& scene);

    std::vector<std::string> names;
    Loader loader;
    std::vector<Request> requests;
    std::vector<std::shared_ptr<Scene>> scenes;  // without the next two
    std::shared_ptr<Scene> survivors;
    std::shared_ptr<Scene> templates;
    std::shared_ptr<Scene> activeScene;
    std::shared_ptr<Scene> incoming;
};

// Both return at once. An unknown scene gives an invalid handle.
SceneHandle loadScene(std::string_view name, SceneMode mode = SceneMode::Single);
SceneHandle loadScene(int index, SceneMode mode = SceneMode::Single);

}  // namespace engine
