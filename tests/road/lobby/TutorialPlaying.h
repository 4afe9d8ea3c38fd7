#pragma once

#include <string>

#include "game/lobby/tutorial/TutorialAnchor.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "tests/stage/Visit.h"

// A player who does what the tutorial says.
namespace TutorialPlaying {

// The running one's, such as "Tutorial_3"; "" for none.
inline std::string name() {
    return TutorialSystem::InTutorial() ? TutorialSystem::ins->Name() : "";
}

inline std::string awaited() {
    return TutorialSystem::InTutorial() ? TutorialSystem::ins->GetCurrentWaittingEventID() : "";
}

// Stories, reveals and dialogs lie above a tutorial, or are let through by it.
inline bool pressWhatLeadsOn(Visit& game) {
    for (const char* button :
         {"Choices/List/Rows/000000", "StoryBox/Window/Foot/Yes", "NextLine", "MsgBox/Window/Foot/OK"})
        if (game.canPress(button)) {
            game.press(button);
            return true;
        }
    return false;
}

// Taps the speech or the awaited widget, if there is one yet, and lets a moment pass.
inline void goOn(Visit& game) {
    if (engine::Object* widget = awaited().empty() ? nullptr : TutorialAnchor::FindWidget(awaited())) {
        if (game.canPress(widget->path().substr(1))) game.press(*widget);
    } else if (game.canPress("Speech/Tap")) {
        game.press("Speech/Tap");
    }
    game.step(3);
}

inline void playUntil(Visit& game, const std::function<bool()>& condition) {
    for (int moves = 0; !condition(); ++moves) {
        if (moves == 600) throw std::runtime_error("\"" + name() + "\" is stuck at \"" + awaited() + "\"");
        goOn(game);
    }
}

// Waits for that tutorial and plays it to its end.
inline void play(Visit& game, const std::string& tutorial) {
    game.await(tutorial, [&] { return name() == tutorial; });
    const engine::Ref<TutorialSystem> running = TutorialSystem::ins;
    playUntil(game, [&] { return !running; });
}

}  // namespace TutorialPlaying
