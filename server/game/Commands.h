#pragma once

#include <initializer_list>
#include <string_view>

#include "server/game/Call.h"

namespace server {

enum class Sender {
    Player,  // one with an avatar; the reply carries the collections that have changed
    Anyone
};

struct Command {
    std::string_view name;
    void (*work)(Call&);
    Sender sender = Sender::Player;
};

// Makes commands known, as a constant at the end of their file in server/commands:
//     const Commands commands{{"SetFlag", setFlag}, {"Login", login, Sender::Anyone}};
struct Commands {
    Commands(std::initializer_list<Command> commands);
};

const Command* findCommand(std::string_view name);

}  // namespace server
