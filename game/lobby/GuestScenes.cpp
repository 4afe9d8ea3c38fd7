/*
 * Loads extra scenes beside the lobby and hides or unloads them again. LoadSceneIntoLobby records
 * the guest and covers the screen, then LoadScene shows or loads its root, uncovers and runs the
 * callback. ReleaseScene undoes this, with or without unloading. The guests map keeps the entry of
 * a requested scene even after unloading.
 */
#include "game/lobby/GuestScenes.h"

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"
#include "game/lobby/LobbyScreens.h"
#include "game/ui/screens/UILoading.h"

namespace {

constexpr float SCENE_COVER_SECONDS = 0.5f, SCENE_UNCOVER_SECONDS = 0.2f;

}  // namespace

void GuestScenes::LoadSceneIntoLobby(SceneType target, bool closeLobby, Action cb) {
    guests.try_emplace(target, Guest{closeLobby, std::move(cb)});
    lobby.blocker.FadeToBlack(SCENE_COVER_SECONDS, [this, target] { lobby.start(LoadScene(target)); });
}

engine::Routine<> GuestScenes::LoadScene(SceneType target) {
    UILoading::ResetAll();
    // The reference outlives the waits below, as std::map keeps its elements in place and no entry
    // is erased.
    Guest& guest = guests.at(target);
    if (guest.root) {
        guest.root->setActive(true);
    } else {
        // A valid handle without a root can come from a load under way, which is awaited instead
        // of begun twice.
        if (!guest.scene.isValid())
            guest.scene = MySceneManager::GoScene(target, engine::SceneMode::Additive);
        co_await engine::until([&guest] { return !guest.scene.isValid() || guest.scene.isLoaded(); });
        const std::vector<engine::Object*> roots = guest.scene.roots();
        if (roots.empty()) {
            engine::logWarning(guest.scene.isValid() ? "Load scene failed. Didn't have any gameobject."
                                                     : "Load invalid scene: " + engine::enumName(target));
            // On failure the screen is uncovered, but the lobby isn't hidden and finishedCB isn't
            // called.
            co_return lobby.blocker.CustomBlockerStart(false, {}, true, SCENE_UNCOVER_SECONDS, false);
        }
        if (roots.size() > 1)
            engine::logWarning("Load scene has 2 of gameobject. It's too much, only need one!");
        guest.root = roots.front();
    }
    if (guest.needCloseLobby) lobby.Cover(true);
    lobby.blocker.CustomBlockerStart(false, {}, true, SCENE_UNCOVER_SECONDS, false);
    lobby.After(SCENE_UNCOVER_SECONDS, guest.finishedCB);
}

void GuestScenes::ReleaseScene(SceneType target, bool forceDestroy) {
    lobby.Cover(false);
    const auto found = guests.find(target);
    if (found == guests.end()) return;
    Guest& guest = found->second;
    if (guest.needCloseLobby)
        lobby.blocker.CustomBlockerStart(false, {}, true, BlackBlocker::FADE_SECONDS, false);
    if (!guest.root) return;
    guest.root->setActive(false);
    if (!forceDestroy) return;
    // Emptying both handle and root makes the next LoadScene load the scene afresh.
    engine::Runtime::current().scenes().unload(std::exchange(guest.scene, {}));
    guest.root = nullptr;
}

engine::Object* GuestScenes::GetScene(SceneType target) const {
    const auto found = guests.find(target);
    return found == guests.end() ? nullptr : found->second.root.get();
}
