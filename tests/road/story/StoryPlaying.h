#pragma once

#include "tests/stage/Visit.h"

// A player's way through a story that is on the screen, or about to be.
namespace StoryPlaying {

inline bool isOver(const Visit& game) {
    return !game.find("NextLine");
}

// Taps on until the condition holds.
inline void readUntil(Visit& game, const std::function<bool()>& condition) {
    for (int taps = 0; !condition(); ++taps) {
        if (taps == 1000) throw std::runtime_error("the story does not get there");
        if (game.canPress("NextLine")) game.press("NextLine");
        game.step(2);
    }
}

inline void readToEnd(Visit& game) {
    game.await("a story", [&] { return !isOver(game); });
    readUntil(game, [&] { return isOver(game); });
}

inline void readToChoice(Visit& game) {
    readUntil(game, [&] { return game.find("Choices/List") != nullptr; });
    game.wait(0.3);
}

// Says yes if it is asked whether the choice shall be remembered.
inline void choose(Visit& game, int index) {
    readToChoice(game);
    game.tap("Choices/List/Rows/00000" + std::to_string(index));
    if (game.find("StoryBox")) game.tap("StoryBox/Window/Foot/Yes");
}

// Says yes to the question and to the outline, where there are such.
inline void skip(Visit& game) {
    game.tap("Controls/Buttons/Skip");
    for (game.wait(0.3); game.find("Window/Foot/Yes"); game.wait(0.3)) game.tap("Window/Foot/Yes");
    game.await("the story's end", [&] { return isOver(game); });
}

}  // namespace StoryPlaying
