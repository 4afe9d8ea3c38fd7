/*
 * Fills the hook tables of the lobby and the shell with small functions that pass calls on to a
 * story player. None of them keeps the player: they look it up on the screen they are given.
 */
#include "game/story/StartStory.h"

#include "engine/scene/Object.h"
#include "game/lobby/LobbyHooks.h"
#include "game/shell/ShellHooks.h"
#include "game/story/EventMode.h"

namespace {

// Throws for an object that is no story player.
EventMode& PlayerOn(engine::Object& screen) {
    return *engine::Ref<EventMode>(screen.get<EventMode>());
}

}  // namespace

void StartStory() {
    // IsPlayer asks the screen directly, because PlayerOn would throw in the very case where the
    // answer is no.
    lobbyHooks.story = {
        .eventRunning = EventMode::eventRunning,
        .IsPlayer = [](engine::Object& screen) { return screen.get<EventMode>() != nullptr; },
        .Load = [](engine::Object& screen, const auto&... story) { return PlayerOn(screen).Load(story...); }};

    shellHooks.story = {
        .ShowWithoutButtons =
            [](engine::Object& screen, ShellHooks::Story::InputCommand input) {
                PlayerOn(screen).HideButtons();
                PlayerOn(screen).command_input_callback = std::move(input);
            },
        .Load = [](engine::Object& screen, const std::string& story) { return PlayerOn(screen).Load(story); },
        .IsLocked = [](engine::Object& screen) { return PlayerOn(screen).IsLock(); },
        .SetLocked = [](engine::Object& screen, bool isLocked) { PlayerOn(screen).SetLocker(isLocked); }};
}
