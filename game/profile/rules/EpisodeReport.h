#pragma once

#include <memory>

#include "engine/base/Handler.h"

namespace APIData {
struct ExitBattleResult;
}

class ServerResponseObject;

// Tells the server that an episode is watched: as a battle that is entered and won at once. It shows its own
// failures, and lives just as long as it is under way.
class EpisodeReport {
  public:
    using Accepted = engine::Handler<std::shared_ptr<APIData::ExitBattleResult>>;

    // `accepted` runs once the rewards are part of the client state; after a refusal it never does.
    static std::weak_ptr<EpisodeReport> Send(int episodeID, Accepted accepted);

  private:
    using Self = std::shared_ptr<EpisodeReport>;

    static void Enter(const Self& self);
    static void Exit(const Self& self);
    static void ExitBattleCB(const Self& self, const ServerResponseObject& response);

    int episodeID = -1;
    Accepted accepted;
};
