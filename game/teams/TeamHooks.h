#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Handler.h"

namespace engine {
class Object;
}

// What teams and quests ask of the features above them. Until those fill it in, the answers are harmless.
struct TeamHooks {
    struct Profile {
        std::string assetID;
        std::vector<std::string> assetList;  // to page through
        bool isMemoryCard = false;
        bool isPreparingBattle = false;
        engine::Handler<> closeCB = {};
    };

    // game/profile: opens the profile of one of the player's cards; none if there is no such screen.
    std::function<engine::Object*(const Profile&)> OpenProfile = [](const Profile&) { return nullptr; };
};

inline TeamHooks teamHooks;
