// The game behind the wire: works commands on the players' files. One command at a time.
#pragma once

#include <filesystem>
#include <string>

#include "server/game/Commands.h"

namespace server {

// Loads the tables, and lets their rules go by the server's clock.
void loadWorld(const std::filesystem::path& world);

struct Outcome {
    std::string reply;
    std::string senderUID;  // after a login, the account's
    bool isRefused = false;
};

// When it returns, all that the reply says is on the disk. Throws if the files can't be read or written.
Outcome work(const Deployment& deployment, const Command& command, JsonObject params,
             const std::string& senderUID);

// With the members that every reply has.
std::string writeReply(const JsonObject& own);
// `result` is a text for the player, or "#" and a caption key.
std::string refusalReply(int errorCode, const std::string& result, int cdTimeSec = 0);

}  // namespace server
