#pragma once

#include <functional>
#include <memory>

class Team;

// What this folder asks of the features above it. Each of them fills in its functions when it starts; until
// then the answers are harmless.
struct CardHooks {
    // game/teams: the team of the formation screen that is open; none without one.
    std::function<std::shared_ptr<Team>()> GetEditedTeam = [] { return nullptr; };
};

inline CardHooks cardHooks;
