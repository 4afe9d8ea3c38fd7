#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

// A restless player: presses whatever can be pressed, drags, types, holds, double-taps and uses the back key.
// The same seed gives the same touches.
class Thumb {
  public:
    Thumb(Visit& game, ServerProcess& server, int seed) : game(game), server(server), random(seed) {}

    bool meetsFaults = false;  // of the server, now and then

    void play(int touches);
    // Behaves until the hub is at rest, whatever is open or running; throws if it doesn't get there.
    void comeHome();

    std::string lastTouches() const;

  private:
    void touch();
    void hurry();
    void touchSomething(engine::Object& target);
    engine::Object* anyTarget();
    void orderFault();
    void leaveTitle();
    bool isHome() const;
    void stepHome(int attempt);
    bool fillTeam();
    void note(std::string what);

    template <class T>
    const T& oneOf(const std::vector<T>& choices) {
        return choices[random.next(static_cast<int>(choices.size()))];
    }

    Visit& game;
    ServerProcess& server;
    engine::SeededRandom random;
    std::deque<std::string> touches;
};
