#pragma once

#include <string>

#include "tests/stage/Visit.h"

// The buttons of the hub that open a screen for the player who has it all.
inline constexpr const char* hubEntrances[] = {"Navigation/Character",
                                               "Navigation/Team",
                                               "Navigation/Quest",
                                               "Navigation/Shop",
                                               "Navigation/Gacha",
                                               "Navigation/Tasks",
                                               "Navigation/Guild",
                                               "Features/Arena",
                                               "Features/Expedition",
                                               "Features/Tree",
                                               "Features/Farming",
                                               "Features/Crafting",
                                               "Features/GuildSkill",
                                               "Features/Memories",
                                               "Features/Backpack",
                                               "Features/Friends",
                                               "Rail/News",
                                               "Rail/Gifts",
                                               "Rail/Campaigns",
                                               "Rail/Benefits",
                                               "Rail/VIP",
                                               "Rail/Chat",
                                               "Rail/Settings",
                                               "Profile",
                                               "ActionPoints",
                                               "IdleGame/Route"};

inline void returnByBackKey(Visit& game, const std::string& entrance) {
    constexpr int deepest = 3;
    for (int presses = 0; !game.canPress(entrance); ++presses) {
        if (presses == deepest) throw std::runtime_error("no way back from " + entrance);
        game.pressBack();
        game.settle();
    }
}
