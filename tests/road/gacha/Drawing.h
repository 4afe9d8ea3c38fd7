#pragma once

#include "tests/stage/Visit.h"

// A player at the ferry pier.
namespace Drawing {

inline const std::string resultButton = "ui/common_UIRewardRes/Window/Foot/OK";

inline void enterPier(Visit& game) {
    game.tap("Navigation/Gacha");
    game.awaitButton("Links/History");
    game.wait(0.5);
}

// "One" or "Ten"
inline void pull(Visit& game, const std::string& button) {
    game.tap("Pulls/" + button);
    game.answer("Yes");
}

// Skips opening and reveals until that button can be pressed.
inline void skipTo(Visit& game, const std::string& button) {
    game.await(button, [&] {
        for (const char* skip : {"Front/Skip", "SkipAll/Skip", "Buttons/Skip"})
            if (game.canPress(skip)) game.press(skip);
        return game.canPress(button);
    });
    game.wait(0.5);
}

}  // namespace Drawing
