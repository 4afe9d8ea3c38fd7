/*
 * Keeps the loaded scenes and changes them only in carryOut, which works off the requests that
 * load and unload have queued. A load gives its handle at once, but the scene behind it stays
 * empty and not live until its request is carried out. New objects go to the incoming scene while
 * one is being made, otherwise to the active one. Survivors and templates stand outside the list
 * of scenes, so replacing the scenes leaves them alone.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/scene/Activation.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

void addTops(const Scene& scene, std::vector<Object*>& to) {
    to.insert(to.end(), scene.tops.all().begin(), scene.tops.all().end());
}

}  // namespace

Scenes::Scenes()
    : survivors(std::make_shared<Scene>("", true)),
      templates(std::make_shared<Scene>("")),
      activeScene(std::make_shared<Scene>("", true)) {
    scenes.push_back(activeScene);
}

// Names are checked when a load is asked for, but the loader is looked up when it is carried out:
// waiting requests run with the new one.
void Scenes::setList(std::vector<std::string> newNames, Loader newLoader) {
    names = std::move(newNames);
    loader = std::move(newLoader);
}

SceneHandle Scenes::load(std::string_view name, SceneMode mode) {
    if (std::find(names.begin(), names.end(), name) == names.end()) {
        logError("There is no scene " + std::string(name));
        return {};
    }
    auto scene = std::make_shared<Scene>(std::string(name));
    requests.push_back({scene, mode, false});
    return SceneHandle(scene);
}

SceneHandle Scenes::load(int index, SceneMode mode) {
    if (index >= 0 && index < count()) return load(names[static_cast<size_t>(index)], mode);
    logError("There is no scene " + std::to_string(index));
    return {};
}

void Scenes::unload(const SceneHandle& handle) {
    if (handle.isValid()) requests.push_back({handle.scene, SceneMode::Additive, true});
}

void Scenes::carryOut() {
    // The queue is emptied first, so what hooks ask for meanwhile goes into a new one and waits
    // for the next call.
    for (const Request& request : std::exchange(requests, {})) {
        if (request.unloads)
            carryOutUnload(request.scene);
        else
            carryOutLoad(request);
    }
}

void Scenes::carryOutLoad(const Request& request) {
    auto where = [&] { return "scene " + request.scene->name; };
    incoming = request.scene;  // also takes what the last hooks of the old scenes create
    if (request.mode == SceneMode::Single) {
        // All top objects are copied before any is destroyed, since destroying may change the
        // lists they stand in.
        std::vector<Object*> old;
        for (const auto& scene : scenes) addTops(*scene, old);
        Activation::destroy(old);
        for (const auto& scene : std::exchange(scenes, {})) scene->live = false;
    }
    guarded(where, [&] { loader(request.scene->name); });
    scenes.push_back(request.scene);
    // From here on new objects go to the active scene; in Single mode the next line makes that
    // this one, before any of its objects is shown.
    incoming = nullptr;
    if (request.mode == SceneMode::Single) activate(request.scene);
    request.scene->live = true;
    Activation::show(std::vector(request.scene->tops.all()));
    guarded(where, [&] { loaded(SceneHandle(request.scene), request.mode); });
}

void Scenes::carryOutUnload(const std::shared_ptr<Scene>& scene) {
    auto found = std::find(scenes.begin(), scenes.end(), scene);
    // A scene that was unloaded already, or replaced by a Single load, is no longer listed, so
    // asking twice does no harm.
    if (found == scenes.end()) return;
    Activation::destroy(std::vector(scene->tops.all()));
    scene->live = false;
    std::erase(scenes, scene);
    if (scene != activeScene) return;
    // There must be an active scene for new objects, so an empty live one steps in when the last
    // has gone.
    if (scenes.empty()) scenes.push_back(std::make_shared<Scene>("", true));
    activate(scenes.back());
}

void Scenes::activate(const std::shared_ptr<Scene>& scene) {
    // The name is copied because the old scene may be freed at the end of this statement.
    std::string old = std::exchange(activeScene, scene)->name;
    guarded([&] { return "scene " + scene->name; }, [&] { activeChanged(old, scene->name); });
}

std::vector<Object*> Scenes::topObjects() const {
    std::vector<Object*> tops;
    for (const auto& scene : scenes)
        if (scene->live) addTops(*scene, tops);
    addTops(*survivors, tops);
    return tops;
}

std::vector<Object*> Scenes::allObjects() const {
    std::vector<Object*> tops;
    for (const auto& scene : scenes) addTops(*scene, tops);
    // The incoming scene joins the list only after its loader has run; until then it is found
    // here.
    for (const auto& scene : {survivors, templates, incoming})
        if (scene) addTops(*scene, tops);
    return tops;
}

SceneHandle loadScene(std::string_view name, SceneMode mode) {
    return Runtime::current().scenes().load(name, mode);
}
SceneHandle loadScene(int index, SceneMode mode) {
    return Runtime::current().scenes().load(index, mode);
}

}  // namespace engine
